#pragma once

#include "game/castle/popups/RoomBase.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/lists/ListView.h"

class VillageButton;

/// All about one of the player's villages, and what he can do with it.
class VillageExplain : public RoomBase {
public:
    /// Shows the village on a tile; null where the player has none.
    static VillageExplain* create(int tile) { return engine::makeInitialised<VillageExplain>(tile); }
    bool init(int tile);

    /// What the tutorial points at: the button that collects.
    engine::Node* getGuideNode(std::string_view name) const;

    void update(float seconds) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void addButtons();
    void pointForQuest();
    void getTroopData(const std::vector<std::string>& garrisons);
    void showRows();

    int m_tile = 0;
    int m_level = 0;                                                      // in the title
    std::map<std::string, CCSafeObject<engine::Dictionary>> m_garrisons;  // by uuid; null until they are known
    Sheets m_sheets{Sheet::newUI(5)};
    SoldierSheets m_soldierSheets;
    CCSafeObject<ListView> m_list;
    VillageButton *m_artifact = nullptr, *m_manage = nullptr, *m_inspect = nullptr, *m_collect = nullptr;  // children
    CCSafeObject<engine::Node> m_listPlace, m_artifactPlace, m_managePlace, m_inspectPlace, m_collectPlace;
};
