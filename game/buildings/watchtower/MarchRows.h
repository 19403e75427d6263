#pragma once

#include "game/models/world/EnemyInfo.h"
#include "game/ui/lists/ListRows.h"

#include <string>

// What a march brings along, as rows of a list.

/// The title of a section, with a figure at its right end.
class TitleCell : public ListRow {
public:
    TitleCell() { setLayout("EnemyInfoDetailCell"); }
    void setData(const std::string& title, const std::string& subtitle);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Label> m_title1, m_title2;
};

/// A picture, a name and a figure: a resource, a type of soldier, a piece of research, a talent.
class ItemMsgCell : public ListRow {
public:
    ItemMsgCell() { setLayout("ItemMsgCell"); }
    void setData(const std::string& picture, const std::string& text, const std::string& figure);
    /// Shows a figure with the picture and name of an item of the data table.
    void setData(int id, const std::string& figure);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    CCSafeObject<engine::Node> m_picNode;
    CCSafeObject<engine::Label> m_msgLabel, m_numLabel;
};

// The sections of a march's details, each under its title. Those that don't fit the kind of march add nothing.
void addResourceInfo(ListRows& rows, const EnemyInfo& march);
void addArmyInfo(ListRows& rows, const EnemyInfo& march);
void addScienceInfo(ListRows& rows, const EnemyInfo& march);

// Nothing in the game calls these.
void addAbilityInfo(ListRows& rows, const EnemyInfo& march);
