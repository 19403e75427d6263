#pragma once

#include "game/models/alliance/AllianceMemberInfo.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

class NetResult;

/// The allies' troops in the player's city, which he can look into and send home.
class YuanJunDetailView : public PopupBaseView {
public:
    static YuanJunDetailView* create() { return engine::makeInitialised<YuanJunDetailView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForTroops();
    void getServerData(NetResult* result);
    void showTotal();
    /// Unfolds the troops, or folds them.
    void cellClick(const std::string& uuid);
    void removeOneCell(const std::string& uuid);

    AllianceTeamInfo::Troops m_troops;
    int64_t m_total = 0;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Label> m_numTxt, m_tip;
    CCSafeObject<engine::Node> m_infoList;
};
