#pragma once

#include "engine/base/Weak.h"
#include "engine/scene/Node.h"

class ToolInfo;

/// What follows a tap on the bag's use button: checks, questions, and then the item's own way to be used. The object lives as
/// long as one of its questions is open, and keeps to its item whatever the bag shows by then.
class BagItemUse : public engine::Object {
public:
    /// The button waits while the server is asked.
    BagItemUse(int itemId, engine::Node* button) : m_itemId(itemId), m_button(button) {}
    void begin();

private:
    ToolInfo& item() const;
    bool tellIfHindered() const;
    bool isUsedInNumbers() const;
    void ask(const std::string& question, void (BagItemUse::*onYes)());
    void confirm();
    void offerRepair();
    /// Uses the item, if that is allowed.
    void sureToUseTool();
    void onUseTool();
    void usePlainly();
    void offerBoost(int buildingType);
    void onBoostBuild();

    int m_itemId;
    engine::Weak<engine::Node> m_button;
    int m_boostBuilding = 0;
};

/// Uses the items that begin with a screen or a request of their own wherever they are offered: a new name, a new portrait, a
/// random move. False for all others.
bool useInItsOwnWay(const ToolInfo& item);
