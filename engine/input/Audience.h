#pragma once

#include "engine/base/Object.h"
#include "engine/scene/Node.h"

#include <algorithm>
#include <list>
#include <memory>
#include <unordered_map>
#include <unordered_set>
#include <vector>

namespace engine {

/// Each wanted node's number in drawing order, as seen from the running scene.
std::unordered_map<const Node*, size_t> drawingOrderOf(const std::unordered_set<const Node*>& wanted);

/// Those who hear of one kind of input. Each node's listeners are found at once, for lists of thousands of rows end in one frame.
template <class Listener>
class Audience {
public:
    /// One place in the line.
    struct Registration {
        Ref<Listener> listener;
        Node* node = nullptr;  // null for a fixed place
        int priority = 0;      // negative before the scene, positive after it
        bool removed = false;

        bool hears() const { return !removed && (!node || node->isRunning()); }
    };
    using Place = std::shared_ptr<Registration>;

    void add(Listener* listener, Node* node, int priority) {
        m_places.push_back(std::make_shared<Registration>(Registration{listener, node, priority}));
        m_ofNode.emplace(node, std::prev(m_places.end()));
    }

    void removeOf(const Object* node) {
        removeWhere(node, [](const Place&) { return true; });
    }

    void remove(const Object* listener) {
        auto isSought = [=](const Place& place) { return place->listener.get() == listener; };
        auto next = [&] { return std::find_if(m_places.begin(), m_places.end(), isSought); };
        for (auto found = next(); found != m_places.end(); found = next()) removeWhere((*found)->node, isSought);
    }

    /// Those who can hear at present, the first to be asked first.
    std::vector<Place> inOrder() const {
        std::vector<Place> hearing;
        std::unordered_set<const Node*> nodes;
        for (auto& place : m_places) {
            if (!place->hears()) continue;
            hearing.push_back(place);
            if (place->node) nodes.insert(place->node);
        }
        auto order = drawingOrderOf(nodes);
        std::stable_sort(hearing.begin(), hearing.end(), [&](const Place& a, const Place& b) {
            if (a->priority != b->priority) return a->priority < b->priority;
            return a->node && b->node && a->node != b->node && order[a->node] > order[b->node];
        });
        return hearing;
    }

private:
    template <class Condition>
    void removeWhere(const Object* node, Condition condition) {
        std::list<Place> gone;  // die last: a dying listener may lead back here
        auto [place, end] = m_ofNode.equal_range(node);
        while (place != end) {
            if (!condition(*place->second)) {
                ++place;
                continue;
            }
            (*place->second)->removed = true;
            gone.splice(gone.end(), m_places, place->second);
            place = m_ofNode.erase(place);
        }
    }

    std::list<Place> m_places;  // in the order in which they have asked
    std::unordered_multimap<const Object*, typename std::list<Place>::iterator> m_ofNode;
};

}  // namespace engine
