#pragma once

#include <string>

/// What the button in the title bar explains, for `UIComponent::setCopyBtnVisible`.
namespace ViewHelp {

/// Nothing asks for `Rules`, which explains how soldiers are trained.
enum Topic : int {
    None = 0,
    Dungeon = 1,
    Rules = 2,
    Ruins = 3,  // and the player's explorers there
    Soldiers = 4,
    Artifacts = 5,
    Taxes = 6,
    Alliance = 7,
    Hospital = 8,
    Territory = 9,
    AllianceRanks = 10,
    KillsOfWeek = 11,
    LossesOfWeek = 12,
    EnemyPlunder = 13,
    EnemyKills = 14,
    FirstRoad = 15,
    SecondRoad = 16,
    SignIn = 17,
};

void show(Topic help);
/// How a new player's seven days work.
std::string signInRules();

}  // namespace ViewHelp
