#pragma once

#include "engine/input/Touch.h"
#include "game/hud/HudNodes.h"

class HudChat;
class HudEntries;

/// Finds what a finger touches on the HUD, most of which are plain pictures, and opens it when the finger is lifted there. One
/// finger taps at a time. All touches beside the HUD are left to the scene below.
class HudTouches : public engine::Object {
public:
    HudTouches(const HudNodes& nodes, HudEntries& entries, HudChat& chat) : m_nodes(nodes), m_entries(entries), m_chat(chat) {}

    /// Returns whether the touch is the HUD's.
    bool onTouchBegan(engine::Touch* touch);
    void onTouchEnded(engine::Touch* touch);
    void onTouchCancelled(const engine::Touch* touch) { letGo(touch); }

private:
    struct Target;
    static const Target targets[];

    bool canBeTapped(const Target& target) const;
    bool isOnBar(const engine::Touch* touch) const;
    /// Returns what the finger has left; null for one that held nothing.
    const Target* letGo(const engine::Touch* finger);

    const HudNodes& m_nodes;
    HudEntries& m_entries;
    HudChat& m_chat;
    const Target* m_target = nullptr;  // under the finger
    engine::Ref<engine::Touch> m_finger;
};
