#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// The report of one fight with a monster.
class MonsterAttackPopUpView : public PopupBaseView {
public:
    static MonsterAttackPopUpView* create(MailInfo* mail) { return notBuilt("show the report of one fight with a monster"); }
};
