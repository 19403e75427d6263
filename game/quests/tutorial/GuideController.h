#pragma once

#include "engine/base/Object.h"

#include <string>

class UserUpgradeView;

/// Leads a new player through the tutorial.
class GuideController : public engine::Object {
public:
    static GuideController* share();

    bool isInTutorial() const;
    /// Forgets how far the player has come.
    void clearGuideData();
    /// Keeps the news of a new level until the tutorial lets it be shown.
    void addLevelUpPop(UserUpgradeView* view);

    std::string lastStep;  // the latest that the server has heard of
};
