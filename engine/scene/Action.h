#pragma once

#include "engine/base/Object.h"

namespace engine {

class Node;

/// Something that happens to a node over time. An action runs on one node at a time; `Actions.h` makes all kinds.
class Action : public Object {
public:
    /// Begins the action on a node. Called once.
    virtual void start(Node* target) { m_target = target; }
    /// Lets time pass and says how much of it was left over when the action ended; negative while it goes on.
    virtual float step(float seconds) = 0;
    /// A fresh copy that has not started. Belongs to the frame.
    virtual Action* clone() const = 0;

    Node* target() const { return m_target; }
    void setTag(int tag) { m_tag = tag; }
    int getTag() const { return m_tag; }

private:
    Node* m_target = nullptr;
    int m_tag = -1;
};

}  // namespace engine
