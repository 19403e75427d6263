#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/controls/CCStarBar.h"
#include "game/ui/popups/PopupBaseView.h"

class AllianceScienceInfo;

/// A research of the alliance, with the three ways to donate to it while it takes donations.
class AllianceScienceDonateView : public PopupBaseView {
public:
    static AllianceScienceDonateView* create(int scienceId) {
        return engine::makeInitialised<AllianceScienceDonateView>(scienceId);
    }
    bool init(int scienceId);

    void update(float seconds) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    class OptionRow;

    const AllianceScienceInfo& science() const;
    void showScience();
    void showForm();
    void addOptions();
    void showState();
    void fill();
    void onRefreshData();
    void showProgress();
    void showPause();

    void onSendDonate(int number);
    void showWayToMore(int resource);
    void onCostCDDonate();

    Sheets m_sheets{Sheet::common(5)};
    int m_scienceId = 0;
    int64_t m_shownProgress = 0, m_step = 1;  // it counts up to what a donation has brought
    bool m_hasOffered = false;                // since the player opened it
    CCSafeObject<CCStarBar> m_stars;
    std::vector<OptionRow*> m_options;
    CCSafeObject<engine::NineSlice> m_longTouchNode, m_shortTouchNode;
    CCSafeObject<engine::Node> m_panelNode, m_mainNode, m_iconNode, m_starNode, m_longNode, m_optionsNode, m_coolNode;
    CCSafeObject<engine::Label> m_nameLabel, m_desLabel, m_curNumLabel, m_nextLabel, m_nextNumLabel, m_barLabel, m_readyLabel,
        m_coolTimeLabel;
    CCSafeObject<engine::Sprite> m_jianTouSpr;  // the arrow below the stars
    CCSafeObject<engine::ProgressBar> m_bar;
};
