/*
 * create returns the result of notBuilt, while InitCommonBtns drops it and makes no use of the
 * name, the uid or the mail flag.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What the player can do about another.
class PlayerInfoBtnPopUpView : public PopupBaseView {
public:
    static PlayerInfoBtnPopUpView* create() { return notBuilt("offer what can be done about a player"); }
    void InitCommonBtns(const std::string& name, const std::string& uid, bool withMail) { notBuilt("name that player"); }
};
