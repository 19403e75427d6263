#pragma once

#include "engine/base/Object.h"

/// Leads a new player through the tutorial.
class GuideController : public engine::Object {
public:
    static GuideController* share();

    bool isInTutorial() const;
};
