/*
 * Gives several small buildings their behaviour, each independent of the others. Some only answer
 * a tap with a view or a warning. The notice board and the friends' mine also refresh themselves
 * by a timer each second, and the merchant's stall settles how it looks when it is built, from the
 * castle's level and the merchant's state.
 */
#include "game/legacy/specials/SmallRoles.h"

#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/events/ActivityController.h"
#include "game/events/SocialController.h"
#include "game/items/ToolController.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/State.h"
#include "game/settings/accounts/OutsideAccount.h"
#include "game/texts/items/GoldStore.h"
#include "game/texts/legacy/OldStreets.h"
#include "game/ui/hints/AllianceIntroTip.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/unopened/store/offers/MerchantView.h"
#include "game/unopened/troops/overview/NewTroopsView.h"

using namespace engine;

namespace {

// Level 6 is the first that counts. At level 5 the stall stands there unchanged, but a tap on it
// only brings a warning.
bool merchantsCome() { return city().getMainCityLv() > 5; }

Merchant merchantState() { return tools().getMerchante_state(); }

}  // namespace

void ClosedSite::onClickThis() { CCCommonUtils::flyWarning(textFor(Text::comingSoon)); }

void MilitaryFlag::onPlaced() {
    m_building.addParticles("ArmyFlag", 1, 1, {0, 20});
    m_building.addParticles("ArmyFlag", 2, 3, {0, 250});
}

void MilitaryFlag::onClickThis() { openFullView(NewTroopsView::create()); }

NoticeBoard::NoticeBoard(SpeBuild& building) : SpeBuildRole(building) {
    CCBLoadFile("SpeBuildTitle", building.nameNode());
    CCBLoadFile("SpeBuildNews", building.bubbleNode(), this);
    if (localization().getLanguageFileName() == "ar") m_text->setPosition(-62, 80);
    showNews();
    m_timer.restart();
    everySecond(&NoticeBoard::onShowTextAni);
}

void NoticeBoard::onClickThis() { events().openActivityView(); }

void NoticeBoard::onShowTextAni() {
    // The text is fetched anew whenever the timer reports a turn. If there is no news by then,
    // `showNews` hides the bubble.
    if (m_timer.tick(m_building.bubbleNode())) showNews();
}

void NoticeBoard::showNews() {
    auto news = events().getActivityInfo();
    m_text->setString(news);
    m_building.bubbleNode()->setVisible(!news.empty());
}

FriendsMine::FriendsMine(SpeBuild& building) : SpeBuildRole(building) {
    CCBLoadFile("SpeBuildMine", building.stateNode(), this);
    // For everyone else no timer is started, so the lock and the gold stay as the layout has them.
    if (player().gmFlag != PlayerGrade::Tester) return;
    playShakeState(m_gold, 5);
    everySecond(&FriendsMine::checkMine);
}

void FriendsMine::onClickThis() { logInfo("click gold mine"); }

void FriendsMine::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_lock, m_gold)); }

void FriendsMine::checkMine() {
    bool hasFriends = OutsideAccount::facebook.isBound();
    m_lock->setVisible(!hasFriends);
    // The lock and the gold never show together, but both are hidden when an account is bound and
    // the mine is resting or its `miner` differs from `xml_miner`.
    m_gold->setVisible(hasFriends && treasureMine().miner == treasureMine().xml_miner && !treasureMine().isResting());
}

MerchantStall::MerchantStall(SpeBuild& building) : SpeBuildRole(building) {
    if (!merchantsCome()) return;
    if (merchantState() == Merchant::Gone) building.setVisible(false);
    if (merchantState() == Merchant::Arriving) arrive();
}

void MerchantStall::onClickThis() {
    if (!merchantsCome()) return CCCommonUtils::flyWarning(textFor(Text::merchantNeedsCastleLevel));
    // A stall built while the merchant was gone is hidden and ignores taps. One that is still
    // visible although he has gone since then answers with a warning.
    if (!m_building.isVisible()) return;
    if (merchantState() == Merchant::Gone) return CCCommonUtils::flyWarning(textFor(Text::merchantIsTravelling));
    openFullView(MerchantView::create());
    tellGuideOfTap();
}

void MerchantStall::arrive() {
    // Changing the state at once makes the greeting a single one: a stall built later finds him
    // `Present` and does not call out again.
    tools().setMerchante_state(Merchant::Present);
    m_building.play("1");
    addTreasureGlow(m_building.stateNode(), {0, 10});
    auto* tip = AllianceIntroTip::createAutoAdjust(AllianceIntroTip::Side::Above, textFor(Text::merchantOnlyToday), 300);
    m_building.bubbleNode()->addChild(tip);
    tip->setAnimationAndPlay(3, 5);
    tip->setPositionY(50);
}
