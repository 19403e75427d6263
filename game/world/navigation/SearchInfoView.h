#pragma once

#include "game/ui/controls/CountSlider.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"

/// Has the server look for the nearest monster, goblin, ruins, resource site or fishing water of a level.
class SearchInfoView : public PopupBaseView {
public:
    enum Kind { Monster, Goblin, Relic, SilverMine, FishingWater, KindCount };

    /// Opens on the kind that `WorldErrands::openSearchType` names, if any.
    static SearchInfoView* create() { return engine::makeInitialised<SearchInfoView>(); }
    bool init();

    /// The highest level of the kind that is chosen.
    int getMaxLv() const;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void onSearchClick();

    void addKinds();
    void select(int kind);
    /// The level that a quest asks for, if any, or else the one last searched for.
    int offerLevel();
    /// Puts the quest's hand on the button and returns its level: 0 when any will do, or when it isn't after this kind.
    int pointForQuest();

    Sheets m_sheets{Sheet::newUI(8)};
    int m_kind = 0;
    int m_levelOfQuest = 0;
    std::vector<CCSafeObject<engine::Node>> m_marks;  // by kind; only the chosen one shows
    CCSafeObject<engine::Node> m_frame, m_kindsNode, m_sliderNode, m_searchButton;
    CCSafeObject<engine::Label> m_highestLevel;
    CCSafeObject<CountSlider> m_level;
};
