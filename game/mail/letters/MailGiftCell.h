#pragma once

#include "game/base/NotBuilt.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/popups/ReturnTitleUI.h"

/// The gift in a mail that is being written: which item, and how many of it.
class MailGiftCell : public engine::Node {
public:
    /// `giftToolId` is the wrapping.
    static MailGiftCell* create(engine::Size size, int giftToolId, int itemId) {
        notBuilt("show the gift of a mail, and let the player choose it");
        auto* cell = engine::make<MailGiftCell>();
        cell->m_itemID = itemId;
        return cell;
    }

    /// 0 or less for none.
    int getItemID() const { return m_itemID; }
    int getItemCount() const { return m_itemCount; }
    void setItemCount(int count) { m_itemCount = count; }

private:
    int m_itemID = 0, m_itemCount = 0;
};
