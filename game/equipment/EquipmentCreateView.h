#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

/// Forges one kind of equipment.
class EquipmentCreateView : public PopupBaseView {
public:
    static EquipmentCreateView* create(int equipmentId) { return notBuilt("forge a piece"); }
    /// Whether its opening animation is over.
    bool hasOpened() const { return notBuilt("know whether the forge has opened"); }
    engine::Node* getGuideNode(std::string_view name) const { return notBuilt("show the tutorial how to forge"); }
};
