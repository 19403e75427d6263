#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The store that sells crystals, which are worn like equipment. Players pay with shards, which the code calls crystals, too.
class LongJingStoreView : public PopupBaseView {
public:
    static LongJingStoreView* create() { return engine::makeInitialised<LongJingStoreView>(); }
    bool init();
    HudTitle hudTitle() const override { return HudTitle::Crystals; }

    /// Tells a good's level and properties at a place in the window, until the next touch.
    void showTipNode(int itemId, engine::Vec2 place);
    /// Asks whether the player wants a good, and buys it. Its picture comes from a place in the window.
    void offer(int itemId, engine::Vec2 from);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void updateInfo();
    void buy(int itemId, engine::IntValue* order);
    void onClickHelpBtn();

    engine::Weak<ListView> m_list;
    std::array<CCSafeObject<engine::Label>, 5> m_tipNames, m_tipValues;
    CCSafeObject<engine::Node> m_infoList, m_desNode, m_valueNode;
    CCSafeObject<engine::NineSlice> m_desbg;
    CCSafeObject<engine::Label> m_desName, m_desLv;
};
