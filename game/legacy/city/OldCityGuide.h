#pragma once

#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/ParticleGroup.h"
#include "game/legacy/city/OldCityPart.h"

/// The hand that points at things in the old city, and what else the city does for the tutorial.
class OldCityGuide : public OldCityPart {
public:
    explicit OldCityGuide(ImperialScene& scene);

    void onMoveToBuildAndPlay(int key, bool keepsView);
    void onMoveToSpeBuildAndPlay(int id, bool keepsView);
    void hideFlyArrow(float = 0);
    bool isPointing() const { return m_handSprite->isVisible(); }
    /// Whether the camera is to stay with the hand when a popup closes.
    bool keepsView() const { return isPointing() && m_keepsView; }

    /// Leads the hand to the farms and sawmills in turn; then the tutorial goes on.
    void makeCanPlayArrowPoint();
    void stopArrowClick(float = 0);

    /// What the tutorial points at for a building type, an empty place or a special building; the camera is locked on it.
    engine::Node* getBuildById(int id);

    // Nothing in the game calls these.
    /// Plays the siege over the city.
    void onPlayBattle();
    /// A button of the ring, or of the bubble over the highest building of a type. Null while the camera moves.
    engine::Node* getBuildNameById(int type, const std::string& name) const;

private:
    void pointAt(engine::Vec2 point);
    void guideEnd();
    void retGuideEnd(float);
    void clearGuideState(float);

    CCSafeObject<engine::Sprite> m_handSprite;
    ParticleGroup m_siegeFires;
    bool m_keepsView = false;
};
