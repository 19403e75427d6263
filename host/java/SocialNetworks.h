#pragma once

#include "host/java/Class.h"

/// The SDKs of the social networks and of the service that makes referral links. Whoever logs in is the same made-up person.
class SocialNetworks {
public:
    SocialNetworks();

    bool canBeReached = true;
    std::string accountId = "900100200", accountName = "Alex Player";

private:
    void logInAtFacebook();
    /// Answers a log-in to any platform but Facebook, which has a way of its own.
    void answerLogIn(const char* success, const char* failure, const std::string& platform) const;

    bool m_isAtFacebook = false, m_isAtGoogle = false;
    java::Class m_facebook{"org/jor/drel/halvend/sns/FBUtil"};
    java::Class m_googlePlus{"com/brask/of/util/MyGooglePlusUtil"};
    java::Class m_platforms{"org/vantor/ext/CppCallJava"};
    java::Class m_app{"org/jor/Qo/Jni"};
};
