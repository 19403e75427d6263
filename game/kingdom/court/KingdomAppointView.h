#pragma once

#include "game/kingdom/KingdomOffices.h"
#include "game/net/NetResult.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// The king gives a player an office, or dismisses somebody to make room.
class KingdomAppointView : public PopupBaseView {
public:
    static KingdomAppointView* create(const std::string& uid, const std::string& name) {
        return engine::makeInitialised<KingdomAppointView>(uid, name);
    }
    bool init(const std::string& uid, const std::string& name);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void askForOfficers();
    void getOfficersData(NetResult* result);
    void refreshData();
    /// Asks whether to appoint the lord.
    void appointedFunCallBack(int officeId);
    /// Appoints the lord.
    void appointedFun(int officeId);
    void appointedSuccess(NetResult* result);
    /// Asks whether to dismiss the holder.
    void removeAppointedFunCallBack(int officeId);

    Sheets m_sheets{Sheet::common(310)};
    std::string m_uid, m_name;
    KingdomOffices m_offices;
    Tabs m_tabs;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::ControlButton> m_tab1, m_tab2;
    CCSafeObject<engine::Node> m_infoList;
};
