/*
 * Declares a popup that shows one ranking, chosen by number. create passes the number to init,
 * which keeps it in m_kind; the request and the reading of the reply depend on it.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The results and rankings of an event.
class ActivityHistoryView : public PopupBaseView {
public:
    // The order of the numbers counts: up to PastWinners the entries come from rankList, and
    // PastWinners to AreaAlliances always honour the best.
    enum List : int {
        OwnScores = 0,
        PastWinners = 1,
        SiegeAlliances = 2,
        SiegePlayers = 3,
        FightPlayers = 4,
        FightKingdoms = 5,
        AreaPlayers = 6,
        AreaAlliances = 7,
        MonsterAreaPlayers = 8,
        MonsterAreaAlliances = 9,
    };

    /// Asks for the list at once. Another number shows an empty board.
    static ActivityHistoryView* create(int list) { return engine::makeInitialised<ActivityHistoryView>(list); }
    bool init(int list);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForList();
    void showReply(NetResult* result);

    int m_kind = OwnScores;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_viewBg;
    CCSafeObject<engine::Label> m_titleTxt, m_tip;
    CCSafeObject<engine::Node> m_infoList;
};
