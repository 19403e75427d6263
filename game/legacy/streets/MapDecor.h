#pragma once

#include "game/legacy/buildings/ParticleGroup.h"
#include "game/legacy/buildings/Places.h"
#include "game/legacy/streets/StreetSheets.h"
#include "game/ui/layout/CCAniNode.h"

/// Something on the old city's map whose pictures come from a layout, but are drawn in the scene's batches: so they stand
/// before and behind those of its neighbours.
class MapDecor : public CCAniNode {
public:
    /// Takes out of the scene all that it has put there.
    virtual void onBuildDelete();
    void onHideParticle() { m_particles.clear(); }

    void setGary();
    void setWhite();
    /// Lets it pulse, until it is stopped.
    void playShadow();
    void stopShadow();

    /// Where it stands on the map.
    engine::Vec2 origin() const { return m_origin; }
    /// Adds the effects "NAME_first" to "NAME_last", at an offset from its `origin`.
    void addParticles(std::string_view name, int first, int last, engine::Vec2 offset);
    void addLeaves(engine::Vec2 offset) { m_particles.add("Leaf", m_origin + offset); }

protected:
    using Sprites = std::vector<CCSafeObject<engine::Sprite>>;

    void loadPictures(std::string_view layout);
    /// Becomes so large that the area lies in its middle.
    void sizeAround(const engine::Node* area);
    void standAt(int x, int y, engine::Node* layer);
    /// The sprites of the layout's first group. Those that lie deeper stay in the layout.
    Sprites looseSprites() const;
    void movePiece(engine::Sprite* sprite, engine::Node* batch, engine::Vec2 offset, int z, bool takesTint = true);
    void moveLooseSprites(engine::Node* batch, int firstZ);

    /// Runs a tap's action after a moment, and takes no other tap until shortly after that. False when it takes none now.
    bool acceptTap(std::function<void()> action);
    /// Plays the layout's "Unlock", and then has the old city take the cleared ground away.
    void playUnlock();

private:
    void playFadeOut();

    Sheets m_sheets{streetSheet};
    CCSafeObject<engine::Node> m_layout;
    engine::Vec2 m_origin;
    Sprites m_pieces, m_tinted;
    ParticleGroup m_particles;
    bool m_canClick = true;
    bool m_unlocking = false;
};
