#pragma once

#include "engine/base/Weak.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/ui/sheets/Sheets.h"

class OldCityCamera;
class OldCityFlights;
class OldCityGuide;
class OldCityMap;
class OldCityPlaces;
class OldCityScenery;
class OldCitySky;
class OldCitySpecials;
class OldCityTouches;
class SoldierSquares;

/// The old castle city: a map of building places, to be panned and zoomed. It shows its city for one stay on the screen.
///
/// The work is done by its parts (`city/`); this is the door through which buildings, rings and views reach them.
class ImperialScene : public BuildingScene {
public:
    static ImperialScene* create();
    /// The old city on the screen, or null.
    static ImperialScene* current() { return dynamic_cast<ImperialScene*>(shown()); }
    /// The type of building that the city points at when it is next entered; 0 for none.
    static int& buildingTypeToVisit();
    ImperialScene();
    ~ImperialScene() override;

    // The camera; see OldCityCamera
    void onMoveToBuildAndOpen(int keyOrPlace, MapCamera::Anchor anchor, float seconds, bool bounded) override;
    /// Moves the camera to a building, and points at it with the hand. With `keepsView` the camera stays there when a popup
    /// closes meanwhile.
    void onMoveToBuildAndPlay(int key, bool keepsView = false);
    void onMoveToSpeBuildAndPlay(int id, bool keepsView = false);
    void hideFlyArrow() override;
    /// Sets where the camera returns to when a popup closes.
    void setPxPy(float x, float y);
    /// Looks at a workshop and opens it.
    void clickWorkshop(int key);

    // Rings
    void onResetLastBuildId() override;
    void onShowBtnsView(engine::Vec2 onMap, int key) override;
    void onShowSpeBtnsView(engine::Vec2 onMap, int id);

    // Places; see OldCityPlaces
    void showTmpBuild(int place, int itemId) override;
    void hideTmpBuild(int place) override;
    int findCanBuildTile(int place) const;
    void stopShadow(int key) override;
    engine::Node* createCustomBatchLayer(const std::string& skin) override;
    /// Takes the pictures of the city's own look away.
    void removeCustomBatchLayer();
    /// Removes the big tile that was being cleared, when its animation is over.
    void onRemoveSpeBuild();

    // What flies and marches; see OldCityFlights
    /// Lets what a building has yielded fly to the HUD, see `MapEffects::YieldMode`.
    void onFlyOutPut(int buildingKey, int amount, int mode);
    void flyBall(int buildingKey, GainComets::Occasion occasion) override;
    void onFlyTroopParticle(engine::Vec2 inWindow, GainComets::Gain gain) override;
    void onPlayMoveTroops(int buildingKey) override;

    void makeCanPlayArrowPoint();
    /// Shows a page over all else, also over the HUD. It goes with the city, if it has not closed itself before.
    void cover(engine::Node* page);
    /// Begins the wait until somebody in the city talks again.
    void reSetTalkTime() { m_talkSeconds = 0; }

    OldCityMap& map() const { return *m_map; }
    OldCityCamera& camera() const { return *m_camera; }
    OldCityPlaces& places() const { return *m_places; }
    OldCitySpecials& specials() const { return *m_specials; }
    OldCityGuide& guide() const { return *m_guide; }
    OldCityScenery& scenery() const { return *m_scenery; }
    OldCityTouches& touches() const { return *m_touches; }
    SoldierSquares& squares() const { return *m_squares; }

private:
    engine::Node& shownMap() const override;
    MapCamera& mapCamera() const override;
    void onEnter() override;
    void onExit() override;

    template <class Part>
    CCSafeObject<Part> addPart();
    void buildingCallBack();
    void onEnterFrame(float);
    void onShowTalkView();
    void downloadXML(float);

    Sheets m_sheets;
    CCSafeObject<OldCityMap> m_map;
    CCSafeObject<OldCityCamera> m_camera;
    CCSafeObject<OldCityPlaces> m_places;
    CCSafeObject<OldCitySpecials> m_specials;
    CCSafeObject<OldCityGuide> m_guide;
    CCSafeObject<OldCitySky> m_sky;
    CCSafeObject<OldCityScenery> m_scenery;
    CCSafeObject<OldCityFlights> m_flights;
    CCSafeObject<SoldierSquares> m_squares;
    CCSafeObject<OldCityTouches> m_touches;
    std::vector<engine::Weak<engine::Node>> m_pages;
    bool m_built = false;
    bool m_exiting = false;
    int m_seconds = 0;      // since the buildings were placed
    int m_talkSeconds = 0;  // since somebody last talked
};
