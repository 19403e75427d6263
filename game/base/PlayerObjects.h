#pragma once

#include "game/base/CCSafeObject.h"

/// Controllers that know things about the player who is logged in. Each is the only object of its class: the first use makes it,
/// the log-out ends it, and the next use makes a new one.
///
///     ToolController* ToolController::getInstance() { return PlayerObjects::get<ToolController>(); }
namespace PlayerObjects {

/// A place for one more controller, which is never moved.
CCSafeObject<engine::Object>& newPlace();

template <class T>
T* get() {
    static auto& place = newPlace();
    if (!place) place = engine::make<T>();
    return static_cast<T*>(place.get());
}

void purge();

}  // namespace PlayerObjects
