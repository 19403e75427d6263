#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/ui/popups/PopupBaseView.h"

#include <string>
#include <string_view>
#include <vector>

/// Asks players of two channels to agree to the terms of the game, and to those of their privacy, before they log in. There is no
/// other way out, and they are asked only once.
class KoreaPermitPopUPView : public PopupBaseView {
public:
    using Lines = std::vector<std::string>;

    static KoreaPermitPopUPView* create(std::string_view title, const Lines& terms, const Lines& privacy) {
        return engine::makeInitialised<KoreaPermitPopUPView>(title, terms, privacy);
    }
    bool init(std::string_view title, const Lines& terms, const Lines& privacy);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void onBtn1Click() { agree(m_btn1); }
    void onBtn2Click() { agree(m_btn2); }
    void agree(engine::ControlButton* button);

    CCSafeObject<engine::Label> m_title;
    CCSafeObject<engine::Node> m_viewContainer1, m_viewContainer2;
    CCSafeObject<engine::ControlButton> m_btn1, m_btn2;  // disabled once the player has agreed
};
