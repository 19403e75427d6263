#pragma once

#include "engine/base/Weak.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"

class PopupBaseView;

/// What a side has on the field.
struct BATTLEDATA {
    int figureCount = 0;
    double totalHp = 0;
};

/// Lies over the replay: both sides' life bars, tips on who beats whom, and the way to skip to the end.
class BattleUILayer : public engine::Layer {
public:
    static BattleUILayer* create() { return engine::makeInitialised<BattleUILayer>(); }
    bool init();

    void addJumpEventCallback(std::function<void()> jump) { m_jumpCallback = std::move(jump); }
    void addQuitEventCallback(std::function<void()> quit) { m_quitCallback = std::move(quit); }
    void setPlayerName(const std::string& attackerName, const std::string& defenderName);
    void updateLifeBar(float attackerPercent, float defenderPercent);
    /// Darkens the field and takes the buttons away when the battle is over.
    void showResultView();

    engine::Node* tipButton() const { return m_tipButton; }

    // Nothing in the game calls these.
    void setBattleResult(const BATTLEDATA& attacker, const BATTLEDATA& defender);

private:
    void addLifeBars();
    void addHiddenMenu();
    void addTipButton();
    void addSkipButton();
    engine::Node* addLayout(std::string_view file);
    engine::ControlButton* bindButton(engine::Node* layout, std::string_view name, void (BattleUILayer::*handler)());
    void showJumpDelay();
    void countJumpDelayTime(float);
    void onTipClick();
    void onInfoClick();
    void onSkipClick();
    void onQuitClick();

    CCSafeObject<engine::Node> m_lifeBar, m_info, m_skipNode, m_tipNode, m_dimLayer;
    CCSafeObject<engine::ProgressBar> m_attackerBar, m_defenderBar;
    CCSafeObject<engine::Label> m_attackerName, m_defenderName, m_skipText;
    CCSafeObject<engine::ControlButton> m_skipButton, m_tipButton;
    engine::Weak<PopupBaseView> m_restrainPopup;  // tells who beats whom
    std::function<void()> m_jumpCallback, m_quitCallback;
    BATTLEDATA m_attackerSummary, m_defenderSummary;  // as `setBattleResult` was told; nothing reads them
    int m_jumpDelayLeft = 0;                          // seconds until the player may skip
};
