#pragma once

#include "game/world/model/WorldCityType.h"

/// An attack on a player's city or camp, and the questions that the attacker is asked first.
struct CityAttack {
    void march() const;
    void rally() const;
    bool isOnNewcomer() const;

    int index = 0;
    int cityLevel = 0;
    double registerTime = 0;  // the victim's, in seconds
    bool isTooStrong = false;
    bool slowsDown = false;  // his skill makes the way five times as long

private:
    void openMarchDeployWithTips() const;
    void isPlayerUseSlowDownSkill() const;
    void gotoOpenMarchDeploy() const;
    void openAllianceMassView() const;
};

/// The text that a player reads before he first attacks a lord, and before he first attacks the throne; else null.
const char* takeFirstWarning(WorldCityType target);
