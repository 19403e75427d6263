#pragma once

#include "game/base/DueNews.h"
#include "game/ui/sheets/Sheets.h"
#include "game/world/model/WorldActivities.h"
#include "game/world/model/WorldCityInfo.h"
#include "game/world/throne/WarBoard.h"

class CommandBase;
class NetResult;

/// The throne, a palace or a trebuchet: who holds it, the battles that were fought there, and who has ruled.
class WarBuildInfoPopUpView : public WarBoard {
public:
    static WarBuildInfoPopUpView* create(const WorldCityInfo& tile) {
        return engine::makeInitialised<WarBuildInfoPopUpView>(tile);
    }
    bool init(const WorldCityInfo& tile);

private:
    enum class Tab { Holder, History, Rulers };

    void bindLayout(engine::LayoutBinder& layout) override;
    void onHistoryClick() override { toggle(Tab::History); }
    void onKingRecordClick() override { toggle(Tab::Rulers); }
    bool isPalace() const { return m_type == WorldCityType::ZodiacBuilding; }
    void fill();

    // The holder
    void getData();
    void dataBack(NetResult* result);
    const char* holderTitle(bool isHeld) const;
    void showHolder(const engine::Dictionary& holder);
    void showGarrison(const engine::Dictionary& holder);
    void countDown();

    // The lists
    void toggle(Tab tab);
    void showTab();
    /// Asks for the first page of a list that is still empty.
    void requestFirstPage();
    void requestPage();
    void requestBattles(int first, int count);
    int throneIndex() const;
    void requestRulers();
    void request(CommandBase* command, Tab tab, std::function<void(const engine::Dictionary& page)> take);
    void historyDataBack(const engine::Dictionary& page, int firstBattle);
    void kingRecordCallBack(const engine::Dictionary& page);

    Sheets m_sheets{Sheet::common(4)};
    int m_index = 0;
    WorldCityType m_type = WorldCityType::Throne;
    std::string m_name;
    Tab m_tab = Tab::Holder;

    WorldActivityState m_state = WorldActivityState::None;
    double m_target = 0;  // the moment that is counted down to; 0 for none
    DueNews m_nextWar;

    std::vector<std::string> m_bulletin;  // the battles as the server writes them, the newest first
    std::vector<FightInfo> m_history;     // those that are for the player's eyes
    std::vector<Ruler> m_rulers;
    int m_nextPage = 1, m_totalPages = 1;  // of the rulers
    std::set<Tab> m_awaited;               // those for which a page is under way

    CCSafeObject<engine::Node> m_iconContainer, m_picNode, m_allianceNode, m_thrCell;  // crown, portrait, flag and garrison
    CCSafeObject<engine::Label> m_occupyName, m_allianceName, m_soldierText;
};
