/*
 * Holds the place of a list of gathering reports: create() ignores its mail and returns
 * notBuilt()'s result.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailResourceCellInfo;

/// All reports of gathering.
class MailResourcePopUpView : public PopupBaseView {
public:
    static MailResourcePopUpView* create(MailResourceCellInfo* mail) { return notBuilt("show all reports of gathering"); }
};
