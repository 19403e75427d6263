#pragma once

#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/text/InputFieldMultiLine.h"

/// A letter of the king to his kingdom. The server has no request that would carry it, so it can be written but not sent.
class KingdomMailView : public PopupBaseView {
public:
    static KingdomMailView* create(const std::string& icon, const std::string& alliance, const std::string& player) {
        return engine::makeInitialised<KingdomMailView>(icon, alliance, player);
    }
    bool init(const std::string& icon, const std::string& alliance, const std::string& player);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void updateBtnStatus();
    void onCloseClick();

    Sheets m_sheets{Sheet::common(307)};
    CCSafeObject<engine::Node> m_iconNode;
    CCSafeObject<engine::Label> m_playerTxt, m_allianceTxt;
    CCSafeObject<InputFieldMultiLine> m_contentField;
    CCSafeObject<engine::ControlButton> m_sendBtn;
    CCSafeObject<engine::Sprite> m_sprMailIcon;
};
