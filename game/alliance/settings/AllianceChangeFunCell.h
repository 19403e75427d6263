#pragma once

#include "game/alliance/settings/SettingEditor.h"
#include "game/base/CCSafeObject.h"

/// A row of the alliance's settings. A tap on its header opens its editor, which hangs below the row's own place, or closes it.
/// `News::settingOpened` then tells the kind that has opened, or nothing.
class AllianceChangeFunCell : public CCAniNode {
public:
    enum Kind : int { Declaration, Recruitment, Name, Tag, Language, RankTitles, TerritoryNames, Restrictions, Announcement };

    static AllianceChangeFunCell* create(const std::string& title, Kind kind) {
        return engine::make<AllianceChangeFunCell>(title, kind);
    }
    AllianceChangeFunCell(const std::string& title, Kind kind);

    Kind kind() const { return m_type; }
    /// The row's height, with its editor while that is open.
    float height() const { return m_bg->getContentSize().height; }
    void open();
    /// Closes the row.
    void reset();
    /// Shows what the alliance's record has by now.
    void followRecord();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showOpen(bool isOpen);
    void toggle();

    Kind m_type;
    CCSafeObject<SettingEditor> m_editor;
    CCSafeObject<engine::NineSlice> m_bg;
    CCSafeObject<engine::Node> m_bg2, m_itemcon;
    CCSafeObject<engine::Label> m_nameTxt;
    CCSafeObject<engine::Sprite> m_arrow;
};
