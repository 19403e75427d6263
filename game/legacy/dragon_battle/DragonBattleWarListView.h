/*
 * Declares a view that keeps the rooms it lists and the one signed up for, and draws its list from
 * both.
 */
#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// Lists the times of the dragon battle, and signs the alliance up for one.
class DragonBattleWarListView : public PopupBaseView {
public:
    static DragonBattleWarListView* create() { return engine::makeInitialised<DragonBattleWarListView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForRooms();
    void getData(NetResult* result);
    void showRooms();
    void askToSignUp(int row);
    void confirmFun(int room);
    void successCallBack(int room, const engine::Dictionary& reply);
    void onClickHelp();
    void onManageClick();
    void onWarRankClick();

    Sheets m_sheets{Sheet::common(512)};
    CCSafeObject<ListView> m_list;
    // Starts as an empty array rather than null, because init() adds the placeholders to it
    // directly.
    CCSafeObject<engine::Array> m_rooms = engine::Array::create();
    // Holds a room's index, not its row, and stays empty until successCallBack() sets it.
    std::optional<int> m_signedRoom;
    CCSafeObject<engine::Node> m_infoList;
};
