#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/base/DueNews.h"
#include "game/net/NetResult.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Lists the marches that come, those of allies first, and tells how a siege of monsters stands.
class WatchtowerView : public PopupBaseView {
public:
    static WatchtowerView* create(int buildingKey) { return engine::makeInitialised<WatchtowerView>(buildingKey); }
    bool init(int buildingKey);

private:
    void bindLayout(engine::LayoutBinder& layout) override;

    void fill();
    void updateInfo();
    void refreshIgnoreList();
    void onClickIgnoreBtn();
    /// Ignores these marches.
    void secondConfirm(const std::vector<std::string>& marches);

    void askForSiege();
    /// Reads how the siege stands.
    void getInfoCallBack(NetResult* result);
    void followSiege();
    void showMonsterInfo(bool isShown);
    void updateTime();
    void onClickHelpBtn();

    Sheets m_sheets{Sheet::common(4), Sheet::common(8), Sheet::common(206)};
    int m_buildingKey = 0;
    DueNews m_nextWave;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_infoList, m_monster, m_bottomNode;
    /// `m_txt2` tells the siege's wave, `m_txt3` when the next one comes.
    CCSafeObject<engine::Label> m_msgLabel, m_txt2, m_txt3;
    CCSafeObject<engine::ControlButton> m_ignoreBtn;
};
