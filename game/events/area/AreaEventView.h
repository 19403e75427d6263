/*
 * Declares a popup whose subclasses differ only in the `Kind` they pass to the protected `init`;
 * timer and button handlers do the rest.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/events/views/ActivityHistoryView.h"

class ActivityController;
class ActivityEventInfo;

/// Base of the events on the alliance's ground: their time, their news, their prizes and who won before.
class AreaEventView : public PopupBaseView {
protected:
    struct Kind {
        // Points to the controller's member rather than to a record, so each read gets the current
        // data.
        ActivityEventInfo ActivityController::*event;
        const char* title;
        const char* description;
        const char* picture;
        ActivityHistoryView::List players, alliances;
    };

    bool init(const Kind& kind);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    const ActivityEventInfo& shownEvent() const;
    void refresh();
    void showWave();
    void showNews();

    void onPlayerPrizesClick();
    void onAlliancePrizesClick();
    void onPlayersClick();
    void onAlliancesClick();
    void onWavesClick();

    Sheets m_sheets{Sheet::common(4)};
    // The event pointer in it stays null until `init` stores the caller's `Kind`.
    Kind m_kind{};
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_iconNode, m_infoList;
    CCSafeObject<engine::Label> m_descTxt, m_timeTxt, m_waveTxt, m_tipTxt;
    CCSafeObject<engine::ControlButton> m_wavesBtn, m_playerPrizesBtn, m_alliancePrizesBtn;
};
