#pragma once

#include "game/base/CCSafeNotificationCenter.h"

/// Tells everybody who observes this name.
inline void post(std::string_view news, engine::Object* object = nullptr) {
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification(news, object);
}

/// The game has fetched its data anew, or a new day has begun: whatever a screen has shown until now may be over.
constexpr std::string_view freshState = "msg_fresh_state";
