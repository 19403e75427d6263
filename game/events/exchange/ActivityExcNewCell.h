#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

struct ActExc2Info;

/// An item's icon that can roll through others before it settles.
class RollingIcon : public engine::Node {
public:
    static constexpr float stepTime = 0.4f;

    explicit RollingIcon(float size) : m_size(size) {}

    /// Shows an item, grey if the player has fewer than `needed` of it.
    void showItem(const std::string& itemId, int needed = 0);
    void rollTo(const std::string& itemId, int needed, const std::vector<std::string>& pool, int steps, float wait);

private:
    void putIcon(const std::string& itemId, int needed);

    float m_size;
};

/// One offer of the exchange: its reward, and a slot for each item that it costs.
class ActivityExcNewCell : public ListRow {
public:
    static constexpr float closedHeight = 143, openHeight = 300;
    /// How long the slots of an exchanged offer wait before they roll: the reward is flying then.
    static constexpr float exchangePause = 2.5f;

    ActivityExcNewCell();
    /// Shows one offer of an activity. Rows count from 1.
    void setData(const std::string& activityId, int row, bool isExpanded);

    /// How long it takes until the last slot of an offer has settled.
    static float rollingTime(const ActExc2Info& offer);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    const ActExc2Info* offer() const;
    void refreshRewardInfo(int multiple);
    void refreshGlow();
    void arrangeSlots(size_t count);
    void showSlots();
    void roll(const std::vector<std::string>& slotPool, float wait);

    void onRefreshed();
    void onRefreshEnd();
    void onExchanged(int row);
    void onClickExchangeBtn();

    Sheets m_sheets{Sheet::common(4), Sheet::common(11)};
    std::string m_activityId;
    int m_row = 0;
    CCSafeObject<RollingIcon> m_reward = engine::make<RollingIcon>(80);
    std::vector<CCSafeObject<RollingIcon>> m_slots;
    CCSafeObject<engine::Node> m_desNode, m_mainNode, m_touchNode, m_glowNode, m_iconNode, m_itemNode, m_mulNode;
    CCSafeObject<engine::Label> m_desNameLabel, m_desInfoLabel, m_numLabel;
    CCSafeObject<engine::ControlButton> m_exchangeBtn;
    CCSafeObject<engine::NineSlice> m_iconBg;
};
