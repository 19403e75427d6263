#pragma once

#include "game/base/CCSafeObject.h"

/// The base of a controller that outlasts a log-out. Its only object is made by the first use.
template <class Controller>
class ProcessObject : public engine::Object {
public:
    static Controller* getInstance() {
        if (!place()) place() = engine::make<Controller>();
        return place();
    }
    static void purge() { place() = nullptr; }

private:
    static CCSafeObject<Controller>& place() {
        static auto& held = *new CCSafeObject<Controller>;  // outlives whatever dies at the program's end
        return held;
    }
};
