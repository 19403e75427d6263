#pragma once

#include "game/base/java/JavaCall.h"

/// The app's one activity, for methods that take or give it.
struct AppActivity : JavaObject {
    using JavaObject::JavaObject;
    static constexpr std::string_view signature = "Lorg/jor/Qo/Qo;";
};
