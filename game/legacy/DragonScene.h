#pragma once

#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/buildings/TapPause.h"
#include "game/legacy/MapCamera.h"
#include "game/ui/sheets/Sheets.h"

class DragonBuild;
class DragonBuildBtnsView;
class DragonVillage;
class MapWeather;

/// The dragon village: a map of building places to be panned, zoomed and tapped, under its own weather.
class DragonScene : public BuildingScene, public ITouchDelegate {
public:
    static DragonScene* create() { return engine::make<DragonScene>(); }
    /// The village on the screen, or null.
    static DragonScene* instance() { return dynamic_cast<DragonScene*>(shown()); }
    DragonScene();
    ~DragonScene() override;

    void leaveDragonScene();

    // The camera
    void onMoveToBuildAndOpen(int keyOrPlace, MapCamera::Anchor anchor, float seconds, bool bounded) override;
    /// Moves the camera to the highest building of a type, which then pulses, or to a place; 1 stands for that of the nest.
    void onMoveToBuild(int typeOrPlace);

    // What the player has chosen
    void hideFlyArrow() override {}  // the village has no hand that points
    void onShowBtnsView(engine::Vec2 onMap, int buildKey) override;
    void onResetLastBuildId() override { m_lastClickIndex = none; }
    void showBuildBtns(int buildKey) override;
    void stopShadow(int buildKey) override;
    void showTmpBuild(int place, int type) override;
    void hideTmpBuild(int place) override;

    void flyBall(int buildKey, GainComets::Occasion occasion) override;
    void onFlyTroopParticle(engine::Vec2 inWindow, GainComets::Gain gain) override;

    using ITouchDelegate::onSingleTouchBegin;
    using ITouchDelegate::onSingleTouchEnd;
    void onSingleTouchBegin(engine::Touch* touch) override;
    void onSingleTouchEnd(engine::Touch* touch) override;

    // Nothing in the game calls these.
    DragonVillage& village() const { return *m_village; }
    void onMoveToBuildAndPlay(int keyOrPlace);
    /// Turns to a building that is worked on, else to one that lags behind the nest.
    void showAttention();
    /// Lets what a building has yielded fly to the HUD, see `MapEffects::YieldMode`.
    void onFlyOutPut(int buildKey, int amount, int mode);
    /// The highest building of a type, or the picture of an empty place; the camera is locked on it.
    engine::Node* getBuildById(int typeOrPlace);
    /// A button of the ring, or of the bubble over the highest building of a type. Null while the camera moves.
    engine::Node* getBuildNameById(int type, const std::string& name) const;
    void makeCanPlayArrowPoint();

private:
    static constexpr int none = -1;

    engine::Node& shownMap() const override;
    MapCamera& mapCamera() const override { return *m_camera; }
    void setUpCamera();
    void onEnter() override;
    void onExit() override;
    void onEnterFrame(float);
    void checkDayTime();
    void startGuide();
    void guideEnd();
    void showHarvestEffect();
    void after(float seconds, std::function<void()> step);

    Sheets m_sheets;
    CCSafeObject<DragonVillage> m_village;
    CCSafeObject<MapCamera> m_camera;
    CCSafeObject<MapWeather> m_weather;
    CCSafeObject<DragonBuildBtnsView> m_btnsView;
    CCSafeObject<TapPause> m_pause = engine::make<TapPause>();
    int m_touchIndex = none;      // the place that the finger came down on
    int m_lastClickIndex = none;  // a second tap on this place deselects it
    int m_tmpBuildIndex = none;
    int m_seconds = 0;
};
