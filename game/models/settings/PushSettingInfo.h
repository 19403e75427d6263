#pragma once

#include "engine/base/Values.h"

/// One kind of notification: whether it comes, and whether it makes a sound.
class PushSettingInfo : public engine::Object {
public:
    void parse(const engine::Dictionary* data);

    int status = 0;
    int type = 0;
    int audio = 0;
};
