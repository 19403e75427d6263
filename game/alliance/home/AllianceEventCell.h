#pragma once

#include "engine/widgets/RichText.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListRows.h"

class ActivityNewEventInfo;
class AllianceEventInfo;

/// A line of the history of an alliance or of an event. Its time stands above it, unless the next newer line is close to it.
class AllianceEventCell : public ListRow {
public:
    static constexpr bool variesInHeight = true;

    AllianceEventCell();
    void setData(AllianceEventInfo* entry, const AllianceEventInfo* newer);
    /// An event's lines have neither icon nor colour.
    void setData(const ActivityNewEventInfo* entry, const ActivityNewEventInfo* newer);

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
