/*
 * Shows the alliance's level with what the next one needs, and a list of its territory by kinds,
 * of which one can be unfolded. `fill` writes the level from the record at once and asks the
 * server for the territory. The reply comes as news to `updateInfo`, which keeps it in
 * `m_overview` and has `refresh` build the rows. A tap on a kind is news too and builds them again
 * from the kept overview, without another request.
 */
#include "game/alliance/territory/AllianceTerritoryView.h"

#include "game/alliance/AllianceRules.h"
#include "game/alliance/commands/GroundCommands.h"
#include "game/alliance/economy/AllianceLevelText.h"
#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/territory/TerritoryActions.h"
#include "game/alliance/territory/TerritoryRows.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/world/Realm.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr int64_t unreachable = 99999999;  // the requirement at the highest level

/// Why the player can't promote his alliance; null when he can.
const char* obstacleToPromotion() {
    // The order of the tests decides which reason is told. The highest level comes first, as an
    // empty price can't be read as a number. With 40 of 50 territory even a member who is no
    // officer hears about the territory, and the points are looked at last.
    auto price = priceOfNextLevel();
    int64_t required = territoryForNextLevel();
    if (price.empty() || required == unreachable) return Text::allianceIsAtTop;
    if (ownAlliance().territoryNum < required) return Text::allianceCannotBePromoted;
    if (!isAllianceOfficer()) return Text::needsLeaderOrOfficer;
    // Points equal to the price are enough: 1000 points at a price of 1000 give null.
    return ownAlliance().alliancepoint < integerOf(price) ? Text::notEnoughAlliancePoints : nullptr;
}

/// Asks whether to promote the alliance. Another officer may do it first: the level after that has another price, which nobody
/// has agreed to.
void askToPromote() {
    // The level is copied when the question is asked, so that the condition below can compare it
    // with the level at a later time.
    int level = ownAlliance().allianceLevel;
    auto question = textFor(Text::askToPromoteAlliance, CC_CMDITOA(integerOf(priceOfNextLevel())), allianceLevelName(level + 1));
    // The question also loses its ground when the points have been spent or the player is no
    // officer any more, as `obstacleToPromotion` is asked again. `show` may give no dialog, hence
    // the test.
    if (auto* dialog = YesNoDialog::show(question, [] { sendAndWait(new AllianceLevelUpCommand); }))
        dialog->holdsWhile([level] { return ownAlliance().allianceLevel == level && !obstacleToPromotion(); });
}

}  // namespace

bool AllianceTerritoryView::init(int tileIndex, bool fromBlankTile) {
    if (!setLayout("AllianceTerritoryView")) return false;
    m_tileIndex = tileIndex;
    m_isFromBlankTile = fromBlankTile;
    state().territoryViewOpened = true;
    // The list is made before anything that may call `refresh`, which puts its rows there.
    m_list = ListView::create(m_infoList);
    fillBy(&AllianceTerritoryView::fill);
    observe(News::territoryCame, &AllianceTerritoryView::updateInfo);
    observe(News::allianceGrew, &AllianceTerritoryView::updateAllianceInfo);
    observe(News::territoryKindTapped, &AllianceTerritoryView::refresh);
    return true;
}

void AllianceTerritoryView::bindLayout(LayoutBinder& layout) {
    MembersOnlyView::bindLayout(layout);
    layout.member("baolei_qizhi", m_baoleiQizhi);
    layout.member("wangguo", m_wangguo);
    layout.member("lingdi_zhi", m_lingdiZhi);
    layout.member("xuqiu_zhi", m_xuqiuZhi);
    layout.members(BY_NAME(m_infoList));
    layout.handler("onshuomingtanhao", this, &AllianceTerritoryView::onshuomingtanhao);
    layout.handler("onTipBtnClick", this, &AllianceTerritoryView::onTipBtnClick);
    layout.handler("onjinjie", this, &AllianceTerritoryView::onjinjieBtnClick);
}

void AllianceTerritoryView::onEnter() { hud().setCopyBtnVisible(true, ViewHelp::Territory); }

void AllianceTerritoryView::fill() {
    // Nothing is filled or asked for when the player is not in an alliance.
    if (!admit(player().isInAlliance())) return;
    updateAllianceInfo();
    sendAndWait(new AllianceTerritoryShowCommand, m_infoList);
}

void AllianceTerritoryView::updateAllianceInfo() {
    int64_t required = territoryForNextLevel();
    m_wangguo->setString(allianceLevelName(ownAlliance().allianceLevel));
    // At the highest level a text stands in place of the number, which is only a mark for having
    // no next level.
    m_xuqiuZhi->setString(required == unreachable ? textFor(Text::allianceAtHighestLevel) : CC_CMDITOA(required));
    m_lingdiZhi->setString(CC_ITOA(ownAlliance().territoryNum));
    // Looks at the territory alone. The button may be green while rank or points are still
    // lacking, which `obstacleToPromotion` finds out at the tap.
    bool mayRise = ownAlliance().territoryNum >= required;
    if (auto* button = find<ControlButton>("promoteBtn"))  // a grey one is heard too, and says why
        CCCommonUtils::setButtonSprite(button, mayRise ? "btn_green3.png" : "Btn_grey.png");
    auto emblem = entryForLevel(rowFor("alliance_level")->text("icon"), ownAlliance().allianceLevel);
    // Without an emblem for this level the picture stays as it was.
    if (!emblem.empty()) showIcon(m_baoleiQizhi, emblem + ".png", 130);
}

void AllianceTerritoryView::updateInfo(Dictionary& reply) {
    m_overview = TerritoryOverview(reply);
    // The chosen kind is kept in the state and not in this view. If that kind is switched off, all
    // kinds are shown folded.
    int kind = state().territorySelectedIndex;
    refresh(TerritoryOverview::isSwitchedOn(kind) ? kind : TerritoryKind::None);
}

// Builds all rows anew, so folding needs no change to single rows. Fortresses and banners are
// listed at all times, the next three only when switched on, and the boss only when the alliance
// has one.
void AllianceTerritoryView::refresh(int unfoldedKind) {
    m_unfoldedKind = unfoldedKind;
    ListRows rows;
    addKind(rows, TerritoryKind::Fortresses);
    addKind(rows, TerritoryKind::Banners);
    for (int kind : {TerritoryKind::Mines, TerritoryKind::Towers, TerritoryKind::Warehouse})
        if (TerritoryOverview::isSwitchedOn(kind)) addKind(rows, kind);
    if (ownAlliance().bossId != 0) addKind(rows, TerritoryKind::Boss);
    m_list->show(std::move(rows));
}

void AllianceTerritoryView::addKind(ListRows& rows, int kind) const {
    bool isUnfolded = kind == m_unfoldedKind;
    // For fortresses it counts whether the view was opened from a blank tile; the other kinds wait
    // for a finished fortress.
    bool isReady = kind == TerritoryKind::Fortresses ? m_isFromBlankTile : m_overview.isFortressFinished;
    rows.add<AllianceTerritoryInfoCell>(kind, isUnfolded, isReady, m_overview.awaitsFirstFortress());

    auto& buildings = m_overview.of(kind);
    // The kind's own row is added before this, so it is there even when the kind is folded or has
    // no buildings.
    if (!isUnfolded || buildings.empty()) return;
    // Banners and the boss take one card each. Other kinds are split into rows of `slotCount`
    // buildings, of which the last may be partly filled: if it were 3, then 7 buildings would give
    // rows starting at 0, 3 and 6.
    if (kind == TerritoryKind::Banners) rows.add<AllianceBannerCard>(buildings, m_tileIndex, isReady);
    else if (kind == TerritoryKind::Boss) rows.add<AllianceBossCard>(isReady);
    else
        for (size_t first = 0; first < buildings.size(); first += AllianceTerritoryCell::slotCount)
            rows.add<AllianceTerritoryCell>(buildings, first, m_tileIndex);
}

void AllianceTerritoryView::onjinjieBtnClick() {
    playSoundEffect("determine");
    // A player who can't promote the alliance gets the reason in place of the question.
    if (auto* obstacle = obstacleToPromotion()) YesNoDialog::showYesDialog(textFor(obstacle));
    else askToPromote();
}

void AllianceTerritoryView::onTipBtnClick() {
    playSoundEffect("currency");
    showTerritoryHelp();
}

void AllianceTerritoryView::onshuomingtanhao() {
    playSoundEffect("currency");
    YesNoDialog::showYesDialog(textFor(Text::alliancePromotionRules));
}
