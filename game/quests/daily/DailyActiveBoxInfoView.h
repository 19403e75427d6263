#pragma once

#include "game/base/CCSafeObject.h"
#include "game/items/rewards/RewardListPopups.h"
#include "game/ui/lists/ListView.h"

/// Shows and opens a chest of the day, or that of a quest.
class DailyActiveBoxInfoView : public RewardListPopup {
public:
    /// The day's chest for so many points.
    static DailyActiveBoxInfoView* create(int points) { return engine::makeInitialised<DailyActiveBoxInfoView>(points, 0); }
    static DailyActiveBoxInfoView* createForQuest(int questId) {
        return engine::makeInitialised<DailyActiveBoxInfoView>(0, questId);
    }
    bool init(int points, int questId);

    engine::Node* getGuideNode(std::string_view) const { return m_okBtn; }

private:
    struct Chest {
        bool isReady = false, isOpened = false;
        const engine::Array* rewards = nullptr;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    bool isDaily() const { return m_points > 0; }
    Chest chest() const;
    std::string whatOpensIt() const;
    void reloadData();
    void onOkClick() override;
    void doCloseAction();

    int m_points = 0, m_questId = 0;  // one of them is 0
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_congratureNode, m_particleNode1, m_particleNode2;
    CCSafeObject<engine::Label> m_titleTTF;
};
