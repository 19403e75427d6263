/*
 * Puts the report of a battle together as rows of a list, from the banner down to the buttons. The
 * base view is given the mail in init, and the overrides for head, contents and main action read
 * it through BattleReport, a light wrapper made anew by report() whenever one is needed. The
 * contents depend on the kind of battle: reports about monsters and those from which nobody came
 * back end early, and the others go on to loot, both sides and buttons. Sections are built as
 * blocks first and then handed to the list by addBlocks.
 */
#include "game/mail/reports/BattleReportMailPopUpView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/battle/BattleManager.h"
#include "game/events/ActivityController.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/reports/BattleReportCells.h"
#include "game/mail/reports/MailBattleDetailView.h"
#include "game/mail/reports/ReportCells.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/mail/reports/ReportLines.h"
#include "game/mail/reports/ReportSharing.h"
#include "game/mail/reports/ReportWording.h"
#include "game/mail/reports/scouting/DetectBgCell.h"
#include "game/mail/reports/SharedReports.h"
#include "game/models/city/ResourceInfo.h"
#include "game/quests/advice/PromoteInfoView.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/mail/BattleReports.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

/// What can be done at the foot of the report.
class BattleButtonsRow : public ListRow {
public:
    BattleButtonsRow() { setLayout("BattleReportButtons"); }
    // The advice button appears only after a defeat, not after a draw, and the result is not even
    // asked for when isBattleContent is set. The other two buttons then move from 190 and 410 to
    // 100 and 300 to make room. The mail is kept because the click handlers need it later.
    void setData(MailInfo* mail) {
        m_mail = mail;
        bool isDefeat = !mail->isBattleContent && BattleReport(mail).getReportResult() == BattleReport::Lost;
        m_strongerBtn->setVisible(isDefeat);
        m_detailBtn->setPositionX(isDefeat ? 100 : 190);
        m_replayBtn->setPositionX(isDefeat ? 300 : 410);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_detailBtn, m_replayBtn, m_strongerBtn));
        layout.handler("onBattleDetailClick", this, &BattleButtonsRow::onBattleDetailClick);
        layout.handler("onBattleLayerClick", this, &BattleButtonsRow::onBattleLayerClick);
        layout.handler("onBattleUpClick", this, &BattleButtonsRow::onBattleUpClick);
    }

    void onBattleDetailClick() { openPopup(MailBattleDetailView::create(m_mail)); }
    void onBattleLayerClick() { SharedReports::viewBattleReportToBattleScene(m_mail->uid); }
    void onBattleUpClick() { openPopup(PromoteInfoView::create(PromoteInfoView::Battles)); }

    CCSafeObject<MailInfo> m_mail;
    CCSafeObject<ControlButton> m_detailBtn, m_replayBtn, m_strongerBtn;
};

// Shows a single message in a section of its own, with the head hidden because it has no title.
void addHint(ListRows& rows, const std::string& text) {
    auto* section = DetectBgCell::create({});
    section->hideHead();
    section->addMessage(text);
    addBlocks(rows, section);
}

// Gives null instead of a cell without rows, so the caller has to pass on a pointer that may be
// null.
Node* effectsOf(const BattleSide& side) {
    auto effects = side.generateWarEff();
    return effects.empty() ? nullptr : PlayerEffectCell::create(effects);
}

}  // namespace

bool BattleReportMailPopUpView::init(MailInfo* mail) {
    setDeleteSound("cancel");
    return initWithMail(mail, textFor(Text::mailTitle));
}

void BattleReportMailPopUpView::addHead(ListRows& rows) {
    // Everything below depends on the content of the mail, so no banner is added before that has
    // been read.
    if (!mail().isReadContent) return;
    auto battle = report();
    setTitleName(battle.title());
    auto [picture, caption] = BattleBanner::of(battle);
    MailBanner::Data banner{picture, caption, battle.whoFoughtWhom(), mail().createTime};
    // Only a win changes the colour; a draw and a defeat both keep the banner's default.
    if (battle.getReportResult() == BattleReport::Won) banner.titleColor = goodInkColor;
    // A siege summary takes the battle's title, and the caption moves down to replace the line
    // about who fought whom. It gets no place, and neither does a mail with isBattleContent set.
    if (battle.isSiegeSummary()) {
        banner.title = battle.title();
        banner.description = caption;
    } else if (!mail().isBattleContent) {
        auto tile = ReportedPlace::of(mail(), mail().warPoint);
        banner.place = tile.in(Text::reportCoordinates);
        // The tile is captured by value, as the banner calls this after addHead has returned.
        banner.onPosClick = [tile] { tile.goThere(); };
    }
    rows.add<MailBanner>(banner);
}

void BattleReportMailPopUpView::addContents(ListRows& rows) {
    auto battle = report();
    // A count of 0 skips the hint.
    if (int64_t dead = battle.ownDead()) addHint(rows, textFor(Text::woundedFoundNoBed, CC_CMDITOA(dead)));
    if (mail().ckfWarInfo) handleLianShengInfo(rows);
    // The order of these exits matters. A battle of type 6 gets the monster section and both
    // sides, then stops. A summary of another type gets the section alone, and has to leave before
    // isUntold, which could otherwise add its hint.
    if (battle.isOfMonsters()) handleMonsterBattleInfo(rows);
    if (mail().battleType == BattleReport::AgainstMonsters) return addMonsterAndUserInfo(rows);
    if (battle.isSiegeSummary()) return;
    if (battle.isUntold()) return addHint(rows, textFor(Text::reportNobodyCameBack));

    // The hint about protected resources takes the place of the loot for battles of every type.
    // Without protection, only battles for territory leave the loot out.
    if (mail().isResourceShieldState) addHint(rows, textFor(Text::resourcesWereProtected));
    else if (mail().battleType != BattleReport::ForTerritory) addRewards(rows);
    addUserInfo(rows);
    rows.add<BattleButtonsRow>(&mail());
}

// An empty action is returned for mails that cannot be shared and for reports about monsters. The
// lambda holds a bare pointer to this view, so it must not be called once the view is gone.
MailReadingView::MainAction BattleReportMailPopUpView::mainAction() {
    if (!canBeShared(mail()) || report().isOfMonsters()) return {};
    return {textFor(Text::share), [this] { onShareClick(); }};
}

// Dereferences ckfWarInfo at once, so callers have to check it first, as addContents does.
void BattleReportMailPopUpView::handleLianShengInfo(ListRows& rows) {
    auto& streak = *mail().ckfWarInfo;
    auto* section = DetectBgCell::create(textFor(Text::winningStreak));
    if (events().checkShengDianOpen()) section->addMessage(textFor(Text::streakThronePoints, streak.text("shengdian")));
    section->addMessage(textFor(Text::streakBattlePoints, streak.text("score")));
    if (auto text = report().streakText(); !text.empty()) section->addMessage(text);
    addBlocks(rows, section);
}

void BattleReportMailPopUpView::handleMonsterBattleInfo(ListRows& rows) {
    auto* section = DetectBgCell::create(textFor(Text::siegeReportTitle));
    // The number of waves belongs to the summary only, while the points are shown for single
    // fights as well.
    if (report().isSiegeSummary()) {
        section->addMessage(textFor(Text::siegeMonstersWithdrew));
        section->add<MailFigureRow>(textFor(Text::siegeReportWavesBeaten), CC_ITOA(mail().killRound));
    }
    section->add<MailFigureRow>(textFor(Text::siegeReportPoints), CC_CMDITOA(mail().userScore));
    addBlocks(rows, section);
}

/// Lists the resources that were at stake: who is beaten has lost them, all others have won them.
void BattleReportMailPopUpView::addRewards(ListRows& rows) {
    // Without rewards there is no section at all, not even its heading.
    if (!mail().reward || mail().reward->empty()) return;
    bool isLoss = report().getReportResult() == BattleReport::Lost;
    auto* section = DetectBgCell::create(textFor(Text::resourcesTitle));
    for (auto* reward : recordsOf(mail().reward)) {
        int type = reward->integer("t");
        // The second argument is the item's id for items and the amount for all else. An item with
        // id 200 and v 3 passes 200 and 3; a resource with v 5000 passes 5000 twice.
        section->add<DetectRewardPreviewCell>(type, reward->integer64(type == Resource::Item ? "id" : "v"),
                                              reward->integer64("v"), isLoss ? "-" : "+");
    }
    addBlocks(rows, section);
}

/// Adds both sides, the owner's on the left.
void BattleReportMailPopUpView::addUserInfo(ListRows& rows) {
    auto battle = report();
    auto left = battle.attacker(), right = battle.defender();
    // Swapping whole sides, before either row is made, keeps each side's bonuses in the same
    // column as its figures.
    if (!battle.isAttackerSide()) std::swap(left, right);
    addBlocks(rows, PlayerInfoCell::create(left), PlayerInfoCell::create(right));
    addBlocks(rows, effectsOf(left), effectsOf(right));
}

void BattleReportMailPopUpView::addMonsterAndUserInfo(ListRows& rows) {
    // The attacker comes first here, whoever owns the report, and each side gets its own call of
    // addBlocks. The temporary reports may go before the loop runs, since each BattleSide keeps
    // the mail itself.
    for (auto& side : {report().attacker(), report().defender()}) addBlocks(rows, MonsterInfoCell::create(side));
}

void BattleReportMailPopUpView::onShareClick() {
    auto [key, opponent] = report().shareLine();
    shareReport(mail(), key, opponent);
}

// Nothing in the game calls these.

void BattleReportMailPopUpView::onReportClick() {
    CCCommonUtils::tellInDialog(textFor(Text::fetchingBattleReplay));
    BattleManager::shared()->mailFightReport(mail().reportUid);
}
