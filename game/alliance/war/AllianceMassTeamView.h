/*
 * Declares a dialog that keeps a rally's target while one of four gathering times is picked, then
 * hands both to the march screen.
 */
#pragma once

#include "engine/widgets/ImageView.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/marches/MarchTarget.h"

/// Asks how long a rally is to gather, and leads on to the choice of its soldiers.
class AllianceMassTeamView : public PopupBaseView {
public:
    static AllianceMassTeamView* create(const MarchTarget& target) {
        return engine::makeInitialised<AllianceMassTeamView>(target);
    }
    bool init(const MarchTarget& target);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;
    void choose(size_t time);
    template <size_t time>
    void onClickBtn() {
        choose(time);
    }
    void onClickConfirm();
    void onClickCancel() { closeSelf(); }

    MarchTarget m_target;
    // Index from 0 into the four times; the march order carries it plus 1.
    int m_choice = 0;
    CCSafeObject<engine::NineSlice> m_viewBg;
    CCSafeObject<engine::ImageView> m_box1, m_box2, m_box3, m_box4;
    CCSafeObject<engine::Sprite> m_selectSpr;
    CCSafeObject<engine::ControlButton> m_btn1, m_btn2, m_btn3, m_btn4;
};
