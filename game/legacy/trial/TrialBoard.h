#pragma once

#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/trial/TrialRules.h"
#include "game/ui/layout/CCAniNode.h"

/// The trial's tiles, the chain that the player draws through them, and the hand that shows him how.
class TrialBoard : public CCAniNode {
public:
    explicit TrialBoard(std::function<void()> onChainChange);

    const TrialRules::Chain& chain() const { return m_chain; }
    /// Lays out the tiles that the server has named, without a chain.
    void deal();
    /// Ends the chain when a finger has landed beside the tiles.
    void onFingerDown();
    void onFingerUp() { m_chaining = false; }
    /// False when there is no move to show.
    bool playHandAction();

private:
    void clearChain();
    void beginChain(int tile);
    void drawOver(int tile);
    void append(int tile);
    void addOneFixedWire(engine::Vec2 from, engine::Vec2 to);
    void removeWireLeaving(int place);

    std::function<void()> m_onChainChange;
    TrialRules::Chain m_chain;
    bool m_chaining = false;
    CCSafeObject<engine::Node> m_wireLayer = Node::create();  // tagged with the place in the chain that each leaves
    CCSafeObject<engine::Node> m_tiles = Node::create();
    CCSafeObject<engine::Sprite> m_handSprite;
};
