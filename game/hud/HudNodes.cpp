/*
 * Keeps the layout's nodes by name and answers for a missing one with an empty node, so that
 * callers can use the result without a null check.
 */
#include "game/hud/HudNodes.h"

#include "engine/base/Log.h"

using namespace engine;

void HudNodes::take(LayoutBinder& layout) {
    layout.membersWithPrefix("", [this](std::string_view name, Node* node) { m_nodes[std::string(name)] = node; });
}

Node* HudNodes::operator[](std::string_view name) const {
    auto found = m_nodes.find(name);
    if (found == m_nodes.end()) {
        logError("The HUD's layout has no member \"{}\"", name);
        // The empty node is stored, so later calls for that name reach the same node and log
        // nothing.
        found = m_nodes.emplace(name, Node::create()).first;
    }
    return found->second;
}

void HudNodes::show(Names names) const {
    for (auto name : names) setVisible(name, true);
}

void HudNodes::hide(Names names) const {
    for (auto name : names) setVisible(name, false);
}

void HudNodes::reportKind(std::string_view name) { logError("The HUD's member \"{}\" is of another kind", name); }
