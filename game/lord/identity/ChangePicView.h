#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Offers the portraits that come with the game. Another one costs an item. Where photos are allowed, it leads on to them.
class ChangePicView : public PopupBaseView {
public:
    static ChangePicView* create() { return engine::makeInitialised<ChangePicView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showPictures(const std::string& marked);
    /// Says on the button what the chosen portrait costs: the item, or gold for it.
    void showPrice();
    void choose(const std::string& picture);
    void onChangeClick();
    void onPhotoClick();

    std::string m_selected;  // empty until the player taps one
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_viewBg;
    CCSafeObject<engine::Node> m_listContainer, m_photoBtn, m_priceNode, m_goldNode, m_itemNode;
    CCSafeObject<engine::ControlButton> m_changeBtn;
    CCSafeObject<engine::Label> m_goldNum;
};

/// Opens the choice of portraits, as a tap on the player's own does.
void openPortraits();
