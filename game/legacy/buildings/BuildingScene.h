#pragma once

#include "engine/scene/Scene.h"
#include "game/legacy/GainComets.h"
#include "game/legacy/MapCamera.h"

/// A scene with building nodes on a map, as the nodes, their rings and their popups see it: the old city and the dragon village.
class BuildingScene : public engine::Layer {
public:
    BuildingScene();
    ~BuildingScene() override;

    /// The one on the screen, or null.
    static BuildingScene* shown();
    /// Moves the camera to a building or a place, for a view that opens there.
    static void lookAt(int keyOrPlace, MapCamera::Anchor anchor = MapCamera::BesideList);
    /// Moves the camera to a building or a place, and back when the view that opens there closes.
    static void goTo(int keyOrPlace, MapCamera::Anchor anchor = MapCamera::BesideList);

    // The camera
    engine::Vec2 onGetSceenPt(engine::Vec2 onMap) const;
    float onGetTouchLayerScale() const;
    void setUnMoveScence(bool locked);
    void onMoveToPos(engine::Vec2 onMap, MapCamera::Anchor anchor, float seconds, float zoom, bool bounded);
    void onMoveToPosDir(engine::Vec2 onMap, engine::Vec2 inWindow, float seconds, bool bounded);
    /// Looks at a building or a place. It opens nothing, although the name says so.
    virtual void onMoveToBuildAndOpen(int keyOrPlace, MapCamera::Anchor anchor, float seconds, bool bounded) = 0;

    // What the player has chosen
    virtual void hideFlyArrow() = 0;
    virtual void onShowBtnsView(engine::Vec2 onMap, int buildKey) = 0;
    virtual void onResetLastBuildId() = 0;
    /// Opens a building's ring as if it had been tapped.
    virtual void showBuildBtns(int buildKey) {}
    virtual void stopShadow(int buildKey) = 0;
    virtual void showTmpBuild(int place, int type) = 0;
    virtual void hideTmpBuild(int place) = 0;

    // What flies from a building
    virtual void flyBall(int buildKey, GainComets::Occasion occasion) = 0;
    virtual void onFlyTroopParticle(engine::Vec2 inWindow, GainComets::Gain gain) = 0;

    // Only the old city has soldiers who walk, and a look of its own.
    virtual void onPlayMoveTroops(int buildKey) {}
    virtual engine::Node* createCustomBatchLayer(const std::string& skin) { return nullptr; }

protected:
    virtual engine::Node& shownMap() const = 0;
    virtual MapCamera& mapCamera() const = 0;
};
