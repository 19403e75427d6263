#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"

/// Base of the views that list items for one purpose. Each is used when the player has it, and else bought and used.
class ItemOffers : public PopupBaseView {
public:
    HudTitle hudTitle() const override { return HudTitle::Goods; }

    // The rows name their items by id: a row may show another item by the time that a question is answered.
    virtual void onClickUseBtn(int itemId) = 0;
    virtual void onClickBuyBtn(int itemId) = 0;

protected:
    // What the player has or can buy, in the catalogue's order
    static std::vector<int> itemsAtHand(int type, int kind);
    static std::vector<int> speedUpsAtHand(int kind);

    /// Hides what stands above the list, and gives the list its room. To be called before the list is made.
    void giveListRoomOf(engine::Node* head);
    void showItems(const std::vector<int>& ids);
    /// Uses an item of which the player has one. If he has several, he is asked how many.
    static void useOneOrAsk(int itemId);

    CCSafeObject<engine::Node> m_infoList;
    CCSafeObject<ListView> m_list;

private:
    Sheets m_sheets{Sheet::newUI(5), Sheet::newUI(6), Sheet::common(100)};
};

/// An item with its count, and a button that uses or buys it.
class UseToolCell : public ListRow {
public:
    UseToolCell() { setLayout("UseToolCell"); }
    void setData(int itemId, ItemOffers* view);
    engine::Node* getGuideNode() const { return m_useBtn; }

protected:
    void bindLayout(engine::LayoutBinder& layout) override;

    ItemOffers* m_view = nullptr;
    CCSafeObject<engine::Label> m_nameLabel, m_desLabel, m_des2Label, m_numLabel, m_inBtnGoldNum;
    CCSafeObject<engine::Node> m_picNode, m_lockNode, m_buyNode;
    CCSafeObject<engine::ControlButton> m_useBtn;

private:
    void onClickUseBtn() { m_view->onClickUseBtn(m_itemId); }
    void onClickBuyBtn() { m_view->onClickBuyBtn(m_itemId); }

    int m_itemId = 0;
};
