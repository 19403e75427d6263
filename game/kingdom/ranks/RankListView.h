/*
 * A popup for any of the leaderboards, chosen once by the `Board` given to `create`. `init` builds
 * the fixed parts, and each reply from the server refills the list and the own place.
 */
#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// One leaderboard of players or alliances, with the player's own place above it.
class RankListView : public PopupBaseView {
public:
    // The values index a table in the source file, so both must keep the same order. The boards
    // from `WeekKills` to `EnemyPlunder` are also tested as one range.
    enum Board {
        PlayerPower,
        PlayerKills,
        Castles,
        LordLevels,
        Campaign,
        AlliancePower,
        AllianceKills,
        AllianceTerritory,
        WeekKills,
        WeekLosses,
        EnemyKills,
        EnemyPlunder,
        ThroneKills,
        ThroneLosses,
    };

    static RankListView* create(Board board) { return engine::makeInitialised<RankListView>(board); }
    bool init(Board board);
    static std::string titleOf(Board board);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void dropTipButton();
    void dropOwnPlace();
    /// Asks for the ranking.
    void getRankData();
    /// Shows the ranking that has come.
    void refreashData(const std::string& command);
    void showOwnPlace(int place);
    void onTipBtnClick();

    Board m_board = PlayerPower;
    // Name of the command last sent; news about other commands is ignored.
    std::string m_command;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::NineSlice> m_rankBg;
    CCSafeObject<engine::Label> m_rankTitle, m_rankText, m_noAllianceText, m_textTitle1, m_textTitle2;
    CCSafeObject<engine::Node> m_infoList, m_tipBtn;
};
