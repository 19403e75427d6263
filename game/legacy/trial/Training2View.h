#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/legacy/trial/TrialBoard.h"
#include "game/ui/popups/PopupBaseView.h"

/// The trial's fight: the player draws a chain on the board and attacks the monster with it, or opens the chest that one has
/// left.
class Training2View : public PopupBaseView {
public:
    static Training2View* create() { return engine::makeInitialised<Training2View>(); }
    bool init();
    ~Training2View() override;

    HudTitle hudTitle() const override { return HudTitle::Building; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch*) override { noteActivity(); }
    void onTouchEnded(engine::Touch* touch) override;
    void onTouchCancelled(engine::Touch*) override { letGo(); }
    void letGo();

    /// Shows the trial as the server has it, with nothing drawn or chosen.
    void refreshInterface();
    void refreshBtnState();
    void refreshMonster();
    void showChest(float height);
    void refreshBlood();
    void showBloodLabel(int blood);
    /// The chain's damage, as far as the monster can take it.
    int harm() const;

    void onClickBufBtn();
    void onClickAtkBtn();
    void showReduceBloodProcess(float duration);
    void sendAtkCmd();
    void onGetMsgGetAtkData();
    void onGetMsgTrialRefresh();
    /// Offers more attacks, or leaves when all monsters are beaten.
    void followState(float = 0);

    void noteActivity();
    void onEnterFrame();

    Sheets m_sheets{Sheet::common(206)};
    CCSafeObject<TrialBoard> m_board;
    bool m_touching = false, m_strongAttack = false, m_attacking = false;
    int64_t m_idleSince = 0;
    CCSafeObject<engine::Node> m_monsterBg, m_mainNode, m_monsterNode, m_parNode, m_tNode, m_priceNode;
    CCSafeObject<engine::Label> m_leftCntLabel, m_killedMonCntLabel, m_bloodLabel, m_rightNumLabel, m_cancelBufLabel, m_chestHint;
    CCSafeObject<engine::ProgressBar> m_damageBar, m_proBar;
    CCSafeObject<engine::ControlButton> m_atkBtn, m_bufBtn;
};
