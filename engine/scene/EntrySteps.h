#pragma once

#include "engine/base/Callback.h"

#include <functional>
#include <unordered_map>
#include <vector>

namespace engine {

class Node;

/// What nodes want done each time they have entered the running scene, after their own `onEnter`. Nodes are not kept alive.
class EntrySteps : private DeathWatcher {
public:
    static EntrySteps& shared();

    /// Takes the place of the node's step with the same id. A node that has entered already does it at once as well.
    void add(Node* node, MethodId id, std::function<void()> step);
    /// Has something done once, at the next entry of a node that is away, however often it is asked for.
    void addOnce(Node* node, MethodId id, std::function<void()> step);
    void remove(const Node* node, MethodId id);
    void run(Node* node);

private:
    struct Step {
        MethodId id;
        std::function<void()> run;
    };

    void runSingleSteps(Node* node);
    void onDeath(Object* object) override {
        m_steps.erase(object);
        m_singleSteps.erase(object);
    }

    std::unordered_map<const Object*, std::vector<Step>> m_steps;
    std::unordered_map<const Object*, std::vector<Step>> m_singleSteps;
};

}  // namespace engine
