#pragma once

#include "game/world/marches/MarchTarget.h"

#include <functional>
#include <string_view>

/// An attack on a player's city or camp, and the questions that the attacker is asked first.
struct CityAttack {
    void march() const;
    void rally() const;
    bool isOnNewcomer() const;

    MarchTarget target;
    int cityLevel = 0;
    double registerTime = 0;  // the victim's, in seconds
    bool isTooStrong = false;
    bool slowsDown = false;  // the victim's skill makes the way five times as long

private:
    /// Leads to the march screen, with a warning and questions on the way.
    void openMarchDeployWithTips() const;
    void askAboutStrength() const;
    void isPlayerUseSlowDownSkill() const;  // warns of a slow way
    void gotoOpenMarchDeploy() const;
    /// Opens a rally against the city.
    void openAllianceMassView() const;
};

/// Goes on at once, unless the player is about to attack a lord or the throne for the first time: then he is warned, with a
/// button that says what he does, until he has once agreed.
void warnFirstTime(WorldCityType target, std::string_view buttonKey, std::function<void()> goOn);
