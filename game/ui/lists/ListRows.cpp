#include "game/ui/lists/ListRows.h"

#include <limits>

using namespace engine;

namespace {

/// Holds a node that was made elsewhere.
class NodeRow : public ListRow {
public:
    void setData(Node* node) {
        if (node && node->getParent() == this) return;
        detachAllChildren();
        if (node) addChild(node);
    }
};

}  // namespace

void ListRow::setHeight(float height) {
    float growth = height - getContentSize().height;
    for (auto& child : getChildren()) child->setPositionY(child->getPositionY() + growth);
    setContentSize({getContentSize().width, height});
}

void ListRows::addNode(Node* node, float height) {
    add<NodeRow>(Ref(node)).size = {std::numeric_limits<float>::infinity(), height};
}

int ListRows::find(const ListRows& former, int index) const {
    auto& sought = former[size_t(index)];
    auto isLike = [](const Entry& one) {
        return [&one](const Entry& other) { return other.create == one.create && other.id == one.id; };
    };
    auto before = std::ranges::count_if(former.m_entries.begin(), former.m_entries.begin() + index, isLike(sought));
    for (size_t i = 0; i < size(); ++i)
        if (isLike(sought)(m_entries[i]) && before-- == 0) return int(i);

    // A text is known by its words only. Where a new one stands in its place, it has been reworded.
    if (sought.id.isLasting || index >= std::ssize(m_entries)) return -1;
    auto& present = m_entries[size_t(index)];
    bool isReworded = present.create == sought.create && std::ranges::none_of(former.m_entries, isLike(present));
    return isReworded ? index : -1;
}
