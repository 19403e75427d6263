/*
 * Declares a popup that keeps an item id and the needed count from `init`, and writes its heading
 * anew from both through `refreashData`, each time it enters and after the goods change.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Sells an item that a building needs, in packs.
class BatchBuyItemView : public PopupBaseView {
public:
    static BatchBuyItemView* create(int itemId, int neededCount) {
        return engine::makeInitialised<BatchBuyItemView>(itemId, neededCount);
    }
    bool init(int itemId, int neededCount);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { refreashData(); }
    void onExit() override;
    void refreashData();

    int m_itemId = 0, m_neededCount = 0;
    Sheets m_sheets{Sheet::newUI(5), Sheet::newUI(6), Sheet::common(100)};
    CCSafeObject<engine::Label> m_nameLabel;
    CCSafeObject<engine::Node> m_infoList;
};
