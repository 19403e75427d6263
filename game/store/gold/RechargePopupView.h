#pragma once

#include "game/models/items/PurchaseInfo.h"
#include "game/store/GoldShop.h"
#include "game/ui/popups/PopupBaseView.h"

/// Asks with which service a pack is to be paid on the web.
class RechargePopupView : public PopupBaseView, public GoldShop {
public:
    static RechargePopupView* create(const GoldExchangeItem* pack, const std::string& uid) {
        return engine::makeInitialised<RechargePopupView>(pack->id, uid);
    }
    bool init(const std::string& packId, const std::string& uid);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void pay(int service);

    std::string m_packId, m_uid;
    int64_t m_paidAt = 0;  // game clock
    CCSafeObject<engine::Node> m_listContainer;
};
