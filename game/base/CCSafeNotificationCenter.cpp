#include "game/base/CCSafeNotificationCenter.h"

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
    auto* center = sharedNotificationCenter();
    for (auto& [target, audiences] : center->m_observed) {
        for (auto* audience : audiences) audience->remove(target);
    }
    center->m_observed.clear();
}

void CCSafeNotificationCenter::add(Object* target, std::function<void(Object*)> call, std::string_view name, Object* object) {
    if (observerExisted(target, name)) return;
    auto& audience = m_audiences[std::string(name)];
    audience.observers.push_back({target, std::move(call), object});
    auto& observed = m_observed[target];
    if (observed.empty()) watch(target);
    observed.push_back(&audience);
}

void CCSafeNotificationCenter::removeObserver(const Object* target, std::string_view name) {
    auto audience = m_audiences.find(name);
    auto observed = m_observed.find(target);
    if (audience == m_audiences.end() || observed == m_observed.end()) return;
    if (std::erase(observed->second, &audience->second)) audience->second.remove(target);
    if (observed->second.empty()) m_observed.erase(observed);
}

bool CCSafeNotificationCenter::observerExisted(const Object* target, std::string_view name) const {
    auto audience = m_audiences.find(name);
    auto observed = m_observed.find(target);
    return audience != m_audiences.end() && observed != m_observed.end() &&
           std::ranges::count(observed->second, &audience->second);
}

void CCSafeNotificationCenter::postNotification(std::string_view name, Object* object) {
    if (newsListener) newsListener(name, object);
    auto found = m_audiences.find(name);
    if (found == m_audiences.end()) return;
    auto& audience = found->second;
    Ref<Object> posted = object;

    ++audience.posts;
    for (size_t i = 0; i < audience.observers.size(); ++i) {
        auto& observer = audience.observers[i];
        Ref<Object> target = observer.target;
        if (target) observer.call(object ? object : observer.object.get());
    }
    --audience.posts;
    audience.sweep();
}

void CCSafeNotificationCenter::onDeath(Object* object) {
    auto observed = m_observed.find(object);
    if (observed == m_observed.end()) return;
    for (auto* audience : observed->second) audience->remove(object);
    m_observed.erase(observed);
}

void CCSafeNotificationCenter::Audience::remove(const Object* target) {
    auto observer = std::ranges::find(observers, target, &Observer::target);
    if (observer != observers.end()) observer->target = nullptr;
    sweep();
}

void CCSafeNotificationCenter::Audience::sweep() {
    if (posts == 0) std::erase_if(observers, [](const Observer& observer) { return !observer.target; });
}
