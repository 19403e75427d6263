#pragma once

#include "game/net/NetResult.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/sheets/Sheets.h"
#include "game/world/model/WorldCityInfo.h"

/// A board with a title, a line below it and a list.
class TipsBoard : public PopupBaseView {
protected:
    bool init(std::string_view title, std::string_view subtitle);
    void setSubtitle(std::string_view text) { m_subtitle->setString(text); }

    CCSafeObject<ListView> m_list;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onCloseBtnClick();

    Sheets m_sheets{Sheet::newUI(2)};
    CCSafeObject<engine::NineSlice> m_panel;
    CCSafeObject<engine::Label> m_title, m_subtitle;
    CCSafeObject<engine::Node> m_infoList;
};

/// Explains a tile and what goes on there: who gathers on a "Resource", or the player's troops that fight at "MonsterIng".
class TipsWithPicView : public TipsBoard {
public:
    static TipsWithPicView* create(std::string_view kind, const WorldCityInfo& tile) {
        return engine::makeInitialised<TipsWithPicView>(kind, tile);
    }
    bool init(std::string_view kind, const WorldCityInfo& tile);

private:
    void askForGatherers();
    void onDetailCallback(NetResult* result);
    void showGathering();
    void showMyMarch(ListRows& rows, double seconds) const;
    void showResourceInfo(ListRows& rows, double seconds) const;

    void askForTroops();
    void onMosterCallback(NetResult* result);
    /// Explains the ruins, with the troops of the player's march once they are known.
    void showRuins(const engine::Dictionary* march);

    int m_tileIndex = 0, m_kingdom = 0;
    CCSafeObject<engine::Dictionary> m_detail;
    double m_detailTime = 0;
};

/// The armies of the waves in which monsters lay siege to an alliance.
class TipsWithSoldierView : public TipsBoard {
public:
    static TipsWithSoldierView* create() { return engine::makeInitialised<TipsWithSoldierView>(); }
    bool init();

private:
    void askForWaves();
    void showWaves(NetResult* result);

    Sheets m_reportSheets{Sheet::common(500)};
};
