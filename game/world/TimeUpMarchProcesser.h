#pragma once

#include "engine/base/Object.h"

/// Asks the server about marches that should have arrived.
class TimeUpMarchProcesser : public engine::Object {
public:
    static TimeUpMarchProcesser* getInstance();

    void clear();
};
