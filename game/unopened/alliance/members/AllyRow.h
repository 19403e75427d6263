/*
 * Holds an ally for a list row and passes a tap on the help button to the subclass's help(). The
 * tap dereferences m_ally, so setData must have run before it.
 */
#pragma once

#include "game/models/lord/PlayerInfo.h"
#include "game/ui/lists/ListRows.h"

/// An ally with a button that helps him.
class AllyRow : public ListRow {
public:
    void setData(PlayerInfo* ally);

protected:
    explicit AllyRow(std::string_view layout) { setLayout(layout); }
    virtual void help(const PlayerInfo& ally) = 0;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onBtnHelpClick() { help(*m_ally); }

    CCSafeObject<PlayerInfo> m_ally;
    CCSafeObject<engine::Node> m_head;
    CCSafeObject<engine::Label> m_nameTxt, m_powerTxt;
};
