#pragma once

#include "game/troops/march/MarchPlan.h"
#include "game/troops/march/SoldierChoiceView.h"

class NetResult;

/// Lets the player choose the soldiers of a march, and sends it.
class BattleView : public SoldierChoiceView {
public:
    static BattleView* create(int ownIndex, int targetIndex, int haveOwner, float timeFactor, int maxSoldiers, int marchType,
                              int waitIndex, const std::string& teamUuid, int rallyTargetType);
    static BattleView* create(MarchPlan plan);
    explicit BattleView(MarchPlan plan);
    bool init();

    /// "attack" or "quick".
    engine::Node* getGuideNode(std::string_view name) const;

    int onCountChosen(const std::string& soldierId, int count) override;
    void onHeadTapped(const std::string& soldierId) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void updateLoadInfo() override;
    void updateMarchTime();

    void onClickQuickBtn();
    void onFormation1Click() { useFormation(2); }
    void onFormation2Click() { useFormation(1); }
    void useFormation(int number);
    void onHelpClick();
    void onAddStamineClick();
    void Btnpaibingzengjia();

    // Sending (BattleViewDispatch.cpp)
    void onClickMarchBtn();
    void notice();
    void askServer(WorldCityType target);
    void checkCanMarch(NetResult* result);
    void march();
    bool mayLeave();
    void handToMap(engine::Dictionary* soldiers);
    void sendMarch(engine::Dictionary* soldiers);
    void send(class CommandBase* command, void (BattleView::*onSuccess)(NetResult*));
    void callSuccess(NetResult* result);
    void callCarbonSuccess(NetResult* result);

    MarchPlan m_plan;
    CCSafeObject<engine::Label> m_timeLabel, m_timeText, zhanli_march;
    CCSafeObject<engine::Node> m_iconContainer, m_helpBtn, m_stamineNode, txt_shouming;
};
