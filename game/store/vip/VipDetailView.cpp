/*
 * Shows the player's VIP points, remaining time and one page of benefits for each level. init
 * makes the pages empty; setVipProgress, called on entering and on vipChanged, writes the texts,
 * empties the pages and has showPage fill those near the current one. onTimer updates the
 * countdown each second, and changes the button's effects only when VIP starts or ends. Pages
 * count from 0 and levels from 1, so page n shows level n + 1.
 */
#include "game/store/vip/VipDetailView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Rows.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/Percent.h"
#include "game/common/VipUtil.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardListPopups.h"
#include "game/lord/News.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/store/vip/VipBenefits.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/controls/PageDots.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

using VipUtil::rowOf, VipUtil::topLevel;

int pointsFor(int level) { return VipUtil::getVipItemValueByKey(rowOf(level), "point"); }

/// What a player is given when he reaches a level.
std::vector<Reward> giftsOf(int level) {
    std::vector<Reward> gifts;
    // The text gives id, amount and type in that order, while Reward takes the type first: the
    // fields 7, 100, 3 become {3, 7, 100}.
    for (auto& [id, amount, type] : rowsIn<int, int64_t, int>(VipUtil::getRewards(rowOf(level), "reward"), "|;"))
        gifts.push_back({type, id, amount});
    return gifts;
}

/// The chest of a level, which shows its gifts.
class VipGiftCell : public ListRow {
public:
    VipGiftCell() { setLayout("VipGiftCell"); }

    void setData(int level) {
        // Kept for the tap, when the gifts are read again from the level's row.
        m_level = level;
        m_leftText->setString(textFor(Text::vipLevelGift, VipUtil::getVipName(level)));
        showIcon(m_leftPicNode, player().vipLevel >= level ? "item919_on.png" : "item919.png", 68);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_leftPicNode, m_leftText));
        layout.handler("onClickShow", this, &VipGiftCell::onClickShow);
    }

    void onClickShow() {
        playSoundEffect("currency");
        RewardShowInfoView::openForVipLevel(m_level, giftsOf(m_level));
    }

    int m_level = 1;
    CCSafeObject<Node> m_leftPicNode;
    CCSafeObject<Label> m_leftText;
};

// The rows follow the order of these keys, below the chest. addVipBenefit leaves out what the
// level does not bring, so lists differ in length from page to page.
void fillPage(Node* page, int level) {
    ListRows rows;
    rows.add<VipGiftCell>(level);
    for (auto* key : {"health", "defense", "attack", "capacity", "troop", "treaspeed", "aggregation", "march", "warehouse",
                      "resurrection", "speedup", "monster", "body", "resource", "building"})
        addVipBenefit(rows, level, {key, VipUtil::getTypeName(key), VipUtil::getPic(key)});
    auto* list = ListView::create(page);
    list->setTouchEnabled(false);  // all of it fits, and the pages turn
    list->show(std::move(rows));
}

}  // namespace

bool VipDetailView::init() {
    if (!setLayout("VipMain")) return false;
    setTitleName(textFor(Text::vipTitle));
    showPortrait(m_picHeadNode, player().uid, player().pic, player().picVer, 110);
    // Every page must exist before setVipProgress runs, since it goes through all of them by
    // index; their contents wait for showPage.
    for (int level = 1; level <= topLevel; ++level) {
        auto* page = Node::create();
        page->setContentSize(m_listContainer->getViewSize());
        m_listContainer->addPage(page);
    }
    m_listContainer->setPageHandler([this](PageView*, int page) { showPage(page); });

    observe(News::vipChanged, &VipDetailView::setVipProgress);
    everySecond(&VipDetailView::onTimer);
    return true;
}

void VipDetailView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_picHeadNode, m_vipLvText, m_vipLeftTimeText, m_desText, m_sprActive2, m_sprActive1, m_vipAnimNode,
                           m_currentVIPText, m_NextVIPText, m_listContainer, m_pageFlag, m_vipRedSpr));
    layout.member("vipjindu_tiao", m_vipjinduTiao);
    layout.member("vip_jindutxt", m_vipJindutxt);
    layout.handler("Vipbtn002", this, &VipDetailView::onAddPointBtnClick);
    layout.handler("Vipbtn001", this, &VipDetailView::onActivityPointBtnClick);
    layout.handler("onTipBtnClick", this, &VipDetailView::onTipBtnClick);
}

void VipDetailView::setVipProgress() {
    int level = ownVipLevel();
    int64_t points = player().score, reached = pointsFor(level), next = pointsFor(level + 1);
    // Beyond the top there is no level that asks for more points. The test also keeps the span
    // next - reached, by which the bar is measured, above zero.
    bool isAtTop = next <= reached;
    m_vipLvText->setString(VipUtil::getVipName(level));
    m_desText->setString(textFor(Text::vipPointsTomorrow, CC_CMDITOA(player().nextDayScore)));
    m_currentVIPText->setString(fmt::format("{} {} ({})", textFor(Text::vipTitle), level, CC_CMDITOA(reached)));
    m_NextVIPText->setString(isAtTop ? "" : fmt::format("{} {} ({})", textFor(Text::vipTitle), level + 1, CC_CMDITOA(next)));
    m_vipJindutxt->setString(CC_CMDITOA(points) + (isAtTop ? "" : "/" + CC_CMDITOA(next)));
    // Measured within the level, not from zero: with 1500 points between levels at 1000 and 3000,
    // it is 500 of 2000.
    m_vipjinduTiao->setPercent(isAtTop ? 100 : percentOf(points - reached, next - reached));

    // showPage fills only empty pages, so old ones must be emptied for the chests and benefits to
    // be built anew.
    for (int page = 0; page < topLevel; ++page) m_listContainer->getPage(page)->removeAllChildren();
    // The page turns only when the level has changed, which includes the first time, as
    // m_shownLevel starts at -1. Otherwise the player stays on the page he was reading. Level 0
    // has no page and goes to the first.
    if (std::exchange(m_shownLevel, level) != level) m_listContainer->setCurrentPage(std::max(level - 1, 0));
    // Called directly, because the current page has just been emptied even if it did not turn.
    showPage(m_listContainer->getCurrentPage());
    onTimer();
}

/// Pages are filled when they come near.
void VipDetailView::showPage(int page) {
    // The neighbours are filled too, so that a page has its contents before it is swiped into
    // view. Page 0 fills pages 0 and 1; a page with children is left alone.
    for (int near = std::max(page - 1, 0); near <= std::min(page + 1, topLevel - 1); ++near)
        if (auto* node = m_listContainer->getPage(near); node->getChildren().empty()) fillPage(node, near + 1);
    showPageDots(m_pageFlag, topLevel, page);
}

void VipDetailView::onTimer() {
    auto left = player().vipEndTime - gameTime();
    m_vipLeftTimeText->setString(left > 0 ? CC_SECTOA(left) : textFor(Text::vipNotActive));
    m_vipRedSpr->setVisible(GlobalData::checkVipCanOpen());
    // The optional is empty at first and so differs from both true and false, which sets the
    // button on the first call. Later calls change it only when the state does; otherwise the
    // rotation and particles would restart every second.
    if (std::exchange(m_isShownActive, left > 0) != (left > 0)) setBtnState(left > 0);
}

void VipDetailView::setBtnState(bool isActive) {
    CCCommonUtils::setSpriteGray(m_sprActive1, !isActive);
    CCCommonUtils::setSpriteGray(m_sprActive2, !isActive);
    // The old rotation and particles go first in either state, so that they neither pile up nor
    // outlast the VIP time.
    m_sprActive2->stopAllActions();
    m_vipAnimNode->removeAllChildren();
    if (!isActive) return;
    m_sprActive2->runAction(actions::repeatForever(actions::rotateBy(10, 360)));
    // The effect is made of four particle systems, VIPUI_1 to VIPUI_4, laid over each other.
    for (int i = 1; i <= 4; ++i) m_vipAnimNode->addChild(ParticleController::createParticle(fmt::format("VIPUI_{}", i)));
}

void VipDetailView::onActivityPointBtnClick() {
    playSoundEffect("currency");
    offerVipTime();
}

// Buys nothing itself; it opens the advice view on its topic of VIP points.
void VipDetailView::onAddPointBtnClick() {
    playSoundEffect("currency");
    openPopup(PromoteInfoView::create(PromoteInfoView::VipPoints));
}

void VipDetailView::onTipBtnClick() {
    openPopup(
        TipsVipView::create(textFor(Text::vipRulesTitle), textFor(Text::vipPointsRule) + "\n\n" + textFor(Text::vipActiveRule)));
}
