/*
 * Provides a scene around a single building, so that it can be shown and touched without the whole
 * city. Touches go from a listener on the ground to the building node, and a call of
 * onShowBtnsView moves the ring to the given point and shows it for the given key. Calls about
 * shadows and temporary looks are passed to the node, while those for flights and camera moves do
 * nothing. The helpers at the end find keys of buildings to put in.
 */
#pragma once

#include "engine/draw/ColorLayer.h"
#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "game/app/SceneController.h"
#include "game/buildings/FunBuildController.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/buildings/FunBuildBtnsView.h"
#include "game/legacy/MapCamera.h"
#include "game/models/State.h"
#include "game/ui/popups/PopupViewController.h"
#include "tests/game/app/PlayedGame.h"

/// The least scene that a building node needs: one place in front of everything else, a ring, and no camera.
class BuildingYard : public BuildingScene {
public:
    static BuildingYard* open(int keyOrPlace) {
        auto* yard = engine::make<BuildingYard>(keyOrPlace);
        scenes().getCurrentLayerByLevel(SceneController::SceneLevel)->getParent()->addChild(yard, 1000);
        return yard;
    }

    explicit BuildingYard(int keyOrPlace) {
        constexpr engine::Vec2 place{220, 420};
        auto* ground = engine::ColorLayer::create({96, 128, 72, 255}, engine::Director::shared().getWinSize());
        auto* labels = CCLabelBatchNode::create("Arial_Bold_Border.fnt");
        addChild(ground);
        for (auto& layer : layers) addChild(layer);
        layers[1]->addChild(labels);
        addChild(ring);
        // Created here and not in the member's initializer, because it needs the label batch,
        // which is local to this constructor.
        node = FunBuild::create(keyOrPlace, labels);
        node->setPosition(place);
        addChild(node);
        node->setTileBatch(place, layers[0], 1);
        node->setNamePos(place, {layers[1], layers[2], layers[2], layers[0]}, 1);

        auto* touches = engine::TouchListener::createSwallowing();
        // The node's own answer is passed back, so the node decides whether the touch is taken.
        touches->onBegan = [this](engine::Touch* touch) { return node->onTouchBegan(touch); };
        touches->onEnded = [this](engine::Touch* touch) { node->onTouchEnded(touch); };
        engine::EventDispatcher::shared().addListener(touches, ground);
    }

    void onShowBtnsView(engine::Vec2 onMap, int key) override {
        ring->setPosition(onMap);
        ring->onShow(key);
    }

    std::array<CCSafeObject<engine::Node>, 3> layers{Node::create(), Node::create(), Node::create()};
    CCSafeObject<FunBuild> node;
    CCSafeObject<FunBuildBtnsView> ring = FunBuildBtnsView::create();

private:
    engine::Node& shownMap() const override { return *m_map; }
    MapCamera& mapCamera() const override { return *m_camera; }
    void onMoveToBuildAndOpen(int, MapCamera::Anchor, float, bool) override {}
    void hideFlyArrow() override {}
    void onResetLastBuildId() override {}
    // The key is ignored here and in the two methods below, because the yard has one building.
    void stopShadow(int) override { node->stopShadow(); }
    void showTmpBuild(int, int type) override { node->showTmpBuild(type); }
    void hideTmpBuild(int) override { node->hideTmpBuild(); }
    void flyBall(int, GainComets::Occasion) override {}
    void onFlyTroopParticle(engine::Vec2, GainComets::Gain) override {}

    // Must stay declared before m_camera, which is constructed from it, since members are
    // initialized in order of declaration. It is not added to the yard.
    CCSafeObject<engine::Node> m_map = engine::ColorLayer::create({}, engine::Director::shared().getWinSize());
    CCSafeObject<MapCamera> m_camera = engine::make<MapCamera>(*m_map);  // moves what nobody sees
};

inline int keyOfType(int type) { return city().getMaxLvBuildByType(type); }

/// Waits for the builders, and returns the key of a room that they can raise.
inline int roomToUpgrade() {
    PlayedGame::skip(3600);
    popups().removeAllPopupView();
    popups().removeAllFlyHints();
    // Takes the first unlocked building in the map's order whose place lies strictly between 0 and
    // firstVillagePos. Returns 0 if there is none, and callers get that like a key.
    for (auto& [key, building] : state().imperialInfo)
        if (building.pos > 0 && building.pos < FunBuildInfo::firstVillagePos && building.isUnLock()) return key;
    return 0;
}
