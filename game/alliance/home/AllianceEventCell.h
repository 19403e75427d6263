#pragma once

#include "engine/widgets/RichText.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

#include <cstdint>
#include <optional>

class ActivityNewEventInfo;
class AllianceEventInfo;

/// Decides which lines of a history tell their time, from the newest to the oldest: what is close to the last time that is told
/// stands under that.
class HistoryTimes {
public:
    /// Whether the next line tells its time, which is noted then; 0 for a line without one.
    bool noteIfDue(int64_t time);

private:
    std::optional<int64_t> m_lastTold;
};

/// A line of the history of an alliance or of an event.
class AllianceEventCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    AllianceEventCell();
    void setData(AllianceEventInfo* entry, bool showsTime);
    /// Shows a line of an event, which has neither icon nor colour.
    void setData(const ActivityNewEventInfo* entry, bool showsTime);

    /// Shows that it was tapped, and then calls.
    void flash(std::function<void()> done);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showText(const std::string& text, const AllianceEventInfo& place);
    void showType(int type);
    void arrange(int64_t time, bool showsTime);

    Sheets m_sheets{Sheet::common(7)};
    CCSafeObject<engine::RichText> m_text = engine::RichText::create();
    CCSafeObject<engine::Label> m_timeTxt;
    CCSafeObject<engine::Node> m_moveNode, m_icon, m_clickBg, m_contentTxt;
    CCSafeObject<engine::Sprite> m_arrow;
    CCSafeObject<engine::NineSlice> m_cellBg;
};
