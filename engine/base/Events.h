#pragma once

#include "engine/base/Object.h"

#include <functional>
#include <list>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

namespace engine {

/// Events by name, apart from the game's own notifications. Observers are not kept alive, and hear until they die. They may
/// come and go while an event is being told.
class Events : private DeathWatcher {
public:
    using Handler = std::function<void(Object* data)>;

    static Events& shared();

    void add(std::string_view name, Object* observer, Handler handler);
    void remove(std::string_view name, const Object* observer);
    /// Tells of an event. Those who have asked first hear first.
    void dispatch(std::string_view name, Object* data = nullptr);

private:
    struct Observer {
        Object* object;
        Handler handler;
        bool removed = false;
    };
    using Observers = std::list<std::shared_ptr<Observer>>;
    struct Place {
        Observers* observers;
        Observers::iterator at;
    };

    void onDeath(Object* object) override;
    /// Removes an observer from one event's list, or from all when that is null.
    void removeFrom(const Observers* observers, const Object* observer);

    std::unordered_map<std::string, Observers> m_byName;  // forgets no name, since places lead here
    std::unordered_multimap<const Object*, Place> m_places;
};

}  // namespace engine
