/*
 * Fills a popup with what an alliance must reach to unlock a fortress: members, power and, for
 * some fortresses, research. The demands come from the rules for the fortress's number, and
 * Condition::show sets each beside what the alliance has now. setLayout has to succeed first,
 * because the labels and bars are written straight after it.
 */
#include "game/alliance/territory/TerritoryUnlockTipsView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/territory/TerritoryOverview.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/Percent.h"
#include "game/models/State.h"
#include "game/research/ScienceController.h"
#include "game/texts/alliance/Territory.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

bool TerritoryUnlockTipsView::init(const std::string& name, int number) {
    if (!setLayout("TerritoryUnlockTipsView")) return false;
    m_titleLabel->setString(name);
    closeOnTapOutside(m_touchNode);
    alliances().closeWithMembership(this);

    auto& rules = fortressRules(number);
    // Without rules for this number the popup still opens, with its title set and its conditions
    // as the layout left them.
    if (rules.empty()) return true;
    auto& [members, power, research] = m_conditions;
    members.show(Text::territoryNeedsMembers, "alliance_currentnum.png", ownAlliance().curMember, rules.integer64("condition1"));
    power.show(Text::territoryNeedsPower, "alliance_totalforce.png", ownAlliance().fightpower, rules.integer64("condition2"));
    // The first two fortresses show no demand for research, so the third row is hidden for them.
    if (number == 1 || number == 2) research.node->setVisible(false);
    else
        research.show(Text::territoryNeedsResearch, "allianceScience.png", academy().getTotalAllScPoints(),
                      rules.integer64("condition3"));
    return true;
}

void TerritoryUnlockTipsView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_titleLabel, m_touchNode));
    // The layout counts from 1: the second condition takes m_node2, m_icon2, m_lock2Label,
    // m_condition2Label and m_bar2.
    for (int number = 1; auto& condition : m_conditions) {
        layout.member(fmt::format("m_node{}", number), condition.node);
        layout.member(fmt::format("m_icon{}", number), condition.icon);
        layout.member(fmt::format("m_lock{}Label", number), condition.demand);
        layout.member(fmt::format("m_condition{}Label", number), condition.share);
        layout.member(fmt::format("m_bar{}", number), condition.bar);
        ++number;
    }
}

void TerritoryUnlockTipsView::Condition::show(const char* words, const char* picture, int64_t reached, int64_t required) {
    showIcon(icon, picture, 80);
    demand->setString(textFor(words, CC_CMDITOA(required)));
    share->setString(shareText(reached, required));
    // A demand of zero has no share to reckon, so the bar is left as it is.
    if (required != 0) bar->setPercent(percentOf(reached, required));
}
