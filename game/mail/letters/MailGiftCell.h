#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// The gift in a mail that is being written: which item, and how many of it. A tap on it lets the player choose.
class MailGiftCell : public CCAniNode {
public:
    /// `giftToolId` is the wrapping.
    static MailGiftCell* create(int giftToolId, int itemId) { return engine::make<MailGiftCell>(giftToolId, itemId); }
    MailGiftCell(int giftToolId, int itemId);

    /// 0 or less for none.
    int getItemID() const { return m_itemID; }
    void setItemID(int itemId);
    int getItemCount() const { return m_itemCount; }
    void setItemCount(int count);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Takes an item's id, or a list of id and count.
    void refreshData(engine::Object* choice);
    int wrappingsOwned() const;
    void addGlow();
    void onChooseClick();

    int m_giftToolId;
    int m_itemID = -1, m_itemCount = 0;
    CCSafeObject<engine::Node> m_sprChoose, m_effectLayer, m_headNode;
    CCSafeObject<engine::Label> m_numLabel, m_lblInfo, m_lblDes;
};

namespace MailGiftView {

/// Shows an item's icon in the place of all that a node held; fills those labels that are given.
void addToolIcon(int itemId, engine::Node* holder, engine::Label* name = nullptr, engine::Label* description = nullptr);

}  // namespace MailGiftView
