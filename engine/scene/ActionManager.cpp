/*
 * Steps the running actions of all nodes and forgets those that end, are stopped or lose their
 * node. Each node with actions has one record, owned by the list that `step` walks and found by
 * node through the map. Actions may start or stop others, even themselves, during that walk, so
 * stopping only empties places and clears the record's target; `step` takes them out once it is
 * past them.
 */
#include "engine/scene/ActionManager.h"

#include "engine/base/Log.h"

#include <algorithm>

namespace engine {

ActionManager& ActionManager::shared() {
    // Never destroyed: nodes that die at the program's end still say good-bye to it.
    static ActionManager& manager = *new ActionManager;
    return manager;
}

// `paused` counts only when the node has no record yet; otherwise the record keeps its own state.
// An action already running on this node is cloned and the clone returned, so `stop` needs the
// returned pointer.
Action* ActionManager::run(Action* action, Node* target, bool paused) {
    if (!expect(action, "an action to run")) return nullptr;
    auto& running = m_byTarget[target];
    if (!running) {
        watch(target);
        running = m_running.emplace_back(std::make_unique<Running>()).get();
        running->target = target;
        running->paused = paused;
    }
    // Begun anew from within its own step, an action would lose its place.
    if (std::find(running->actions.begin(), running->actions.end(), action) != running->actions.end()) {
        int tag = action->getTag();
        action = action->clone();
        action->setTag(tag);
    }
    running->actions.emplace_back(action);
    action->start(target);
    return action;
}

void ActionManager::stop(Node* target, Action* action) {
    auto found = m_byTarget.find(target);
    if (found == m_byTarget.end() || !action) return;
    auto& actions = found->second->actions;
    auto place = std::find(actions.begin(), actions.end(), action);
    if (place != actions.end()) Ref<Action> ended = std::move(*place);  // leaves null there, which `step` clears away
}

void ActionManager::stopAll(const Object* target) {
    auto found = m_byTarget.find(target);
    if (found == m_byTarget.end()) return;
    Running* running = found->second;
    // Out of the map before any action is released, so whatever a release sets off finds no record
    // here, and a new `run` makes a fresh one.
    m_byTarget.erase(found);
    running->target = nullptr;
    auto ended = running->actions;  // an action may be what keeps its own caller alive
    for (auto& action : running->actions) action = nullptr;
}

void ActionManager::onDeath(Object* object) { stopAll(object); }

Action* ActionManager::find(const Node* target, int tag) const {
    auto found = m_byTarget.find(target);
    if (found == m_byTarget.end()) return nullptr;
    for (auto& action : found->second->actions)
        if (action && action->getTag() == tag) return action;
    return nullptr;
}

bool ActionManager::hasActions(const Node* target) const {
    auto found = m_byTarget.find(target);
    if (found == m_byTarget.end()) return false;
    auto& actions = found->second->actions;
    // Places emptied by `stop` don't count. On a paused node they stay until it is resumed, as
    // `step` skips it.
    return std::any_of(actions.begin(), actions.end(), [](auto& action) { return action.get(); });
}

void ActionManager::pauseTarget(const Node* target) {
    if (auto found = m_byTarget.find(target); found != m_byTarget.end()) found->second->paused = true;
}

void ActionManager::resumeTarget(const Node* target) {
    if (auto found = m_byTarget.find(target); found != m_byTarget.end()) found->second->paused = false;
}

std::vector<Ref<Node>> ActionManager::pauseAll() {
    std::vector<Ref<Node>> paused;
    for (auto& running : m_running) {
        // Nodes already paused are left out, so resuming the returned ones doesn't wake them.
        if (!running->target || running->paused) continue;
        running->paused = true;
        paused.emplace_back(running->target);
    }
    return paused;
}

void ActionManager::step(float seconds) {
    size_t count = m_running.size();  // nodes that begin now are stepped from the next frame on
    for (size_t i = 0; i < count; ++i) {
        Running* running = m_running[i].get();
        if (!running->target || running->paused) continue;
        Ref<Node> target = running->target;
        size_t actions = running->actions.size();
        for (size_t k = 0; k < actions && running->target; ++k) {
            // Held by a reference and reached by index: the action may stop itself, or add others
            // and so move the vector's storage.
            Ref<Action> action = running->actions[k];
            // A result of 0 or more means ended. The place is compared again because the action
            // may have been stopped during its own step.
            if (action && action->step(seconds) >= 0 && running->actions[k] == action) running->actions[k] = nullptr;
        }
        std::erase(running->actions, nullptr);
        if (running->actions.empty() && running->target) {
            m_byTarget.erase(running->target);
            running->target = nullptr;
        }
    }
    // Only after the walk, as removing records earlier would shift the indexes.
    std::erase_if(m_running, [](auto& running) { return !running->target; });
}

}  // namespace engine
