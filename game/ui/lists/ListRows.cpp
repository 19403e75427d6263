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
