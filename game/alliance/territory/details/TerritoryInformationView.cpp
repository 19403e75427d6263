/*
 * Lists the lords who have lost soldiers to a tower, each with a row that unfolds to show the
 * losses by army. A reply's "kill" records become YuanJunInfo objects in m_victims, from which
 * both the rows and the total of kills are drawn. A tapped row changes nothing itself: it posts
 * its lord's uid, and the view toggles that entry and shows the rows anew.
 */
#include "game/alliance/territory/details/TerritoryInformationView.h"

#include "game/alliance/News.h"
#include "game/alliance/territory/details/TerritoryDetailRow.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/Fields.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

/// A lord with the soldiers that he has lost.
YuanJunInfo* victimIn(const Dictionary* entry) {
    auto* victim = make<YuanJunInfo>();
    readAll(entry, {{"uid", victim->uid}, {"name", victim->name}, {"pic", victim->pic}, {"picVer", victim->picVer}});
    victim->soldiers = Array::create();
    // Maps army ids to numbers of dead. Each pair becomes a record of the form that soldiers are
    // shown in, and num sums them: 5 of one army and 7 of another make two records and a num of
    // 12.
    auto* dead = entry->dictionary("dead");
    for (auto& armyId : dead->keys()) {
        auto* losses = Dictionary::create();
        losses->set("armyId", armyId);
        losses->set("count", dead->integer(armyId));
        victim->soldiers->add(losses);
        victim->num += dead->integer(armyId);
    }
    return victim;
}

class TerritoryInformationCell : public TerritoryDetailRow {
public:
    void setData(const YuanJunInfo* victim) {
        m_uid = victim->uid;
        // Has to precede showSoldiers, since it closes the row; showSoldiers then unfolds it only
        // if the victim is open.
        showLord(victim->name, troopsFigure(victim->num), textFor(Text::towerVictimLosses), victim->open);
        showPortrait(m_icon, victim->uid, victim->pic, victim->picVer, pictureSize);
        showSoldiers(*victim);
    }

    void onTapped() override { post(News::towerVictimTapped, boxed(m_uid)); }

private:
    std::string m_uid;
};

}  // namespace

bool TerritoryInformationView::init() {
    // The list and the label used below exist only after the base's init.
    if (!TerritoryDetailView::init()) return false;
    m_list->setEmptyNote(m_noDeadLabel);
    observe(News::towerVictimTapped, &TerritoryInformationView::onCellClick);
    return true;
}

void TerritoryInformationView::bindLayout(LayoutBinder& layout) {
    TerritoryDetailView::bindLayout(layout);
    layout.members(BY_NAME(m_noDeadLabel));
}

void TerritoryInformationView::readDetail(const Dictionary& detail) {
    // The old entries are kept aside while the list is rebuilt, so that rows the player has
    // unfolded can stay so after a reply.
    auto known = std::exchange(m_victims, {});
    for (auto* entry : recordsOf(detail.array("kill"))) m_victims.emplace_back(victimIn(entry));
    War::keepUnfolded(known, m_victims);
}

std::optional<TerritoryDetailView::Summary> TerritoryInformationView::summary() const {
    // In other states the summary is left as it is.
    if (m_building.state() != AllianceBuildingRef::Empty) return {};
    int64_t killed = 0;
    for (auto& victim : m_victims) killed += victim->num;
    auto tower = m_building.work();
    // The sum is 0 before the first reply too, so told() replaces it until the number is really
    // known.
    return Summary{textFor(Text::stateOnGuard),
                   textFor(Text::towerShootsWithinRange),
                   {Figure{textFor(Text::territoryDurability, ""), shareText(tower.durability, tower.maxDurability)},
                    Figure{textFor(Text::towerEnemiesKilled), told(CC_CMDITOA(killed))}}};
}

void TerritoryInformationView::showRows() { m_list->show<TerritoryInformationCell>(m_victims); }

void TerritoryInformationView::onCellClick(const std::string& uid) {
    // A uid that is no longer listed toggles nothing, and the rows are merely shown again.
    if (auto found = std::ranges::find(m_victims, uid, &YuanJunInfo::uid); found != m_victims.end()) (*found)->open ^= true;
    showRows();
}
