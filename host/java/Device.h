#pragma once

#include "host/java/Class.h"

/// The desktop in the role of a phone: answers what the game asks the app's Java part about its device, and does what the game
/// has it do. Stores, social networks and plug-ins have classes of their own.
class Device {
public:
    Device();

    std::string versionName = "1.0.0";
    std::string versionCode = "1";

private:
    void defineDevice();
    void defineApp();

    java::Class m_device{"org/vantor/ext/Device"};
    java::Class m_system{"org/vantor/ext/System"};
    java::Class m_platform{"org/vantor/ext/CppCallJava"};
    java::Class m_app{"org/jor/Qo/Jni"};
    java::Class m_activity{"org/jor/Qo/Qo"};
};
