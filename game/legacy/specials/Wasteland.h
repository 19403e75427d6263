#pragma once

#include "game/legacy/specials/SpeBuildRole.h"

/// A big tile that is still overgrown. From some level of the castle on it glows, and can be cleared.
class Wasteland : public SpeBuildRole {
public:
    using SpeBuildRole::SpeBuildRole;

    static bool isOpen(int id);
    static std::string layoutOf(int id);

    void onPlaced() override;
    void onUnlocked() override;
    void onClickThis() override;
};
