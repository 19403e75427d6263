#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// The report of one gathering trip.
class ResourceMailPopUpView : public PopupBaseView {
public:
    static ResourceMailPopUpView* create(MailInfo* mail) { return notBuilt("show the report of one gathering trip"); }
};
