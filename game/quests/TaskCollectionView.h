#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Quests and daily tasks, each on a tab.
class TaskCollectionView : public PopupBaseView {
public:
    static TaskCollectionView* create(int tab) { return notBuilt("list the quests"); }
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial the quests' buttons"); }
};
