#pragma once

#include "game/base/CCSafeObject.h"
#include "game/items/rewards/RewardListPopups.h"
#include "game/ui/lists/ListView.h"

/// Shows and opens a chest: the daily one for so many points, or for "0" that of a quest.
class DailyActiveBoxInfoView : public RewardListPopup {
public:
    static DailyActiveBoxInfoView* create(const std::string& points, int questId) {
        return engine::makeInitialised<DailyActiveBoxInfoView>(points, questId);
    }
    bool init(const std::string& points, int questId);

    engine::Node* getGuideNode(std::string_view) const { return m_okBtn; }

private:
    struct Chest {
        int state = 0;  // see `DailyActiveBoxInfo::State`
        const engine::Array* rewards = nullptr;
    };

    void bindLayout(engine::LayoutBinder& layout) override;
    bool isDaily() const { return m_points > 0; }
    Chest chest() const;
    void reloadData();
    void onOkClick() override;
    void doCloseAction();

    int m_points = 0, m_questId = 0;
    CCSafeObject<ListView> m_list;
    CCSafeObject<engine::Node> m_congratureNode, m_particleNode1, m_particleNode2;
    CCSafeObject<engine::Label> m_titleTTF;
};
