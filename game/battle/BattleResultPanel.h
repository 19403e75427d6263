#pragma once

#include "engine/widgets/Label.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

class BattleScene;
struct ReplayedBattle;
enum class DefeatAdvice : int;

/// Ends the replay: tells of victory, or of defeat and how to grow stronger, and offers to leave or to watch again.
class BattleResultPanel : public CCAniNode {
public:
    static BattleResultPanel* create(BattleScene* scene, const ReplayedBattle& battle) {
        return engine::makeInitialised<BattleResultPanel>(scene, battle);
    }
    bool init(BattleScene* scene, const ReplayedBattle& battle);

    engine::Node* quitGuideButton() const { return m_isCampaign ? m_secondButton : m_firstButton; }
    /// Null in the replay of a report.
    engine::Node* carbonGuideButton() const { return m_isCampaign ? m_firstButton.get() : nullptr; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showEmblem(bool isVictory);
    void showAdvice();
    void offerOnlyLeaving();

    void onFirstClick();
    void onMainClick();
    void onCarbonClick();
    void onReplayClick();
    void onAdviceClick(DefeatAdvice advice);

    Sheets m_sheets{Sheet::newUI(3), Sheet::newUI(6), Sheet::newUI(9)};
    BattleScene* m_scene = nullptr;  // holds the panel
    bool m_isCampaign = false;
    CCSafeObject<engine::Node> m_advice, m_buttons, m_emblemPlace, m_firstButton, m_secondButton;
    CCSafeObject<engine::Label> m_victoryText, m_lossText, m_lootText;
};
