#pragma once

#include "game/app/NotBuilt.h"
#include "game/ui/PopupBaseView.h"

/// The list of changes for testers to comment on.
class TestFeedBackView : public PopupBaseView {
public:
    static TestFeedBackView* create() { return notBuilt("ask testers for comments"); }
};
