/*
 * Collects the visible texts of a node and of what it holds, depth first, a node's own text before
 * its children's. A null or hidden node ends the descent, so nothing below it is read.
 */
#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/RichText.h"

#include <string>
#include <vector>

/// The texts that a player can read on a node, in drawing order.
inline std::vector<std::string> textsOn(const engine::Node* node) {
    std::vector<std::string> texts;
    if (!node || !node->isVisible()) return texts;
    auto* label = dynamic_cast<const engine::Label*>(node);
    if (label && !label->getString().empty()) texts.push_back(label->getString());
    if (auto* rich = dynamic_cast<const engine::RichText*>(node))
        for (auto& run : rich->getRuns()) texts.push_back(run.text);
    for (auto& child : node->getChildren())
        for (auto& text : textsOn(child)) texts.push_back(text);
    return texts;
}
