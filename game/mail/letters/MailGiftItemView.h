#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lets the player choose which of his items to give away. `News::giftChosen` brings its id; for a gift box, a list of id and
/// count.
class MailGiftItemView : public PopupBaseView {
public:
    /// `giftToolId` is the wrapping.
    static MailGiftItemView* create(int giftToolId) { return engine::makeInitialised<MailGiftItemView>(giftToolId); }
    bool init(int giftToolId);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showItems();

    int m_giftToolId = 0;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Node> m_nodeList;
    CCSafeObject<engine::Label> m_emptyText;
};

/// The ids of the player's items that may be given away, in the order in which they are offered.
std::vector<int> giftableItems();
