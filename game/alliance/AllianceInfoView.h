/*
 * Declares the popup for an alliance's home, whose `create` and `getGuideNode` both pass their
 * request on to `notBuilt`.
 */
#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/popups/PopupBaseView.h"

class AllianceInfo;

/// The home of an alliance.
class AllianceInfoView : public PopupBaseView {
public:
    static AllianceInfoView* create(AllianceInfo* alliance);
    engine::Node* getGuideNode(std::string_view name) const {
        return notBuilt("show the tutorial the parts of the alliance's home");
    }
};
