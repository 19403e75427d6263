#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

#include <bitset>

/// What the territory gives an alliance's members, level by level.
class TerritoryFunctionView : public PopupBaseView {
public:
    /// The state of the building that gives the effects: until it is finished, they are not in force.
    static TerritoryFunctionView* create(int state) { return engine::makeInitialised<TerritoryFunctionView>(state); }
    bool init(int state);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    static constexpr size_t mostEffects = 8;

    void reloadTab();
    void fold(int row);

    bool m_isInForce = false;
    std::bitset<mostEffects> m_isUnfolded;  // by row
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_txtJieji;
    CCSafeObject<engine::Node> m_infoList;
};
