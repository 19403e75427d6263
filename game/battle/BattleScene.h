#pragma once

#include "game/battle/BattleUILayer.h"
#include "game/battle/PhalanxInBattle.h"
#include "game/battle/ReplayedBattle.h"

class BattleFiledLayer;
class BattleResultPanel;

/// Replays the battle that `RoleConfig` names, as a fight of figures that ends as the real one did. The same battle looks the
/// same each time.
class BattleScene : public engine::Layer {
public:
    /// Null when there is no such report.
    static BattleScene* create() { return create(roleConfig().reportUid); }
    static BattleScene* create(const std::string& uid) { return engine::makeInitialised<BattleScene>(uid); }
    bool init(const std::string& uid);
    ~BattleScene() override;

    /// Shows the battle from its beginning.
    void resetBattle();
    void jumpToEnd();
    /// Leaves for the scene from which the replay was opened.
    void quit();

    /// Finds a node for the tutorial: "quit", "carbon" or "tip"; null while there is none.
    engine::Node* getGuideNode(std::string_view key) const;
    bool isOver() const { return m_result; }

    // Nothing in the game calls these.
    /// The phalanxes that have figures left.
    PhalanxInBattle::Phalanxes phalanxes() const { return m_phalanxes; }

private:
    void clear();
    void initBattleLayer();
    void initUILayer();
    engine::Label* addCountLabel(float y);
    /// Covers the scene while it loads.
    void initTimer();
    void showKnight();

    // The armies are made behind a cover, over some frames.
    void askForPictures() const;
    /// Fills the field, some frames later.
    void loadBattleJson(float);
    void addBackground();
    void initBattlePhalanx(float);
    void addPhalanxes(int position);
    void sortPhalanxPos(bool isAttacker);
    void keepOneWinnerAlive();
    void uncover();
    /// Lets the back key quit the replay.
    void initTouchLister();

    void showBegin(float);
    void startFighting(float);
    void updateBattle(float);
    void updateBattleStatus();
    void showStrength();
    void checkBattleEnd(int attackerCount, int defenderCount);
    /// Tells how the real battle has ended, whatever stands on the field.
    void showResult();
    BATTLEDATA summaryOf(bool isAttacker) const;

    ReplayedBattle m_battle;
    int m_stepCounter = 0;
    BATTLEDATA m_attackerData, m_defenderData;  // at the beginning
    std::vector<CCSafeObject<PhalanxInBattle>> m_phalanxes;
    CCSafeObject<engine::Label> m_attackerCountLabel, m_defenderCountLabel;  // nothing shows them

    // The layers last until the scene is cleared, which takes them out of it.
    BattleFiledLayer* m_fieldLayer = nullptr;
    BattleUILayer* m_uiLayer = nullptr;
    BattleResultPanel* m_result = nullptr;
    engine::Node* m_loadingCover = nullptr;
};
