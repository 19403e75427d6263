#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/model/WorldCityInfo.h"

class NetResult;
class Village;

/// What one of the player's villages yields and holds, seen from its tile, and the soldiers that he has sent there.
class VillageTileInfoPopUpView : public PopupBaseView {
public:
    /// Null when he has no village on the tile.
    static VillageTileInfoPopUpView* create(const WorldCityInfo& tile) {
        return engine::makeInitialised<VillageTileInfoPopUpView>(tile);
    }
    bool init(const WorldCityInfo& tile);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onToolUseClick();

    void showVillage();
    void describe(const Village& village);
    void showProgress();
    void askForTroops(const std::string& marchId);
    void showTroops(NetResult* result);

    WorldCityInfo m_tile;  // as the map knew it last
    CCSafeObject<ListView> m_troops;
    CCSafeObject<engine::Node> m_buildBG, m_icon, m_listContainer, m_troopTitleText, m_toolUseBtn;
    CCSafeObject<engine::Label> m_nameAndLevelText, m_owner, m_capLabel, m_capText, m_protected, m_stock, m_limit;
    CCSafeObject<engine::Label> m_speedText, m_speedAddText, m_introText, m_alreadyGetText, m_speedTimeText;
};

using ResourceTileInfoPopUpView = VillageTileInfoPopUpView;
