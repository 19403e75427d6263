#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class PlayerInfo;

/// A player's card.
class RoleInfoView : public PopupBaseView {
public:
    static RoleInfoView* create(PlayerInfo* player, int mode) { return notBuilt("show the card of a player"); }
    /// Opens the profile of any player, which is fetched if need be.
    static void createInfoByUid(const std::string& uid) { notBuilt("show the profile of a player"); }
};
