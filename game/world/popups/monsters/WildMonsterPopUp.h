#pragma once

#include "game/world/popups/monsters/MonsterPopUp.h"

class NetResult;

/// Tells of a monster, and lets the player attack it, rally against it, or look for one that he is a match for.
class WildMonsterPopUp : public MonsterPopUp {
public:
    static WildMonsterPopUp* create(const WorldCityInfo& tile) { return engine::makeInitialised<WildMonsterPopUp>(tile); }
    bool init(const WorldCityInfo& tile);

    engine::Node* getGuideNode(std::string_view) const { return m_btn; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void requestDetail();
    void onDetailCallback(NetResult* result);
    void showActions();
    std::string lockText() const;

    void onAttackButton();
    void onJijieButton();
    bool tellIfUnableToPay(bool withDailyAttack) const;
    void onClickButton();  // calls a rally
    void openAllianceMassView();
    void onSearch();
    void monsterInfo();

    double m_registerTime = 0;            // seconds
    CCSafeObject<engine::Node> m_troops;  // while they are shown in place of the description
    // In these names "jijie" is the rally, "tili" and "guaitxt" are the stamina, and "guaiwu" is the monster.
    CCSafeObject<engine::Node> m_mainNode, m_popBack, node_tili001, Searchmart;
    CCSafeObject<engine::ControlButton> JijieButton;
    CCSafeObject<engine::Label> guaitxt_002, guaiwu_lvtxt, m_attackNumText;
};
