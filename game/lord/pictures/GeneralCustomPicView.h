#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Offers the camera and the album for a picture of the player's own.
class GeneralCustomPicView : public PopupBaseView {
public:
    static GeneralCustomPicView* create() { return engine::makeInitialised<GeneralCustomPicView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onGetCustomPicClick(engine::Object* sender, engine::ControlEvent);
    void startUpload();
    void enableButtons(bool enabled);

    int m_source = 0;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Label> m_alertTTF;
    CCSafeObject<engine::ControlButton> m_cemaraBtn, m_pictureBtn;
};
