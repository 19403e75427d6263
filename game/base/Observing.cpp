/*
 * Wraps functions into handlers for the notification center and the engine's events. What a node
 * gets depends on whether it is running: whileShown drops what comes while it is not, and
 * nowOrOnReturn leaves a step in EntrySteps for its return. Observers that are no nodes hear
 * everything through addForNews and addForEvent. Filling and ticking put steps into EntrySteps as
 * well, so that they begin with the node's entering.
 */
#include "game/base/Observing.h"

#include "engine/base/Events.h"
#include "engine/scene/EntrySteps.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scheduler.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/News.h"
#include "game/base/Refills.h"
#include "game/base/Unasked.h"

using namespace engine;

namespace observing {

namespace {

Handler whileShown(Object* observer, Handler handler) {
    auto* node = dynamic_cast<Node*>(observer);
    if (!node) return handler;
    return [=](Object* posted) {
        if (node->isRunning()) handler(posted);
    };
}

Handler nowOrOnReturn(Node* node, MethodId id, std::function<void()> refresh) {
    auto follow = [=] {
        // Has to live until refresh has returned, so it is made inside the function that may run
        // much later, not outside it.
        Unasked unasked;
        refresh();
    };
    return [=](Object*) {
        if (node->isRunning()) follow();
        else EntrySteps::shared().addOnce(node, id, follow);
    };
}

void listenForNews(Object* observer, NewsName news, Handler handler) {
    CCSafeNotificationCenter::sharedNotificationCenter()->add(observer, std::move(handler), news, nullptr);
}

void listenForEvent(Object* observer, std::string_view event, Handler handler) {
    // Removing first lets a second call for the same event replace the handler; for news the first
    // one stays.
    Events::shared().remove(event, observer);
    Events::shared().add(event, observer, std::move(handler));
}

}  // namespace

void addForNews(Object* observer, NewsName news, Handler handler) {
    listenForNews(observer, news, whileShown(observer, std::move(handler)));
}

void addForEvent(Object* observer, std::string_view event, Handler handler) {
    listenForEvent(observer, event, whileShown(observer, std::move(handler)));
}

void followNews(Node* node, NewsName news, MethodId id, std::function<void()> refresh) {
    listenForNews(node, news, nowOrOnReturn(node, id, std::move(refresh)));
}

void followEvent(Node* node, std::string_view event, MethodId id, std::function<void()> refresh) {
    listenForEvent(node, event, nowOrOnReturn(node, id, std::move(refresh)));
}

void fillOnEntering(Node* node, MethodId id, std::function<void()> fill) {
    // Refills needs the method too: it calls it for readers that refillAfter named without a
    // method of their own.
    Refills::getInstance()->setFill(node, fill);
    EntrySteps::shared().add(node, id, fill);
    listenForNews(node, News::freshState, whileShown(node, [=](Object*) { fill(); }));
}

void startTicking(Object* target, MethodId id, std::function<void()> tick) {
    auto schedule = [=] {
        Scheduler::shared().schedule(
            target, id, [=](float) { tick(); }, 1, Scheduler::forever, 0);
    };
    auto* node = dynamic_cast<Node*>(target);
    if (!node) return schedule();
    EntrySteps::shared().add(node, id, [=] {
        // Scheduled before the first tick, so that a tick which finds its time over can stop the
        // ticking; the other way round it would be started again.
        schedule();
        tick();
    });
}

void stopTicking(Object* target, MethodId id) {
    Scheduler::shared().unschedule(target, id);
    // The entry step must go as well, or the node's next entering would schedule the tick anew.
    EntrySteps::shared().remove(dynamic_cast<Node*>(target), id);
}

}  // namespace observing

void stopObserving(const Object* observer, NewsName news) {
    CCSafeNotificationCenter::sharedNotificationCenter()->removeObserver(observer, news);
}
