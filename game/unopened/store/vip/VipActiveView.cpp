/*
 * Shows the benefits of the VIP level above the player's own and leads on to the offer of VIP
 * time. The list is created in init and filled by showBenefits, which builds all rows before
 * handing them over.
 */
#include "game/unopened/store/vip/VipActiveView.h"

#include "game/base/LocalController.h"
#include "game/common/VipUtil.h"
#include "game/store/vip/VipBenefits.h"
#include "game/texts/items/Vip.h"
#include "game/ui/lists/ListView.h"

using namespace engine;

bool VipActiveView::init() {
    if (!setLayout("VipActiveView")) return false;
    closeOnTapOutside(m_nodeTouch);
    // The list has to exist before showBenefits runs, since that writes into it.
    m_list = ListView::create(m_nodeList);
    fillBy(&VipActiveView::showBenefits);
    return true;
}

void VipActiveView::showBenefits() {
    // A player at level 3 sees level 4; one at the top level sees his own, as there is none above
    // it.
    int promised = std::min(ownVipLevel() + 1, VipUtil::topLevel);
    m_titleLabel1->setString(VipUtil::getVipName(promised));
    // Each entry joins the key of a benefit with its text and picture. The rows appear in this
    // order.
    const VipBenefit benefits[] = {
        {"hurt", Text::vipDamageDealt, "skill2_650205.png"},          {"attack", Text::vipTroopAttack, "skill2_606201.png"},
        {"defense", Text::vipTroopDefence, "skill2_606202.png"},      {"health", Text::vipTroopHealth, "skill2_652205.png"},
        {"troop", Text::vipSoldiersInTraining, "skill2_603103.png"},  {"march", Text::vipMarchSpeed, "skill2_650000.png"},
        {"monster", Text::vipMonsterMarchSpeed, "skill2_650400.png"}, {"body", Text::vipStaminaRecovery, "skill2_650405.png"},
        {"speedup", Text::vipFreeSpeedUp, "skill2_650403.png"},       {"wood", Text::vipWoodOutput, "item603.png"}};
    ListRows rows;
    for (auto& benefit : benefits) addVipBenefit(rows, promised, benefit);
    m_list->show(std::move(rows));
}

void VipActiveView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_nodeTouch, m_titleLabel1, m_nodeList));
    layout.handler("onActiveBtnClick", this, &VipActiveView::onActiveBtnClick);
    layout.handler("onCloseBtnClick", this, &VipActiveView::closeSelf);
}

void VipActiveView::onActiveBtnClick() {
    // This popup closes first, so that it does not remain open behind the offer.
    closeSelf();
    offerVipTime();
}
