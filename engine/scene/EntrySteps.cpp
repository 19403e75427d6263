/*
 * Keeps two lists of steps per node: lasting ones, run at each entry, and single ones, used up by
 * the next. `Node::enter` calls `run` after `onEnter`; single steps go first. The maps hold bare
 * node pointers as keys, so a node is watched before its first step is stored, and its death
 * erases both lists.
 */
#include "engine/scene/EntrySteps.h"

#include "engine/scene/Node.h"

namespace engine {

EntrySteps& EntrySteps::shared() {
    static EntrySteps& steps = *new EntrySteps;  // outlives the nodes that die at the program's end
    return steps;
}

void EntrySteps::add(Node* node, MethodId id, std::function<void()> step) {
    remove(node, id);
    watch(node);
    m_steps[node].push_back({id, step});
    if (!node->isRunning()) return;
    // The step may drop the last other hold on the node.
    Ref<Node> kept = node;
    step();
}

void EntrySteps::addOnce(Node* node, MethodId id, std::function<void()> step) {
    watch(node);
    auto& due = m_singleSteps[node];
    if (!std::ranges::count(due, id, &Step::id)) due.push_back({id, std::move(step)});
}

void EntrySteps::remove(const Node* node, MethodId id) {
    auto found = m_steps.find(node);
    if (found != m_steps.end()) std::erase_if(found->second, [&](const Step& step) { return step.id == id; });
}

void EntrySteps::runSingleSteps(Node* node) {
    // Takes the list out of the map before running it, so a step that asks for itself again lands
    // in a new list and waits for the next entry. If a step sends the node away, the rest are put
    // back.
    auto due = m_singleSteps.extract(node);
    if (!due) return;
    for (auto& step : due.mapped()) {
        if (node->isRunning()) step.run();
        else addOnce(node, step.id, step.run);
    }
}

void EntrySteps::run(Node* node) {
    // Also keeps `wanted` below valid: the node's death would erase that list, while `remove` only
    // shortens it.
    Ref<Node> kept = node;
    runSingleSteps(node);
    auto found = m_steps.find(node);
    if (found == m_steps.end()) return;
    auto& wanted = found->second;
    // A step may remove others, or send the node away.
    for (auto& step : std::vector(wanted))
        if (node->isRunning() && std::ranges::count(wanted, step.id, &Step::id)) step.run();
}

}  // namespace engine
