#pragma once

#include "engine/widgets/ProgressBar.h"
#include "game/base/CCSafeObject.h"
#include "game/lord/cards/Honours.h"
#include "game/lord/profile/EquipmentSlots.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/ui/popups/PopupBaseView.h"

/// The profile of a lord. The player's own leads to all that concerns him; another's shows what he wears, and offers to write to
/// him or invite him.
class GeneralsPopupView : public PopupBaseView {
public:
    static GeneralsPopupView* create() { return engine::makeInitialised<GeneralsPopupView>(nullptr); }
    /// Opens the profile of any player, once the server has told of him.
    static void createInfoByUid(const std::string& uid);
    /// `other` is what the server tells of another player; null for the player himself.
    bool init(const engine::Dictionary* other);

    /// Leads back to the view before.
    void fadeOut();
    engine::Node* getGuideNode(std::string_view name) const;

    void goBack() override { fadeOut(); }
    HudTitle hudTitle() const override { return HudTitle::Building; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch*) override { m_staminaTip->setVisible(false); }
    void onTouchCancelled(engine::Touch*) override { m_staminaTip->setVisible(false); }

    PlayerInfo& shown() const;
    void readOther(const engine::Dictionary* reply);
    void askForOther();
    void initOwn();
    void initOther();
    void showWaysToOther();
    void showLord();
    void updatePlayerName();
    void refreshView();
    void showProgress();
    /// Shows how many achievements have a reward to claim.
    void onSetBagTipNode();
    void fadeOutAndThen(std::function<void()> next);

    void onSkillClick();
    void onAddExpClick();
    void onjoinClick();  // leads to the game's QQ group
    void onDetailsClick();
    void onMessageClick();
    void onAllianceClick();
    /// Asks whether to invite the lord.
    void onInviteClick();
    void inviteCallBack();

    CCSafeObject<PlayerInfo> m_other;            // null in the player's own profile
    CCSafeObject<AllianceInfo> m_otherAlliance;  // for its page, which may outlive this view and `m_other`
    Honours m_honours;                           // of another player
    Sheets m_sheets{Sheet::common(100), Sheet::common(105), Sheet::common(305), Sheet::common(307)};
    CCSafeObject<EquipmentSlots> m_slots;
    CCSafeObject<engine::Node> m_staminaTip;
    /// `m_clickNode2` leads to the portraits, 3 to the settings, 5 to the rankings, 6 to the achievements, whose badge is
    /// `m_bagTipNode`, 7 to the skills, and `m_clickNodeSkill` to the gifts for levels.
    CCSafeObject<engine::Node> m_lingzhuRole, m_slotsNode, m_bustPic, m_nameTexiao, m_nameTouch, m_selfInfoNode, m_clickNode7,
        m_skillNumNode, m_clickNodeSkill, m_clickNode6, m_bagTipNode, m_clickNode5, m_clickNode2, m_clickNode3, m_tipPlace,
        m_otherNode, m_medalNode;
    CCSafeObject<engine::NineSlice> m_nameSprite, m_touchNode;
    CCSafeObject<engine::Label> m_nameTxt, m_lingzhuLv, m_expTxt, m_stamineText, m_pointText, m_bagTipNum, m_noMedalLable;
    /// `m_btnAlliance` leads to another lord's alliance; `m_allianceBtn` invites one who has none.
    CCSafeObject<engine::ControlButton> m_joinNode, m_btnAlliance, m_allianceBtn;
    CCSafeObject<engine::ProgressBar> m_expBar, m_staminePro;
    CCSafeObject<engine::Sprite> m_lvJiangliHongdian;
};
