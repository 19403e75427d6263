#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What is worn at a place of the body, and what could be.
class EquipNewUseView : public PopupBaseView {
public:
    static EquipNewUseView* create(int site, int itemId) { return notBuilt("change what is worn at a place of the body"); }
    int getSite() const { return notBuilt("show a place of the body"); }
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial what puts a piece on"); }
};
