#pragma once

#include "engine/scene/Scene.h"
#include "game/base/CCSafeObject.h"

/// A scene to go to, and how.
struct SceneRequest {
    int id = 0;
    bool save = false;    // only noted in the tag of its layer, where nobody reads it
    bool cleanUp = true;  // ends the actions and timers of its layer with it
    int target = -1;      // what to look at: a building key in the city, a tile index on the world map; -1 for nothing special
    int mapType = 0;      // of the world map; 0 for the usual one
    int kingdom = 0;      // that the world map shows; 0 for the player's own
};

/// Switches between what the player sees as scenes. The game runs in one engine scene, whose level nodes lie above each other:
/// a scene is a layer on the lowest.
class SceneController : public engine::Object {
public:
    enum Scene : int { Loading = 0, City = 1, Battle = 2, Hud = 6, World = 11, Siege = 12, Dragon = 13 };
    enum Level : int {
        SceneLevel = 0,
        FullViewLevel = 2,
        HudLevel = 3,
        PopupLevel = 4,
        HintLevel = 5,
        TileMenuLevel = 7,
        TutorialLevel = 8,
        LevelCount = 11,
    };

    static SceneController* getInstance();

    /// Goes to another scene, behind clouds where both have a map. Nothing happens when it is the current one, while another
    /// switch is under way, or while the keyboard lifts the picture: then that comes down first.
    void gotoScene(SceneRequest request);
    void gotoScene(int id, bool save = false, bool cleanUp = true, int target = -1, int mapType = 0) {
        gotoScene({.id = id, .save = save, .cleanUp = cleanUp, .target = target, .mapType = mapType});
    }
    /// Leads from a battle to where the player was before it, also on the world map.
    void leaveBattle() { gotoScene(m_beforeBattle); }
    /// Goes back to the loading and log-in scene, at once. `force` also clears away a loading scene that stands there.
    void gotoLoading(bool force);
    /// Whether something may be shown that the player has not asked for: he neither watches a battle nor is on his way.
    bool isAtRest() const;

    // Steps of a switch, for the transition.
    /// Ends the current scene with its popups and pictures. The views that have led to a replay are kept for its end.
    void doLastSceneClear(int nextId);
    /// Builds a scene when its pictures are there; they are loaded now, or one a frame.
    void loadScene(const SceneRequest& request);

    void setRootScene(engine::Scene* root) { m_root = root; }
    engine::Node* getLevelNode(int level) const;
    /// The layer that a level's content stands on. There is always one.
    engine::Layer* getCurrentLayerByLevel(int level);
    void clearLayerByLevelAndSceneId(int level, int id);

    /// Lets what a building has yielded fly to the HUD. Only the old city does that.
    void onFlyOutPut(int buildingKey, int amount, int mode);

    /// Shows or removes the HUD.
    void addGUI();
    void removeGUI();

    // A layer's tag tells its scene, and what becomes of the layer when the scene ends.
    static void setLayerTag(engine::Node* layer, int id, bool save, bool cleanUp);
    static int getSceneIdByTag(int tag);
    static bool shouldCleanUpSceneByTag(int tag);

    /// Whether the castle's skin has changed and the old city has yet to show that.
    bool getMaincityCustom() const { return m_isSkinChanged; }
    void setMaincityCustom(bool changed) { m_isSkinChanged = changed; }

    // Nothing in the game calls these.
    engine::Scene* getRootScene() const { return m_root; }
    static bool shouldSaveSceneByTag(int tag);

    int currentSceneId = Loading;
    CCSafeObject<engine::Node> screenCapture;  // a picture of the last scene, shown on the way to another server

private:
    /// Whether the player is in this scene already.
    bool isGotoSelf(int id, int mapType) const;
    SceneRequest presentPlace() const;
    /// Builds the scene that has waited for its pictures.
    void loadSceneResourceBack(engine::Object*);
    void doSceneInit(const SceneRequest& request);

    CCSafeObject<engine::Scene> m_root;
    SceneRequest m_waiting;  // for its pictures
    SceneRequest m_beforeBattle;
    bool m_isSkinChanged = false;
};

inline SceneController& scenes() { return *SceneController::getInstance(); }
/// What is on the screen below the views, if it is of this class; else null.
template <class Scene>
Scene* shownScene() {
    return dynamic_cast<Scene*>(scenes().getCurrentLayerByLevel(SceneController::SceneLevel));
}
inline int currentScene() { return scenes().currentSceneId; }
inline bool isInScene(int scene) { return currentScene() == scene; }
inline bool isInCity() { return isInScene(SceneController::City); }
inline bool isInWorld() { return isInScene(SceneController::World); }
