#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

enum class MoveCityType : int { City = 0, Item = 1, AllianceBoss = 8 };

/// Lets the player choose a place for his city, an item or a boss.
class MoveCityPopUpView : public PopupBaseView {
public:
    static MoveCityPopUpView* create(MoveCityType type, int itemId = 0) { return notBuilt("choose a place on the world map"); }
    void addMailUid(const std::string&) { notBuilt("follow an invitation to move"); }
    void setAlMoveType(int) { notBuilt("move to the alliance"); }
};
