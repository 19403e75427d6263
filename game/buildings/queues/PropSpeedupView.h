#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/common/prices/Prices.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/ViewOpening.h"

#include <limits>
#include <optional>

class ToolInfo;

/// Hastens a queue with items, or ends its work for gold.
class PropSpeedupView : public PopupBaseView {
public:
    /// Null when there is no such queue.
    static PropSpeedupView* show(int propType, int buildingKey, int qid);
    bool init(int propType, int buildingKey, int qid);

    static bool sortByOrder(int itemA, int itemB);

    // Nothing in the game calls these.
    int getPropType() const { return m_propType; }
    int getBuildingID() const { return m_buildingKey; }
    int getQID() const { return m_qid; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    const char* titleKey() const;
    int secondsLeft() const;
    /// The last seconds of building and research cost nothing.
    bool hasFreeTime() const { return m_workPrice == WorkPrice::FreeAtLast; }
    int secondsToCover() const;
    bool isFree() const { return hasFreeTime() && secondsToCover() <= 0; }
    int price() const { return goldToFinish(secondsLeft(), m_workPrice); }
    ToolInfo* chosenItem() const;

    void findItems();
    std::optional<int> bestItem() const;
    /// Chooses an item: as many of it as there are and can be of use, unless a number is given.
    void choose(std::optional<int> index, int64_t count = std::numeric_limits<int64_t>::max());
    void showSavedTime();
    void onSecond();
    void showProgress();
    void showWaysToPay();

    void onTimeUpdate();
    void onQueueRemoved(int qid);
    void onUseClick();
    void spendItems(int itemId, int64_t wanted);
    bool send(ToolInfo* item, int count, int gold);
    void onOkClick();
    void finishNow();

    int m_propType = 0, m_buildingKey = 0, m_qid = 0;
    std::string m_job;  // the queue's work, which may end while the player is asked
    WorkPrice m_workPrice{};
    double m_end = 0;  // of that work, when items were last recommended for it
    std::vector<int> m_itemIds;
    std::optional<int> m_chosen;  // its place in the list
    CCSafeObject<ListView> m_list;
    CCSafeObject<CountSlider> m_count;
    CCSafeObject<engine::Node> m_sprBG, m_nodeProp1, m_emptyNote, m_countNode, m_sliderContainer, m_goldBtn, m_freeBtn;
    CCSafeObject<engine::Label> m_lblTitle, m_progressTxt, m_needGoldText, m_lblTimeTip;
    CCSafeObject<engine::ProgressBar> m_progressTime;
};
