/*
 * Keeps observers in two linked indexes: m_audiences lists them by name for delivery, m_observed
 * lists each target's registrations for removal. add enters an observer in both, and
 * removeObserver, purgeNotificationCenter and onDeath take it out of both. While a post runs
 * through an audience, removal only marks the observer, and the last post to end sweeps the marked
 * ones out.
 */
#include "game/base/CCSafeNotificationCenter.h"

#include "engine/base/Log.h"
#include "game/base/NewsListener.h"

using namespace engine;

namespace {

std::function<void(std::string_view, Object*)> newsListener;

}  // namespace

void setNewsListener(std::function<void(std::string_view, Object*)> listener) { newsListener = std::move(listener); }

CCSafeNotificationCenter* CCSafeNotificationCenter::sharedNotificationCenter() {
    static CCSafeNotificationCenter center;
    return &center;
}

void CCSafeNotificationCenter::purgeNotificationCenter() {
    for (auto& [target, observed] : std::exchange(sharedNotificationCenter()->m_observed, {}))
        for (auto& [audience, observer] : observed) audience->remove(observer);
}

void CCSafeNotificationCenter::add(Object* target, std::function<void(Object*)> call, std::string_view name, Object* object) {
    // A second registration under the same name is refused, and the first handler stays.
    if (observerExisted(target, name)) {
        expect(false, fmt::format("{} has one handler for \"{}\"", typeid(*target).name(), name));
        return;
    }
    auto& audience = m_audiences[std::string(name)];
    audience.observers.push_back({target, std::move(call), object});
    auto& observed = m_observed[target];
    if (observed.empty()) watch(target);
    observed.push_back({&audience, std::prev(audience.observers.end())});
}

void CCSafeNotificationCenter::removeObserver(const Object* target, std::string_view name) {
    auto audience = m_audiences.find(name);
    auto observed = m_observed.find(target);
    if (audience == m_audiences.end() || observed == m_observed.end()) return;
    auto found = std::ranges::find(observed->second, &audience->second, &Observed::audience);
    if (found == observed->second.end()) return;
    // The list iterator is copied first, because erasing from the vector makes found invalid.
    auto observer = found->observer;
    observed->second.erase(found);
    if (observed->second.empty()) m_observed.erase(observed);
    audience->second.remove(observer);
}

bool CCSafeNotificationCenter::observerExisted(const Object* target, std::string_view name) const {
    auto audience = m_audiences.find(name);
    auto observed = m_observed.find(target);
    return audience != m_audiences.end() && observed != m_observed.end() &&
           std::ranges::count(observed->second, &audience->second, &Observed::audience);
}

void CCSafeNotificationCenter::postNotification(std::string_view name, Object* object) {
    if (newsListener) newsListener(name, object);
    auto found = m_audiences.find(name);
    if (found == m_audiences.end()) return;
    auto& audience = found->second;
    // Holds the posted object until all handlers have run, even if one of them drops it.
    Ref<Object> posted = object;

    // A handler may post the same name again; the count then reaches 2, and the inner post leaves
    // the sweeping to the outer one.
    ++audience.posts;
    for (auto& observer : audience.observers) {
        // The target stays alive through its own handler, even when that handler releases it.
        Ref<Object> target = observer.target;
        if (target) observer.call(object ? object : observer.object.get());
    }
    if (--audience.posts == 0) std::erase_if(audience.observers, [](const Observer& observer) { return !observer.target; });
}

void CCSafeNotificationCenter::onDeath(Object* object) {
    auto observed = m_observed.extract(object);
    // A target that has removed its last observer is still watched, but has no entry here any
    // more.
    if (observed.empty()) return;
    for (auto& [audience, observer] : observed.mapped()) audience->remove(observer);
}

void CCSafeNotificationCenter::Audience::remove(std::list<Observer>::iterator observer) {
    observer->target = nullptr;
    // During a post, erasing could destroy the handler that is just running and the list node the
    // loop stands on.
    if (posts == 0) observers.erase(observer);
}
