#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// The report of a battle.
class BattleReportMailPopUpView : public PopupBaseView {
public:
    static BattleReportMailPopUpView* create(MailInfo* mail) { return notBuilt("show the report of a battle"); }
};
