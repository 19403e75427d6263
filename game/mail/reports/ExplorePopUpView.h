#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// The report of an exploration.
class ExplorePopUpView : public PopupBaseView {
public:
    static ExplorePopUpView* create(MailInfo* mail) { return notBuilt("show the report of an exploration"); }
};
