#pragma once

#include "game/base/CCSafeNotificationCenter.h"

/// Tells everybody who observes this name.
inline void post(std::string_view news, engine::Object* object = nullptr) {
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification(news, object);
}
