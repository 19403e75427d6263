#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The page of the game's first anniversary: its milestones and the player's on one axis. It is added to the running scene, and
/// removes itself.
class AnniversaryInfoView : public PopupBaseView {
public:
    struct Milestone {
        int64_t time;  // seconds
        std::string text, picture;
    };

    static AnniversaryInfoView* create() { return engine::makeInitialised<AnniversaryInfoView>(); }
    bool init();

    /// The oldest first, with those of the player that the server has named.
    static std::vector<Milestone> timelineOf(const engine::Dictionary& firstTimes);

    // Nothing in the game calls these.
    /// Has the gateway make a picture of the player's milestones, for his social network.
    void fbShare();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    bool onTouchBegan(engine::Touch*) override { return true; }
    void onTouchEnded(engine::Touch* touch) override;
    void onFadedIn();
    void askForMilestones();
    void fadeOut();
    void onFadedOut();
    void setScrollData(engine::Dictionary* firstTimes);

    Sheets m_sheets{Sheet::common(8), Sheet::common(200)};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Dictionary> m_firstTimes = engine::Dictionary::create();
    CCSafeObject<engine::NineSlice> m_nodeBG, m_sprSubBg;
    CCSafeObject<engine::Node> m_scrollNode;
};
