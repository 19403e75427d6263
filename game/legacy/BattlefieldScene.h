#pragma once

#include "engine/layout/Layout.h"
#include "engine/scene/Scene.h"
#include "game/legacy/buildings/ParticleGroup.h"
#include "game/legacy/streets/StreetSheets.h"

class BattleArmy;

/// An old siege, played by itself on the cues of the tutorial: an army storms a walled city, the gate breaks, the city burns.
/// It asks the scene around it to move the camera.
class BattlefieldScene : public engine::Layer, public engine::LayoutOwner {
public:
    static BattlefieldScene* create() { return engine::makeInitialised<BattlefieldScene>(); }
    bool init();
    ~BattlefieldScene() override;

    void onHideWarParticle() { m_warParticles.clear(); }

    // Nothing in the game calls these.
    /// Sets the armies up anew.
    void restart();

private:
    using Places = std::vector<engine::Vec2>;

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    engine::Node* addLayer(int z);
    void initBattle();
    BattleArmy* addArmy(engine::Vec2 place, int type, int level = 0, bool scattered = false);
    void addSiegeTower(engine::Vec2 place);
    void onShowWarParticle();

    // The script, in its order
    void after(float seconds, void (BattlefieldScene::*step)());
    void goBack();
    void noticeToSoldier();
    void moveScreen();
    void guidSoldier();
    void noticeToGen();
    void playBigFireBall();
    void playEndBigBall(engine::Vec2 place);
    void startAttack();
    void moveToTheGate();
    void startPlayBoom();
    void playBoombParticle(float);
    void playWallDestroy();
    void playWallFire();
    void atBattleAttack();
    void removeSelf();
    void showCollapse(engine::Vec2 place);

    Sheets m_sheets{soldierSheet, streetSheet};
    Places m_atk_bu, m_atk_qi, m_atk_gong, m_atk_che, m_def_che, m_def_gong;  // foot, horse, bows, engines
    Places m_war_fire, m_war_s_fire, m_wolfSmoke, m_war_bm, m_wallSmoke;
    CCSafeObject<engine::Node> m_atk_gen1, m_def_gen1, m_wallNode, m_desWallParNode;
    CCSafeObject<engine::Node> m_soldierBatch, m_spainLayer, m_jianNode;  // soldiers, siege towers, missiles
    ParticleGroup m_warParticles;
    std::vector<BattleArmy*> m_armies;  // among its children; the generals are the last two
    BattleArmy *m_attackerGeneral = nullptr, *m_defenderGeneral = nullptr;
    size_t m_booms = 0;
};
