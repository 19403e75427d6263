#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The treasure mine that friends dig in together.
class BaoZangView : public PopupBaseView {
public:
    /// A view that greets the player `afterOffer` is followed by the notice of his VIP time.
    static BaoZangView* create(bool afterOffer = false) { return engine::makeInitialised<BaoZangView>(afterOffer); }
    bool init(bool afterOffer);

    void goBack() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void fill();
    void showAll();
    void showMine();
    void showTreasure();
    /// Sends a worker into the mine.
    void onSendClick();
    void onDigClick();
    void onDug();
    void onFriendsClick();

    Sheets m_sheets{Sheet::common(306)};
    bool m_isAfterOffer = false;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ProgressBar> m_progress;
    CCSafeObject<engine::Label> m_minerTxt, m_timeTxt;
    CCSafeObject<engine::Node> m_rewardNode;
    CCSafeObject<engine::ControlButton> m_sendBtn, m_digBtn;
};
