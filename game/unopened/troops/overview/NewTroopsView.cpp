/*
 * Lists the army under two headings, soldiers by arm and forts by rank, with lines between the
 * groups. showArmy gathers everything afresh from the player's state at each fill, and runs again
 * when the army or the buildings change. The grouping functions return sorted maps, so the order
 * of their keys decides the order on the screen.
 */
#include "game/unopened/troops/overview/NewTroopsView.h"

#include "engine/widgets/Label.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/RomanNumerals.h"
#include "game/models/State.h"
#include "game/texts/army/Barracks.h"
#include "game/troops/ArmyController.h"
#include "game/troops/overview/ArmySummary.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/unopened/troops/overview/FormationButtons.h"

#include <ranges>

using namespace engine;

namespace {

class NewTroopsArmyTitle : public ListRow {
public:
    NewTroopsArmyTitle() { setLayout("NewTroopsArmyTitle"); }
    void setData(const ArmySummary& summary) {
        m_armyNum->setString(summary.soldiers);
        m_marchNum->setString(summary.marches);
        m_foodSpd->setString(summary.upkeep);
        m_woundedNum->setString(summary.wounded);
        // This is read from the army controller, as the summary's fields go straight into labels
        // and the choice of text needs a number.
        int64_t atHome = army().getTotalFree();
        m_myTroopLabel->setString(atHome < 1 ? textFor(Text::noSoldiersAtHome)
                                             : textFor(Text::soldiersAtHome) + " " + CC_CMDITOA(atHome));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_armyNum, m_marchNum, m_foodSpd, m_woundedNum, m_myTroopLabel));
    }

    CCSafeObject<Label> m_armyNum, m_marchNum, m_foodSpd, m_woundedNum, m_myTroopLabel;
};

class NewTroopsTrapTitle : public ListRow {
public:
    NewTroopsTrapTitle() { setLayout("NewTroopsTrapTitle"); }
    void setData(const ArmySummary& summary) {
        m_trapNum->setString(summary.forts);
        m_tipLabel->setString(army().getTotalFortNum() > 0 ? "" : textFor(Text::noTrapsOnWall));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_trapNum, m_tipLabel)); }

    CCSafeObject<Label> m_trapNum, m_tipLabel;
};

class NewTroopsCell : public ListRow {
public:
    NewTroopsCell() { setLayout("NewTroopsCell"); }
    void setData(const std::string& id, bool isFort) {
        auto* type = findUnits(id, isFort);
        // An unknown id leaves the row as the layout made it.
        if (!type) return;
        showIcon(m_iconNode, type->getBodyIcon(), 130);
        m_numLabel->setString(CC_CMDITOA(type->free));
        m_levelLabel->setString(romanNumeral(rankOf(*type)));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_iconNode, m_numLabel, m_levelLabel)); }

    CCSafeObject<Node> m_iconNode;
    CCSafeObject<Label> m_numLabel, m_levelLabel;
};

class Separator : public ListRow {
public:
    Separator() { setLayout("NewTroopsSeparator"); }
    void setData() {}
};

/// The ids of each group, the highest first; the groups in the order of their numbers.
using Groups = std::map<int, std::vector<std::string>>;

Groups soldiersByArm() {
    constexpr int arms = 4;
    Groups groups;
    // The map sorts its ids as text, so walking it backwards yields the highest first as long as
    // they are equally long. Types with nobody at home are left out, and so are those whose arm
    // lies outside 0 to 3.
    for (auto& [id, type] : state().armyList | std::views::reverse)
        if (int arm = armOf(type.armyIdNum); type.free > 0 && arm >= 0 && arm < arms) groups[arm].push_back(id);
    return groups;
}

Groups fortsFromHighestRank() {
    Groups groups;
    for (auto& [id, type] : state().fortList | std::views::reverse)
        if (type.free > 0) groups[-(type.armyIdNum % 10)].push_back(id);
    // A group comes into being only with its first id, so no group is empty.
    return groups;
}

void addGroups(ListRows& rows, const Groups& groups, bool areForts) {
    for (auto& [group, ids] : groups) {
        // A line goes between groups, never above the first: three groups get two lines.
        if (group != groups.begin()->first) rows.add<Separator>();
        rows.addAll<NewTroopsCell>(ids, areForts);
    }
}

}  // namespace

bool NewTroopsView::init() {
    if (!setLayout("NewTroopsView")) return false;
    setTitleName(textFor(Text::armyOverview));
    m_list = ListView::create(m_listNode);
    fillBy(&NewTroopsView::showArmy);
    // Training, losses or building work may alter the figures while the popup is open, so it is
    // filled again.
    refillAfter(this, StateKind::Army | StateKind::Buildings);
    return true;
}

void NewTroopsView::showArmy() {
    // A new summary is made for each fill, and both headings share it.
    ArmySummary summary;
    ListRows rows;
    addFormationButtons(rows);
    rows.add<NewTroopsArmyTitle>(summary);
    addGroups(rows, soldiersByArm(), false);
    // Both headings are added even if no group follows; their own labels then tell that there is
    // nothing to list.
    rows.add<NewTroopsTrapTitle>(summary);
    addGroups(rows, fortsFromHighestRank(), true);
    m_list->show(std::move(rows));
}
