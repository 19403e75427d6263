/*
 * Offers a popup for scouting mails whose create passes only a description to notBuilt.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class MailInfo;

/// What scouts have found.
class DetectMailPopUpView : public PopupBaseView {
public:
    static DetectMailPopUpView* create(MailInfo* mail) { return notBuilt("show what scouts have found"); }
};
