/*
 * Holds the place of a list of monster fights: create() ignores its mail and returns notBuilt()'s
 * result.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailMonsterCellInfo;

/// All reports of fights with monsters.
class MailMonsterListView : public PopupBaseView {
public:
    static MailMonsterListView* create(MailMonsterCellInfo* mail) { return notBuilt("show all reports of fights with monsters"); }
};
