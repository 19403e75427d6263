#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// The list of changes for testers to comment on.
class TestFeedBackView : public PopupBaseView {
public:
    static TestFeedBackView* create() { return notBuilt("ask testers for comments"); }
};
