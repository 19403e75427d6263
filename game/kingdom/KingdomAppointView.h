#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The king gives a player an office.
class KingdomAppointView : public PopupBaseView {
public:
    static KingdomAppointView* create(const std::string& uid, const std::string& name) { return notBuilt("appoint an officer"); }
};
