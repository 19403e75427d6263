/*
 * Keeps a list of observers for each event name, and an index from each observer to its places in
 * those lists, so that a dying one is found without searching every name. The two change together,
 * in add and removeFrom. Telling an event walks a copy of its list, and the `removed` mark shows
 * who has left meanwhile.
 */
#include "engine/base/Events.h"

#include <vector>

namespace engine {

Events& Events::shared() {
    // Never destroyed: objects that die at the program's end still say good-bye to it.
    static Events& events = *new Events;
    return events;
}

void Events::add(std::string_view name, Object* observer, Handler handler) {
    watch(observer);
    auto& observers = m_byName[std::string(name)];
    observers.push_back(std::make_shared<Observer>(Observer{observer, std::move(handler)}));
    // Later names may rehash the map, but its lists stay where they are, so the pointer holds.
    m_places.emplace(observer, Place{&observers, std::prev(observers.end())});
}

void Events::remove(std::string_view name, const Object* observer) {
    if (auto found = m_byName.find(std::string(name)); found != m_byName.end()) removeFrom(&found->second, observer);
}

void Events::onDeath(Object* object) { removeFrom(nullptr, object); }

void Events::removeFrom(const Observers* observers, const Object* observer) {
    Observers gone;  // die last: a handler that ends may lead back here
    auto [place, end] = m_places.equal_range(observer);
    while (place != end) {
        auto [heard, at] = place->second;
        if (observers && observers != heard) {
            ++place;
            continue;
        }
        (*at)->removed = true;
        gone.splice(gone.end(), *heard, at);
        place = m_places.erase(place);
    }
}

void Events::dispatch(std::string_view name, Object* data) {
    auto found = m_byName.find(std::string(name));
    if (found == m_byName.end()) return;
    Ref<Object> kept = data;
    // The copy shares the observers: a handler that removes itself lives on while it runs, and
    // whoever joins now hears only later dispatches.
    auto observers = found->second;
    for (auto& observer : observers) {
        if (observer->removed) continue;
        Ref<Object> keptObserver = observer->object;
        observer->handler(data);
    }
}

}  // namespace engine
