/*
 * Builds the page for a fight with a boss out of the dictionary in the mail's `bossContent`. The
 * head takes the boss's name and the place from it. The contents then add a row for the boss, a
 * heading and a row of losses if the player is among the attackers, and the rewards. The boss's
 * `mchp` and the player's `kill` are both shown as shares of the boss's `mmhp`, so the figures in
 * the two rows can be compared.
 */
#include "game/mail/reports/WorldBossMailView.h"

#include "engine/widgets/ProgressBar.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/common/Percent.h"
#include "game/common/texts/Names.h"
#include "game/mail/reading/MailRows.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/mail/store/MailWording.h"
#include "game/models/State.h"
#include "game/texts/mail/Letters.h"
#include "game/texts/mail/Mail.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

using namespace engine;
using CCCommonUtils::castDict;

namespace {

float percentOfLife(int64_t life, const Dictionary* boss) { return percentOf(double(life), boss->number("mmhp")); }

// Keeps one decimal, so 12.34 reads as 12.3% and 0.04 as 0.0%.
std::string percentText(double percent) { return fmt::format("{:.1f}%", percent); }

// The level follows the name only when it is above 0; a boss with level 0 is shown by its bare
// name.
std::string nameOfBoss(const Dictionary* boss) {
    auto name = CCCommonUtils::getNameById(boss->text("id"));
    return boss->integer("mLevel") > 0 ? name + " " + levelText(boss->text("mLevel")) : name;
}

/// What the player himself has done; null for nothing.
const Dictionary* ownPartIn(const Dictionary* report) {
    // The first record with the player's uid wins. When none has it, `addContents` leaves out both
    // the heading and the player's row.
    for (auto* attacker : recordsOf(report->array("attList")))
        if (attacker->text("uid") == player().uid) return attacker;
    return nullptr;
}

class BossRow : public ListRow {
public:
    BossRow() { setLayout("WorldBossMailView"); }

    void setData(const Dictionary* boss) {
        // The picture's name comes from the `monster` column of the boss's row: "wolf" would give
        // icon_wolf.png, and an empty column gives the flag.
        auto kind = rowFor(boss->text("id"))->text("monster");
        showIcon(m_monsterPicNode, kind.empty() ? "no_iconFlag.png" : "icon_" + kind + ".png", 94);
        m_monsterNameText->setString(nameOfBoss(boss));
        // The text rounds this value to one decimal, while the bar gets it unrounded.
        double life = percentOfLife(boss->integer64("mchp"), boss);
        m_monsterLifeText->setString(percentText(life));
        m_bar->setPercent(float(life));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_monsterPicNode, m_monsterNameText, m_monsterLifeText, m_bar));
    }

    // As a member this is made before the constructor's body loads the layout, and it lives as
    // long as the row.
    Sheets m_sheets{Sheet::common(200)};
    CCSafeObject<Node> m_monsterPicNode;
    CCSafeObject<Label> m_monsterNameText, m_monsterLifeText;
    CCSafeObject<ProgressBar> m_bar;
};

class WorldBossMailPlayerCellView : public ListRow {
public:
    WorldBossMailPlayerCellView() {
        setLayout("WorldBossMailPlayerCellView");
        // The captions are the same for every report, so they are written once here; `setLayout`
        // must come first, since it binds the labels.
        m_killTxt->setString(textFor(Text::reportBossDamage) + ":");
        m_deadTxt->setString(textFor(Text::reportLost) + ":");
        m_woundTxt->setString(textFor(Text::reportWounded) + ":");
    }

    void setData(const Dictionary* attacker, const Dictionary* boss) {
        // The figures of the fight lie in the nested `att`, while the name and the portrait come
        // from the attacker's own record.
        auto* result = attacker->dictionary("att");
        showPortrait(m_picNode, attacker->text("uid"), attacker->text("pic"), attacker->integer("picVer"), 94);
        showFitted(m_nameTxt, attacker->text("name"));
        // Here `kill` is measured against the boss's life and so shown in percent, unlike the dead
        // and wounded, which are plain counts.
        m_killCountTxt->setString(percentText(percentOfLife(result->integer64("kill"), boss)));
        m_deadCountTxt->setString(CC_CMDITOA(result->integer64("dead")));
        m_woundCountTxt->setString(CC_CMDITOA(result->integer64("hurt")));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(
            BY_NAME(m_picNode, m_nameTxt, m_killTxt, m_killCountTxt, m_deadTxt, m_deadCountTxt, m_woundTxt, m_woundCountTxt));
    }

    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_nameTxt, m_killTxt, m_killCountTxt, m_deadTxt, m_deadCountTxt, m_woundTxt, m_woundCountTxt;
};

}  // namespace

bool WorldBossMailView::init(MailInfo* mail) { return initWithMail(mail, textFor(Text::worldBoss)); }

void WorldBossMailView::addHead(ListRows& rows) {
    auto* report = castDict(mail().bossContent);
    MailBanner::Data banner{"worldBossMail.png", textFor(Text::bossReport), "", mail().createTime};
    if (report->has("def"))
        banner.description = textFor(Text::reportOpponents, textFor(Text::reportYou), nameOfBoss(report->dictionary("def")));
    // Only an index above 0 is a place; otherwise the banner goes without coordinates.
    if (int index = report->integer("xy"); index > 0) banner.place = ReportedPlace::of(mail(), index).in(Text::reportCoordinates);
    rows.add<MailBanner>(banner);
}

void WorldBossMailView::addContents(ListRows& rows) {
    auto* report = castDict(mail().bossContent);
    auto* boss = report->dictionary("def");
    // An empty dictionary means that the report has no boss to show, so the row is left out.
    if (!boss->empty()) rows.add<BossRow>(boss);
    if (auto* own = ownPartIn(report)) {
        rows.add<MailHeading>(textFor(Text::bossReportRallyOf, MailWording::leaderOfRally(*report)));
        rows.add<WorldBossMailPlayerCellView>(own, boss);
    }
    // The rewards are added even if the player is not among the attackers.
    addMailRewards(rows, mail(), Text::bossReportRewards);
}
