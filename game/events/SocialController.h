#pragma once

#include "engine/base/Values.h"

/// The treasure mine that friends dig in together.
class SocialController : public engine::Object {
public:
    static SocialController* getInstance();

    void parse(const engine::Dictionary* data);
};
