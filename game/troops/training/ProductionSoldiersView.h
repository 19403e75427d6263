#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/common/prices/Needs.h"
#include "game/troops/soldiers/SoldierTypes.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/lists/ArcScrollView.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/ArcPopupBaseView.h"

#include <array>
#include <optional>

class NetResult;
class QueueInfo;

/// Trains soldiers in the barracks, chosen from a grid by their line, and builds forts in their workshop, chosen from an arc.
/// What it costs, the orders and the running queue are in ProductionSoldiersViewOrders.cpp.
class ProductionSoldiersView : public ArcPopupBaseView {
public:
    /// Nothing asks for `Strengthening`, which turns soldiers into better ones.
    enum class Mode { Training, Strengthening };
    /// How an order is paid for. Nothing asks for `GoldAlone`, which trains as many as an order can have.
    enum class Payment { Resources, ToppedUpWithGold, GoldAlone };

    /// A key of -1 stands for barracks as the data table describes them.
    static ProductionSoldiersView* create(int buildingKey, Mode mode = Mode::Training) {
        return engine::makeInitialised<ProductionSoldiersView>(buildingKey, mode);
    }
    bool init(int buildingKey, Mode mode);
    ~ProductionSoldiersView() override;

    /// The largest order.
    static constexpr int getTrainMax() { return 100; }
    static int getMaxFort();
    /// The seconds that an order of the chosen type takes.
    int getTrainTime(int count) const;
    /// The chosen type; null for none.
    ArmyInfo* getCurArmy() const { return findUnits(m_typeId, m_isFort); }
    engine::Node* getGuideNode(std::string_view key) const;

    /// Chooses a type to train.
    void setChoseIdx(const std::string& typeId);
    /// Chooses a type to strengthen.
    void setChoseUpIdx(const std::string& typeId);

    void train(Payment payment);
    /// Trains, with gold for what is missing.
    void continueTrain() { train(Payment::ToppedUpWithGold); }

    // Nothing in the game calls these.
    /// Orders the chosen count without asking for gold to pay what soldiers lack.
    void instantCallBack();
    /// Offers to log in anew while an order waits for its answer.
    void startRefreshGame();
    void refreshTest() { m_offersRefresh = false; }
    void onHelpClick();

private:
    static constexpr int lines = 5;

    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void onExit() override;

    void readBuilding();
    void onBuildingsChanged();
    void addArc();
    void addGrid();
    void enterLine();
    std::string bestTypeOfLine() const;
    void showChoice();
    void showLine();
    void showFort();
    void onTabClick(int line);
    void onTypeClick(int index);
    void onArcClick();
    void onInfoBtnClick();
    void onFortHelpClick();

    int count() const { return int(m_count->getCount()); }
    void refreshTrainNumText();
    void showNeeds(const ArmyInfo& type);
    void onTrainBtnClick();
    Shortage missing() const;
    void offerMissing();
    void onImmediateBtnClick();
    void order(int count, bool buysMissing);
    void onOrderAnswered(NetResult* result);

    int queueType() const;
    /// Null when none is at work.
    const QueueInfo* runningQueue() const;
    bool checkEmptyQuene() const { return !runningQueue(); }
    void showQueue();
    void countDown();
    void goToQueue();
    /// Ends the training for gold.
    void onClearCDClick();

    SoldierSheets m_sheets;
    int m_buildingKey = -1;
    Mode m_mode = Mode::Training;
    bool m_isFort = false;
    int m_level = 0;                     // of the barracks, which open forts too
    std::vector<std::string> m_typeIds;  // what the building offers, the highest first
    int m_line = 0;
    std::vector<std::string> m_lineIds;
    std::string m_typeId;
    bool m_isBusy = false;         // an order is on its way, or nobody knows what has become of it
    bool m_offersRefresh = false;  // `startRefreshGame` has asked
    std::optional<int> m_shownQueue;

    CCSafeObject<ListView> m_grid, m_needs;
    CCSafeObject<ArcScrollView> m_arc;
    CCSafeObject<CountSlider> m_count;
    std::array<CCSafeObject<engine::Node>, lines> m_tabs, m_tabMarks;
    CCSafeObject<engine::Node> m_campNode, m_gridNode, m_emptyNote, m_stoneIcon, m_fortNode, m_arcNode, m_soldierIconNode,
        m_particleNode;
    CCSafeObject<engine::Node> m_bottomNode, m_makeResNode, m_resNode, m_sliderNode, m_orderTimeRow, m_cdBarNode, m_newIcon,
        m_infoBtn;
    CCSafeObject<engine::Label> m_trainLevelDesc, m_fortLimitTxt, m_typeName, m_numTxt, m_numValueTxt, m_tipsLab, m_lockTxt;
    CCSafeObject<engine::Label> m_orderTime, m_nameText, m_timeText, m_cdGoldTxt;
    CCSafeObject<engine::ProgressBar> m_progrossBar;
    CCSafeObject<engine::ControlButton> m_trainBtn;
};
