#pragma once

#include "game/net/NetResult.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The presents that a king may hand out, and how many are left of each.
class KingsGiftView : public PopupBaseView {
public:
    static KingsGiftView* create() { return engine::makeInitialised<KingsGiftView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForGifts();
    void getDataBack(NetResult* result);
    void onIntroClick();
    void onHistoryClick();

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_listContainer, m_fireNode1, m_fireNode2;
};

/// Who was given which present, and when.
class GiftGiveHistoryView : public PopupBaseView {
public:
    static GiftGiveHistoryView* create() { return engine::makeInitialised<GiftGiveHistoryView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForHistory();
    void getDataBack(NetResult* result);

    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_panel;
    CCSafeObject<engine::Node> m_listNode;
    CCSafeObject<engine::Label> m_emptyText;
};
