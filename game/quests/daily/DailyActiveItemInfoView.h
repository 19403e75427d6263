#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// A task of the day in full, with the way to where it is done.
class DailyActiveItemInfoView : public PopupBaseView {
public:
    static DailyActiveItemInfoView* create(const std::string& id) { return engine::makeInitialised<DailyActiveItemInfoView>(id); }
    bool init(const std::string& id);

    engine::Node* getGuideNode(std::string_view) const { return m_goBtn; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTask();
    void onGoClick();

    std::string m_id;
    CCSafeObject<engine::NineSlice> m_touchNode;
    /// `m_infoTTF1` tells what to do, `m_infoTTF11` how often it has been done, and `m_jinduTTF` the points for that.
    CCSafeObject<engine::Label> m_titleTTF, m_descripTTF, m_infoTTF1, m_infoTTF11, m_jinduTTF;
    CCSafeObject<engine::Node> m_infoImg;
    CCSafeObject<engine::ControlButton> m_goBtn;
};
