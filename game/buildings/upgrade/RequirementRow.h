#pragma once

#include "engine/scene/Node.h"
#include "game/base/CCSafeObject.h"
#include "game/buildings/upgrade/Requirement.h"

#include <string>

class QueueInfo;

/// A row that tells whether a requirement is met, and offers what helps to meet it. While it can be seen it follows the player's
/// resources and the countdown of a queue.
class RequirementRow : public engine::Node {
public:
    enum Owner : int { Building = 0, Research = 1 };

    /// Names what the requirement belongs to: a building by its key, or a piece of research. The list around the row cuts off
    /// taps by itself.
    void setTouchNode(engine::Node* list, int ownerId, int ownerKind);
    bool isFulfilled() const { return m_fulfilled; }
    void refresh();

protected:
    void init(const Requirement& requirement, bool compact);
    /// Shows the present state of the requirement.
    virtual void show() = 0;
    void onEnter() override;
    void onExit() override;

    /// What stands in the row: a name, what the player has, and what is needed: "Wood", "300", "/500".
    std::string nameText() const;
    std::string ownedText() const;
    std::string neededText() const;
    /// Whether the player lacks it; what he gains by the work he never lacks.
    bool isMissing() const { return !m_fulfilled && m_requirement.kind != Requirement::Gain; }
    /// The text key of what the row offers; empty for nothing.
    std::string offer() const;
    void takeOffer();

    Requirement m_requirement;
    bool m_compact = false;  // short, and never leads away from the screen

private:
    void onSecond(float);
    QueueInfo* busyQueue() const;
    void goToBuilding(int key);
    void offerSpeedUp();
    void spdCallBack(const std::string& job);

    bool m_fulfilled = false;
    bool m_hasEntered = false;
    int m_ownerId = 0;  // 0 for none
    int m_ownerKind = Building;
};
