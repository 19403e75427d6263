#pragma once

#include "game/common/Items.h"

#include <string>
#include <string_view>

/// The frame around the picture of a besieging monster and the ground behind it, by the "monster" of its row.
struct MonsterLook {
    explicit MonsterLook(std::string_view figure) {
        int quality = figure == "heiqishi_1" ? 0 : figure == "heiqishi_2" ? 1 : 3;
        frame = CCCommonUtils::getToolBgByColor(quality);
        ground = quality == 3 ? "Activty_icon_BG1.png" : "Activty_icon_BG3.png";
    }

    std::string frame, ground;
};
