#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The members of an alliance, rank by rank.
class AllianceInfoMembersView : public PopupBaseView {
public:
    static AllianceInfoMembersView* create(const std::string& allianceId, bool isOther, int mode) { return notBuilt("list the members of an alliance"); }
};
