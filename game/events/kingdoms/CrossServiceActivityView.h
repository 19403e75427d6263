/*
 * Offers entering and leaving through handlers that ask first. Use create(), which runs init(), as
 * the other methods need the nodes bound there.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

class ActivityEventObj;

/// The way into the fight between kingdoms, and out of it.
class CrossServiceActivityView : public PopupBaseView {
public:
    static CrossServiceActivityView* create(const ActivityEventObj* event) {
        return engine::makeInitialised<CrossServiceActivityView>(event);
    }
    bool init(const ActivityEventObj* event);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTime();

    void onPlayersClick();
    void onKingdomsClick();
    void onEnterClick();
    void onLeaveClick();

    // Copied from the event in init(), so that showTime() needs no pointer to it.
    int64_t m_startTime = 0, m_endTime = 0;
    CCSafeObject<engine::NineSlice> m_viewBg;
    CCSafeObject<engine::Label> m_titleTxt, m_timeTxt, m_descTxt;
    CCSafeObject<engine::Node> m_figuresNode;
    CCSafeObject<engine::ControlButton> m_enterBtn, m_leaveBtn;
};
