#pragma once

namespace engine {
class Dictionary;
class Node;
class ScrollView;
}  // namespace engine

/// Fills a scroll view with a tree that a row of the data table lays out: the ids under `idsKey`, each with its "position" in
/// steps of "gapX" and "gapY", and lines to those of its "relation". A cell's tag is its id.
void layOutTree(engine::ScrollView* board, const engine::Dictionary* tree, std::string_view idsKey,
                const std::function<engine::Node*(const std::string& id)>& createCell);
/// The cell of an id, or null.
engine::Node* treeCell(engine::ScrollView* board, std::string_view id);
/// Brings a cell as near to the middle as the tree allows; for an id without one, the tree's top.
void scrollTreeTo(engine::ScrollView* board, std::string_view id);
