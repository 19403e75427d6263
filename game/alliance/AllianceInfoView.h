#pragma once

#include "game/ui/popups/PopupBaseView.h"

class AllianceInfo;

/// The home of an alliance.
class AllianceInfoView : public PopupBaseView {
public:
    static AllianceInfoView* create(AllianceInfo* alliance);
};
