#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class AllianceTeamInfo;

/// A rally, and who has joined it.
class AllianceWarDetailView : public PopupBaseView {
public:
    static AllianceWarDetailView* create(AllianceTeamInfo* team) { return notBuilt("show a rally"); }
};
