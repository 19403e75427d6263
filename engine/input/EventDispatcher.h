#pragma once

#include "engine/base/Object.h"
#include "engine/input/Touch.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

enum class Key {
    // The app's Java part sends these as numbers: their order stays.
    Back,
    Enter,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    // A keyboard on a desk has them with Shift or Control.
    SelectLeft,
    SelectRight,
    SelectToStart,
    SelectToEnd,
    SelectAll,
    Cut,
    Other,
};

/// Brings touches and keys to those who asked for them.
///
/// Listeners stand on a node, in drawing order with the front one first, or have a fixed number: negative ones come before
/// the scene, positive ones after it. Handlers may add and remove listeners, their own among them, at any time; a listener
/// and its node stay alive until its handler returns. Listeners of a node hear nothing while it is outside the running scene,
/// but that the fingers they held are cancelled. Hidden nodes do get touches: their handlers ask.
class EventDispatcher : private DeathWatcher {
public:
    static EventDispatcher& shared();
    EventDispatcher();
    ~EventDispatcher() override;

    void addListener(TouchListener* listener, Node* node);
    void addListener(TouchListener* listener, int fixedPriority);
    void addListener(MultiTouchListener* listener, Node* node);
    void addListener(MultiTouchListener* listener, int fixedPriority);
    void removeListener(Object* listener);
    /// Removes all touch listeners that stand on the node.
    void removeListenersOf(const Node* node);

    /// Has `node` hear of keys until it leaves: the one in front first, and the first that returns true ends it. A text field
    /// that the player writes in is asked before all of them.
    void addKeyListener(Node* node, std::function<bool(Key)> handler);

    // What the window reports. Touches of one frame are gathered and handed on together by `deliver`.
    void touchDown(int id, Vec2 place);
    void touchMove(int id, Vec2 place);
    void touchUp(int id, Vec2 place);
    /// Takes all fingers away, those too that have landed since the last frame.
    void cancelTouches();
    /// Scrolls the list that a finger would reach at the place. Where no listener would swallow that finger, the wheel stands in
    /// for two that spread or close.
    void wheelTurned(Vec2 place, float notches);
    void keyPressed(Key key);
    /// Takes what was typed, in UTF-8, apart from the keys that `Key` names.
    void textTyped(std::string text);
    /// Takes a word that the keyboard is still putting together: the next one that is composed or typed takes its place.
    void textComposed(std::string text);
    void deliver();

private:
    struct Implementation;

    void onDeath(Object* object) override;

    std::unique_ptr<Implementation> m;
};

}  // namespace engine
