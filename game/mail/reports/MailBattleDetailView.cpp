/*
 * Fills the popup that lists both sides of a battle as one flat list of rows. init loads the
 * layout and hands ListView what generateData has gathered: the attackers, then the defenders,
 * then a closing row if protection was activated. Within a side, a row with a lord's name comes
 * first, and the rows after it are his until the next name. Figures travel in a Line, whose
 * optional fields tell an unknown number from zero.
 */
#include "game/mail/reports/MailBattleDetailView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/mail/reports/BattleReport.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/texts/mail/BattleReports.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

/// The rows between the lines of soldiers.
class MailPlayerCell : public ListRow {
public:
    enum Kind { SideTitle, Lord, Protection };

    MailPlayerCell() { setLayout("MailBattleResultView"); }
    // One layout serves three kinds of row, and a call sets the visibility of all three parts, so
    // nothing stays on show from an earlier kind.
    void setData(Kind kind, bool isAttacker = false, const std::string& name = {}) {
        m_cellTitleNode->setVisible(kind == SideTitle);
        m_cellNode->setVisible(kind == Lord);
        m_endNode->setVisible(kind == Protection);
        m_titleText->setString(textFor(isAttacker ? Text::reportAttackers : Text::reportDefenders));
        m_titleText->setColor(isAttacker ? Color3{45, 79, 97} : Color3{116, 9, 5});
        m_atkFlag->setVisible(isAttacker);
        m_dftFlag->setVisible(!isAttacker);
        showFitted(m_playerNameTxt, name);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_cellTitleNode, m_titleText, m_cellNode, m_atkFlag, m_dftFlag, m_playerNameTxt, m_endNode));
    }

    CCSafeObject<Node> m_cellTitleNode, m_cellNode, m_endNode;
    CCSafeObject<Label> m_titleText, m_playerNameTxt;
    CCSafeObject<NineSlice> m_atkFlag, m_dftFlag;
};

/// Soldiers or traps of one type, a tower, or a lord's generals.
class DetailBattleCellCCB : public ListRow {
public:
    struct Line {
        std::string name, icon;
        int64_t kills = 0;
        std::optional<int64_t> left = {}, dead = {}, hurt = {};  // none where it can't be said
    };

    DetailBattleCellCCB() { setLayout("DetailArmyCell"); }
    void setData(const Line& line) {
        // An absent figure becomes noFigure, while a real 0 is written as a number. The kills are
        // a plain number that turns into a filled optional here, so they never show noFigure.
        auto written = [](std::optional<int64_t> figure) { return figure ? CC_CMDITOA(*figure) : noFigure; };
        m_nameTxt->setString(line.name);
        m_numTxt->setString(written(line.left));
        m_lostTxt->setString(written(line.dead));
        m_killTxt->setString(written(line.kills));
        m_hurtTxt->setString(written(line.hurt));
        m_picHead->setVisible(!line.icon.empty());
        if (!line.icon.empty()) showIcon(m_picHead, line.icon, 66);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_picHead, m_nameTxt, m_killTxt, m_lostTxt, m_hurtTxt, m_numTxt));
    }

    CCSafeObject<Node> m_picHead;
    CCSafeObject<Label> m_nameTxt, m_killTxt, m_lostTxt, m_hurtTxt, m_numTxt;
};

using Line = DetailBattleCellCCB::Line;

// The values must stand in the order in which Line declares its fields, with the kills before
// left, dead and hurt. The last three share one type, so a swap would compile and fill the wrong
// columns.
Line lineOf(const Dictionary* units) {
    auto id = units->text("armId");
    auto figures = TroopFigures::of(units);
    return {CCCommonUtils::getNameById(id), CCCommonUtils::getIcon(id), figures.kills, figures.left, figures.dead, figures.hurt};
}

// Towers come first and report nothing but kills, so their other three columns show noFigure.
void addDefences(ListRows& rows, const MailInfo& mail) {
    for (auto* tower : recordsOf(mail.defTowerKill))
        rows.add<DetailBattleCellCCB>(Line{textFor(Text::reportArrowTower) + " " + levelText(tower->text("level")),
                                           "battle_tower.png", tower->integer("kill")});
    for (auto* traps : recordsOf(mail.defFortLost)) {
        auto line = lineOf(traps);
        // Traps are not wounded: clearing the figure makes that column show noFigure, whatever the
        // record held.
        line.hurt.reset();
        rows.add<DetailBattleCellCCB>(line);
    }
}

/// Lists an army, the highest ranks first. Only game masters see what the generals have done.
void addArmy(ListRows& rows, const Array* troops, const Array* generalKills) {
    auto entries = recordsOf(troops);
    // The last two digits of armId are the sort key, so an id ending in 12 comes before one ending
    // in 03. The sort is stable, which keeps units with equal keys in the order of the report.
    std::ranges::stable_sort(entries, std::greater(), [](auto* units) { return units->integer("armId") % 100; });
    for (auto* units : entries) rows.add<DetailBattleCellCCB>(lineOf(units));
    if (generalKills && player().isGameMaster())
        rows.add<DetailBattleCellCCB>(Line{textFor(Text::reportGenerals), {}, sumOfKills(generalKills)});
}

// Helpers are listed whether or not the lord has troops of his own, each under his own name row.
// Towers and traps go between the defending lord and his soldiers.
void addSide(ListRows& rows, const BattleSide& side) {
    if (side.troops()) {
        rows.add<MailPlayerCell>(MailPlayerCell::SideTitle, side.isAttacker());
        rows.add<MailPlayerCell>(MailPlayerCell::Lord, side.isAttacker(), side.plainName());
        if (!side.isAttacker()) addDefences(rows, side.mail());
        addArmy(rows, side.troops(), side.generalKills());
    }
    for (auto* helper : recordsOf(side.helpers())) {
        rows.add<MailPlayerCell>(MailPlayerCell::Lord, side.isAttacker(), helper->text("name"));
        addArmy(rows, helper->array("armyInfo"), helper->as<Array>("genKill"));
    }
}

ListRows generateData(MailInfo* mail) {
    ListRows rows;
    addSide(rows, {*mail, BattleSide::Attacker});
    addSide(rows, {*mail, BattleSide::Defender});
    if (mail->defProtectActivate) rows.add<MailPlayerCell>(MailPlayerCell::Protection);
    return rows;
}

}  // namespace

// setLayout must have succeeded before the next two steps, because they use members tied to the
// layout. On a null mail or a failed layout no list is built.
bool MailBattleDetailView::init(MailInfo* mail) {
    if (!mail || !setLayout("MailBattleDetailView")) return false;
    closeOnTapOutside(m_panel);
    ListView::create(m_infoContainer)->show(generateData(mail));
    return true;
}

void MailBattleDetailView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_panel, m_infoContainer));
    layout.handler("btnClose", this, &MailBattleDetailView::btnClose);
}
