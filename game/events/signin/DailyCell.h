#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// One day of the calendar of signing in. A tap tells what it gives.
class DailyCell : public CCAniNode {
public:
    enum class State { Taken, ToClaim, ToCome };

    static DailyCell* create(int day) { return engine::make<DailyCell>(day); }
    explicit DailyCell(int day);

    static State stateOf(int day);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void setData(int day);

    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<engine::Sprite> m_weiqiandao /* can be claimed */, m_flashSpr /* is claimed */;
    CCSafeObject<engine::Node> m_touchNode, m_bgNode, m_picNode, m_particleNode;
    CCSafeObject<engine::Label> m_numLabel, m_dayLabel;
};

/// Names what one day of signing in gives.
class DailyRwdPop : public PopupBaseView {
public:
    /// Null for a day without a reward.
    static DailyRwdPop* create(int day) { return engine::makeInitialised<DailyRwdPop>(day); }
    bool init(int day);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_bgNode, m_picNode;
    CCSafeObject<engine::Label> m_nameLabel, m_desLabel;
};
