#pragma once

#include "engine/base/Object.h"
#include "engine/scene/Action.h"
#include "engine/scene/Node.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace engine {

/// Runs the actions of all nodes. Nodes call it; others have no need to.
class ActionManager : private DeathWatcher {
public:
    static ActionManager& shared();

    Action* run(Action* action, Node* target, bool paused);
    void stop(Node* target, Action* action);
    void stopAll(const Object* target);
    Action* find(const Node* target, int tag) const;
    bool hasActions(const Node* target) const;
    void pauseTarget(const Node* target);
    void resumeTarget(const Node* target);
    /// Pauses what runs now, and names it; what starts later runs.
    std::vector<Ref<Node>> pauseAll();

    void step(float seconds);

private:
    struct Running {
        Node* target = nullptr;
        std::vector<Ref<Action>> actions;  // an ended one leaves an empty place until the frame's walk has passed
        bool paused = false;
    };

    void onDeath(Object* object) override;

    std::unordered_map<const Object*, Running*> m_byTarget;
    std::vector<std::unique_ptr<Running>> m_running;  // in the order in which nodes began; a target of null has ended
};

}  // namespace engine
