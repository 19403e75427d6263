#pragma once

#include "engine/base/Object.h"

#include <functional>
#include <list>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

/// Brings news by name from those who cause them to those who show them.
///
/// A target observes a name at most once. It is not kept alive: its registrations end with it. While news are delivered,
/// observers may come and go: one that is removed hears nothing any more, one that is added hears the same news.
class CCSafeNotificationCenter : private engine::DeathWatcher {
public:
    static CCSafeNotificationCenter* sharedNotificationCenter();
    /// Registers a target's handler. `object` is what it is given by posts that carry nothing.
    void add(engine::Object* target, std::function<void(engine::Object*)> call, std::string_view name, engine::Object* object);
    void removeObserver(const engine::Object* target, std::string_view name);
    bool observerExisted(const engine::Object* target, std::string_view name) const;

    void postNotification(std::string_view name, engine::Object* object = nullptr);

    // Nothing in the game calls these. What observes news does so by `observe` (Observing.h).
    template <class Target, class Class>
    void addObserver(Target* target, void (Class::*method)(engine::Object*), std::string_view name,
                     engine::Object* object = nullptr) {
        add(
            target, [=](engine::Object* posted) { (static_cast<Class*>(target)->*method)(posted); }, name, object);
    }
    /// Forgets all observers.
    static void purgeNotificationCenter();

private:
    struct Observer {
        engine::Object* target;  // null once removed
        std::function<void(engine::Object*)> call;
        engine::Ref<engine::Object> object;
    };
    /// The observers of one name, in the order they came. Neither an audience nor an observer is ever moved.
    struct Audience {
        std::list<Observer> observers;
        int posts = 0;  // under way
        void remove(std::list<Observer>::iterator observer);
    };
    struct Observed {
        Audience* audience;
        std::list<Observer>::iterator observer;
    };
    struct NameHash : std::hash<std::string_view> {
        using is_transparent = void;
    };

    void onDeath(engine::Object* object) override;

    std::unordered_map<std::string, Audience, NameHash, std::equal_to<>> m_audiences;
    std::unordered_map<const engine::Object*, std::vector<Observed>> m_observed;
};
