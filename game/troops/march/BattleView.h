#pragma once

#include "game/troops/march/SoldierChoiceView.h"
#include "game/world/marches/MarchOrder.h"

class NetResult;

/// Lets the player choose the soldiers of a march, and sends it. The point of the order may also be a stage of the campaign.
class BattleView : public SoldierChoiceView {
public:
    static BattleView* create(const MarchOrder& order);
    explicit BattleView(const MarchOrder& order);
    bool init();

    /// Finds a button for the tutorial: "attack" or "quick".
    engine::Node* getGuideNode(std::string_view name) const;

    int onCountChosen(const std::string& soldierId, int count) override;
    void onHeadTapped(const std::string& soldierId) override;

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void updateLoadInfo() override;
    void updateMarchTime();
    void offerFight();

    static bool hasChosen();
    /// Chooses soldiers at once, or nobody.
    void onClickQuickBtn();
    // The buttons' names say the contrary of what stands on them.
    void onFormation1Click() { useFormation(2); }
    void onFormation2Click() { useFormation(1); }
    void useFormation(int number);
    void onHelpClick();
    void onAddStamineClick();
    /// Tells how to send more soldiers.
    void Btnpaibingzengjia();

    // Sending (BattleViewDispatch.cpp)
    void onClickMarchBtn();
    bool closeIfGone();
    /// Turns the question about the wall's guards off, or on again.
    void notice();
    /// Has the server look first at a target that may have changed hands: a march on it may end the player's protection.
    void marchIfAllowed();
    void askServer(WorldCityType target);
    void checkCanMarch(NetResult* result);
    void march();
    bool tellIfNoneOrTooMany();
    void callSuccess(NetResult* result);
    /// Shows the campaign's battle.
    void callCarbonSuccess(NetResult* result);

    const MarchOrder m_order;
    /// `zhanli_march` tells the power of the chosen.
    CCSafeObject<engine::Label> m_timeLabel, m_timeText, zhanli_march;
    /// `txt_shouming` says that the soldiers will guard a village.
    CCSafeObject<engine::Node> m_iconContainer, m_helpBtn, m_stamineNode, txt_shouming;
};
