#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// What can be forged for a place of the body.
class EquipmentListView : public PopupBaseView {
public:
    static EquipmentListView* create(int site) { return notBuilt("list what can be forged"); }
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial what can be forged"); }
};
