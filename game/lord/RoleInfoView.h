#pragma once

#include "game/base/NotBuilt.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/ui/popups/PopupBaseView.h"

class PlayerInfo;

/// A player's card.
class RoleInfoView : public PopupBaseView {
public:
    static RoleInfoView* create(PlayerInfo* player, int mode, const std::string& achievementShare = {},
                                const std::string& medalCount = {}, const std::string& medalId = {}) {
        return notBuilt("show the card of a player");
    }
    /// Opens the profile of any player, which is fetched if need be.
    static void createInfoByUid(const std::string& uid) { GeneralsPopupView::createInfoByUid(uid); }
};
