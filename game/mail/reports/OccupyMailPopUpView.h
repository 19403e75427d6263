#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// The report of a place that troops have taken.
class OccupyMailPopUpView : public PopupBaseView {
public:
    static OccupyMailPopUpView* create(MailInfo* mail) { return notBuilt("show the report of a place that troops have taken"); }
};
