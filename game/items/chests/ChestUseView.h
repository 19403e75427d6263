#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the popups that list what is in a chest. A tap beside them closes them.
class ChestView : public PopupBaseView {
protected:
    bool initChest(std::string_view titleKey, ListRows rows, float listHeight);
    void onExit() override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    Sheets m_sheets{Sheet::newUI(5), Sheet::common(11), Sheet::common(100), Sheet::common(105)};
    CCSafeObject<engine::NineSlice> m_sprBG;
    CCSafeObject<engine::Node> m_titleNode, m_tableNode;
    CCSafeObject<engine::Label> m_titleLabel;
};

/// Gives the player what he has found in a chest, and shows it.
class ChestUseView : public ChestView {
public:
    /// `reply` is what the server says of the chest's use.
    static ChestUseView* create(const engine::Dictionary* reply) { return engine::makeInitialised<ChestUseView>(reply); }
    bool init(const engine::Dictionary* reply);

private:
    void onExit() override;
};

// Nothing in the game uses this class.
/// Shows what a day's chest holds, and gives nothing.
class ChestRDView : public ChestView {
public:
    static constexpr int calendarDay = 99999;  // any day of the month's calendar

    /// `day` is one of a new player's seven, or `calendarDay`.
    static ChestRDView* create(const engine::Array* rewards, int day) {
        return engine::makeInitialised<ChestRDView>(rewards, day);
    }
    bool init(const engine::Array* rewards, int day);
};
