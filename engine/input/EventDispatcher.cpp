/*
 * Gathers input between frames and hands it on in `deliver`: fingers, then the wheel, then keys
 * and text. A landing finger is offered to the touch listeners from the front on, and those that
 * take it become its owners, who alone among them hear how it goes on. Fingers that nobody
 * swallowed go to the multi-touch listeners in groups. A wheel turn that no listener ends becomes
 * a pinch of two made-up fingers for the same groups. Handlers may change the audience, so the
 * loops walk over copies and ask `hears` again before each call.
 */
#include "engine/input/EventDispatcher.h"

#include "engine/input/Audience.h"
#include "engine/input/Pinch.h"
#include "engine/input/TextInput.h"

#include <algorithm>
#include <map>
#include <optional>
#include <unordered_map>
#include <variant>

namespace engine {

namespace {

using FingerHandler = std::function<void(Touch*)> TouchListener::*;
using FingersHandler = std::function<void(const MultiTouchListener::Touches&)> MultiTouchListener::*;

// Kept from landing until the finger ends or is cancelled. An owner's place outlives its removal
// from the audience, so `removed` can still be read.
struct Finger {
    Ref<Touch> touch;
    std::vector<Audience<TouchListener>::Place> owners;  // who took it at its landing
    bool swallowed = false;
};

// The values index the table of handlers in `deliver`, so both must keep the same order.
enum class Phase { Began, Moved, Ended, Cancelled };

struct Report {
    Phase phase;
    std::vector<std::pair<int, Vec2>> fingers;
};

// A type of its own, so that the variant can tell it from text that is final.
struct ComposedText {
    std::string text;
};

struct WheelTurn {
    Vec2 place;
    float notches;
};

// A node counts as around itself. A null `outer` is around nothing, which leaves out listeners at
// fixed places.
bool isAround(const Node* outer, const Node* inner) {
    while (inner && inner != outer) inner = inner->getParent();
    return inner;
}

bool wouldSwallow(TouchListener& listener, Vec2 place) {
    if (!listener.swallows || !listener.onBegan) return false;
    if (listener.covers) return listener.covers(place);
    auto* finger = make<Touch>(0, place);
    if (!listener.onBegan(finger)) return false;
    // The trial touch was accepted, so it is cancelled at once, or the listener would wait for its
    // end.
    if (listener.onCancelled) listener.onCancelled(finger);
    return true;
}

}  // namespace

struct EventDispatcher::Implementation {
    // Wraps the function in an `Object`, which lets `Audience` hold it by `Ref` like the other
    // listeners.
    struct KeyListener : Object {
        explicit KeyListener(std::function<bool(Key)> handle) : handle(std::move(handle)) {}
        std::function<bool(Key)> handle;
    };

    Audience<TouchListener> touchListeners;
    Audience<MultiTouchListener> multiTouchListeners;
    Audience<KeyListener> keyListeners;

    std::vector<Report> reports;
    std::vector<std::variant<Key, std::string, ComposedText>> typed;  // keys and text in the order they came
    std::unordered_map<int, Finger> fingers;
    std::optional<WheelTurn> wheel;  // since the last frame
    std::optional<Pinch> pinch;

    void begin(Finger& finger) {
        for (auto& place : touchListeners.inOrder()) {
            // An earlier handler in this loop may have removed the listener or taken its node out
            // of the scene.
            if (!place->hears()) continue;
            auto* listener = place->listener.get();
            // Holds the node while its handler runs, even if the handler takes it out of the tree.
            Ref<Node> node = place->node;
            if (!listener->enabled || !listener->onBegan || !listener->onBegan(finger.touch)) continue;
            finger.owners.push_back(place);
            // An owner that does not swallow leaves the finger to those behind it as well, so a
            // finger can have several owners.
            if (!listener->swallows) continue;
            finger.swallowed = true;
            return;
        }
    }

    void tellOwners(Finger& finger, FingerHandler handler) {
        // A copy, because the loop erases from `finger.owners`.
        auto owners = finger.owners;
        Ref<Touch> touch = finger.touch;
        for (auto& place : owners) {
            if (place->removed) continue;
            auto* listener = place->listener.get();
            Ref<Node> node = place->node;
            if (place->hears()) {
                // For a listener that does not take quick taps, the end of a quick touch arrives
                // as a cancellation.
                bool isKeptFrom = handler == &TouchListener::onEnded && touch->isQuick() && !listener->takesQuickTaps;
                auto& told = listener->*(isKeptFrom ? &TouchListener::onCancelled : handler);
                if (told) told(touch);
                continue;
            }
            // The node left under the finger. If it comes back, its listener must not still wait for this touch to end.
            std::erase(finger.owners, place);
            if (listener->onCancelled) listener->onCancelled(touch);
        }
    }

    void tellAll(const MultiTouchListener::Touches& touches, FingersHandler handler) {
        if (touches.empty()) return;
        for (auto& place : multiTouchListeners.inOrder()) {
            if (!place->hears()) continue;
            auto* listener = place->listener.get();
            Ref<Node> node = place->node;
            if (listener->enabled && listener->*handler) (listener->*handler)(touches);
        }
    }

    void report(Phase phase, int id, Vec2 place) {
        // Only the latest report can grow, which keeps phases in order. Two moves of one finger in
        // a row, to x 5 and then 9, leave a single move to 9, while a landing between them starts
        // a new report.
        if (reports.empty() || reports.back().phase != phase) reports.push_back({phase, {}});
        auto& fingers = reports.back().fingers;
        auto known = std::find_if(fingers.begin(), fingers.end(), [&](auto& finger) { return finger.first == id; });
        if (known == fingers.end()) fingers.emplace_back(id, place);
        else known->second = place;
    }

    void deliver(const Report& report) {
        // Real fingers end the wheel's pinch first, so the multi-touch listeners do not mix the
        // two.
        endPinch();
        MultiTouchListener::Touches free, quick;  // of those that nobody has swallowed
        for (auto [id, place] : report.fingers) {
            if (report.phase == Phase::Began) fingers[id] = {make<Touch>(id, place), {}, false};
            auto found = fingers.find(id);
            // Moves and ends of a finger that is not down, such as one cancelled earlier, are
            // dropped.
            if (found == fingers.end()) continue;
            Finger& finger = found->second;
            if (report.phase == Phase::Began) begin(finger);
            else finger.touch->moveTo(place);

            if (report.phase == Phase::Moved) tellOwners(finger, &TouchListener::onMoved);
            if (report.phase == Phase::Ended) tellOwners(finger, &TouchListener::onEnded);
            if (report.phase == Phase::Cancelled) tellOwners(finger, &TouchListener::onCancelled);
            bool isQuickTap = report.phase == Phase::Ended && finger.touch->isQuick();
            // Quick taps are kept apart, because the multi-touch listeners get them as cancelled
            // while other fingers of the same report end normally.
            if (!finger.swallowed) (isQuickTap ? quick : free).push_back(finger.touch);
            if (report.phase == Phase::Ended || report.phase == Phase::Cancelled) fingers.erase(id);
        }
        constexpr FingersHandler handlers[] = {&MultiTouchListener::onBegan, &MultiTouchListener::onMoved,
                                               &MultiTouchListener::onEnded, &MultiTouchListener::onCancelled};
        tellAll(free, handlers[int(report.phase)]);
        tellAll(quick, &MultiTouchListener::onCancelled);
    }

    /// Asks the listeners from the front on, and says whether one of them has ended the wheel's turn. Behind a listener that
    /// swallows touches, only the lists around that one are still asked.
    bool offer(WheelTurn turn) {
        Ref<Node> swallower;
        for (auto& place : touchListeners.inOrder()) {
            if (!place->hears() || (swallower && !isAround(place->node, swallower))) continue;
            auto* listener = place->listener.get();
            Ref<Node> node = place->node;
            if (!listener->enabled) continue;
            // Asked before the test for swallowing, so a listener that does both can still scroll.
            if (listener->onWheel && listener->onWheel(turn.place, turn.notches)) return true;
            if (swallower || !wouldSwallow(*listener, turn.place)) continue;
            // A swallower at a fixed place has no node, hence no lists around it to ask.
            if (!node) return true;
            swallower = node;
        }
        // With a swallower the turn ends here even if no list used it, and no pinch begins.
        return swallower;
    }

    void deliver(WheelTurn turn) {
        // While a finger is down, the turn is dropped.
        if (!fingers.empty()) return;
        // Once a pinch is under way, further turns feed it without asking the lists again.
        if (!pinch) {
            if (offer(turn)) return;
            pinch.emplace(turn.place);
            tellAll(pinch->fingers(), &MultiTouchListener::onBegan);
            tellAll(pinch->fingers(), &MultiTouchListener::onMoved);  // some only now measure how far apart they are
        }
        pinch->turn(turn.notches);
    }

    void stepPinch() {
        if (!pinch) return;
        pinch->step();
        tellAll(pinch->fingers(), &MultiTouchListener::onMoved);
        if (pinch->isOver()) endPinch();
    }

    void endPinch() {
        // The pinch is emptied before the handlers run, so one that leads back here cannot end it
        // twice.
        if (auto ended = std::exchange(pinch, std::nullopt)) tellAll(ended->fingers(), &MultiTouchListener::onEnded);
    }

    void deliver(const std::string& text) { TextInput::shared().type(text); }
    void deliver(const ComposedText& composed) { TextInput::shared().compose(composed.text); }

    void deliver(Key key) {
        // The text input has the first say, and a key it takes reaches no listener.
        if (TextInput::shared().press(key)) return;
        for (auto& place : keyListeners.inOrder()) {
            if (!place->hears()) continue;
            Ref<Node> node = place->node;
            if (place->listener->handle(key)) return;
        }
    }
};

EventDispatcher& EventDispatcher::shared() {
    // Never destroyed: nodes that die at the program's end still say good-bye to it.
    static EventDispatcher& dispatcher = *new EventDispatcher;
    return dispatcher;
}

EventDispatcher::EventDispatcher() : m(std::make_unique<Implementation>()) {}
EventDispatcher::~EventDispatcher() = default;

void EventDispatcher::addListener(TouchListener* listener, Node* node) {
    // A place holds a bare pointer to its node, so the node's death has to reach `onDeath`, which
    // removes the place.
    watch(node);
    m->touchListeners.add(listener, node, 0);
}

void EventDispatcher::addListener(TouchListener* listener, int fixedPriority) {
    m->touchListeners.add(listener, nullptr, fixedPriority);
}

void EventDispatcher::addListener(MultiTouchListener* listener, Node* node) {
    watch(node);
    m->multiTouchListeners.add(listener, node, 0);
}

void EventDispatcher::addListener(MultiTouchListener* listener, int fixedPriority) {
    m->multiTouchListeners.add(listener, nullptr, fixedPriority);
}

// Key listeners are not touched here or in `removeListenersOf`; they go when their node dies.
void EventDispatcher::removeListener(Object* listener) {
    m->touchListeners.remove(listener);
    m->multiTouchListeners.remove(listener);
}

void EventDispatcher::removeListenersOf(const Node* node) {
    m->touchListeners.removeOf(node);
    m->multiTouchListeners.removeOf(node);
}

void EventDispatcher::addKeyListener(Node* node, std::function<bool(Key)> handler) {
    watch(node);
    m->keyListeners.add(make<Implementation::KeyListener>(std::move(handler)), node, 0);
}

// The object serves only as an address to look up. Places found are also marked `removed`, so a
// loop already under way skips them.
void EventDispatcher::onDeath(Object* object) {
    m->touchListeners.removeOf(object);
    m->multiTouchListeners.removeOf(object);
    m->keyListeners.removeOf(object);
}

void EventDispatcher::touchDown(int id, Vec2 place) { m->report(Phase::Began, id, place); }

void EventDispatcher::touchMove(int id, Vec2 place) { m->report(Phase::Moved, id, place); }

void EventDispatcher::touchUp(int id, Vec2 place) { m->report(Phase::Ended, id, place); }

void EventDispatcher::cancelTouches() {
    std::map<int, Vec2> down;
    // Fingers already delivered keep their last known place, since the `insert` below does not
    // overwrite an id.
    for (auto& [id, finger] : m->fingers) down[id] = finger.touch->getLocation();
    for (auto& report : m->reports)
        if (report.phase == Phase::Began) down.insert(report.fingers.begin(), report.fingers.end());
    // Queued like other input, after the loop over `reports` because this may add to that vector.
    // If a finger's end is already queued, it is gone by then and its cancellation is dropped.
    for (auto [id, place] : down) m->report(Phase::Cancelled, id, place);
}

// Turns within a frame add up at the latest place: 1 notch and then 2 are delivered as 3.
void EventDispatcher::wheelTurned(Vec2 place, float notches) { m->wheel = {place, notches + (m->wheel ? m->wheel->notches : 0)}; }

void EventDispatcher::keyPressed(Key key) { m->typed.emplace_back(key); }

void EventDispatcher::textTyped(std::string text) { m->typed.emplace_back(std::move(text)); }

void EventDispatcher::textComposed(std::string text) { m->typed.emplace_back(ComposedText{std::move(text)}); }

void EventDispatcher::deliver() {
    // Each queue is emptied before its handlers run, so what they add to it waits for the next
    // call.
    for (auto& report : std::exchange(m->reports, {})) m->deliver(report);
    if (auto turn = std::exchange(m->wheel, std::nullopt)) m->deliver(*turn);
    // Follows the wheel, so a new turn already moves the pinch in this frame.
    m->stepPinch();
    // Comes last, so keys and text meet whatever the touch handlers have changed. The type held by
    // the variant picks the overload.
    for (auto& typed : std::exchange(m->typed, {})) std::visit([&](auto& input) { m->deliver(input); }, typed);
}

}  // namespace engine
