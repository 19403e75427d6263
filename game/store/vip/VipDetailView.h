#pragma once

#include "engine/widgets/PageView.h"
#include "engine/widgets/ProgressBar.h"
#include "game/ui/popups/PopupBaseView.h"

class ListView;

/// The player's VIP state: his points, his time, and a page for what each level brings.
class VipDetailView : public PopupBaseView {
public:
    static VipDetailView* create() { return engine::makeInitialised<VipDetailView>(); }
    bool init();

    HudTitle hudTitle() const override { return HudTitle::Goods; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { setVipProgress(); }
    void setVipProgress();
    void showPage(int page);
    void onTimer();
    void setBtnState(bool isActive);

    /// Offers VIP time.
    void onActivityPointBtnClick();
    /// Tells where VIP points come from.
    void onAddPointBtnClick();
    void onTipBtnClick();

    int m_shownLevel = -1;  // the player's own when last shown; a new one brings its page to the front
    std::optional<bool> m_isShownActive;
    CCSafeObject<engine::Node> m_picHeadNode, m_vipAnimNode, m_pageFlag;
    CCSafeObject<engine::Label> m_vipLvText, m_vipLeftTimeText, m_desText, m_vipJindutxt /* points */, m_currentVIPText,
        m_NextVIPText;
    CCSafeObject<engine::Sprite> m_sprActive2, m_sprActive1, m_vipRedSpr;
    CCSafeObject<engine::ProgressBar> m_vipjinduTiao;
    CCSafeObject<engine::PageView> m_listContainer;
};

/// The VIP state in a frame, which its layout brings.
using VipMainView = VipDetailView;
