#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "game/troops/campaign/Campaign.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The map of the campaign: one chapter at a time with its stages, and below it the ways to the sweep and the leaderboard.
class CarbonPopView : public PopupBaseView {
public:
    /// Whether the lord's level is too low for the campaign, which he is told then.
    static bool tellIfNotOpenYet();
    static CarbonPopView* create() { return engine::makeInitialised<CarbonPopView>(); }
    bool init();

    /// Finds a node for the tutorial: "level1" is the first stage of the chapter shown.
    engine::Node* getGuideNode(std::string_view name) const { return name == "level1" ? m_firstMarker.get() : nullptr; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;

    void showCurrentChapter();
    void updateStages();
    void showChapter(int chapter);
    void showMap(engine::Node* map);
    void scrollTo(float height);
    void onPreviousClick();
    void onNextClick();
    void onRankClick();

    void updateSweep();
    void refreshSweep(float);
    void endGetWeepInfo(NetResult* result);
    void showSweepStatus(float = 0);
    void openSweep();
    void onSweepClick();

    Sheets m_sheets{Sheet::newUI(2), Sheet::newUI(3), Sheet::newUI(9)};
    int m_chapter = 1;
    int m_currentStage = 0;           // the id of its quest
    bool m_offersSweepResult = true;  // until the player has seen the sweep
    CCSafeObject<engine::ScrollView> m_list;
    CCSafeObject<engine::Label> m_chapterName, m_sweepStatus;
    CCSafeObject<engine::Node> m_sweepButton, m_firstMarker;
    CCSafeObject<engine::ControlButton> m_previousButton, m_nextButton;
};
