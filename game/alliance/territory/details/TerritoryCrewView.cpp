/*
 * Lists the troops at an alliance's building, with rows for places still to be taken and a closing
 * note. The steps build on each other: readDetail sets the old entries aside, addMembers fills the
 * list anew and carries over which rows were unfolded, and addPlaces pads it. Cells don't change
 * the list themselves but post news with the uuid of their troops, which the view observes. A tick
 * each second redraws the summary and asks the server again when the number of marching troops
 * changes.
 */
#include "game/alliance/territory/details/TerritoryCrewView.h"

#include "game/alliance/commands/GroundCommands.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/war/WarRules.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/FigureTexts.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/AllianceWar.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/world/MapUpdates.h"
#include "game/world/MarchLimit.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

bool isOfPlayer(const YuanJunInfo& troops) { return troops.uid == player().uid; }

int64_t countMarching(const AllianceTeamInfo::Troops& entries) {
    return std::ranges::count_if(entries, [](auto& troops) { return War::isOnTheWay(*troops); });
}

}  // namespace

void TerritoryCrewCell::setData(YuanJunInfo* entry, const Setting& setting) {
    m_entry = entry;
    m_building = setting.building;
    m_tellIfShutOut = setting.tellIfShutOut;
    // The index doubles as the kind of row. newPlace sets it for places and the note; anything
    // else is shown as troops.
    switch (entry->index) {
        case FreePlace: return showPlace(setting.invitation);
        case FullPlace: return showPlace(textFor(Text::noRoomForTroops), true);
        case ResearchNote: return showResearchNote();
        default: return showMember(setting);
    }
}

void TerritoryCrewCell::showMember(const Setting& setting) {
    auto& troops = *m_entry;
    // Troops on their way show that in place of the building's status.
    showLord(troops.name, troopsFigure(troops.num), War::isOnTheWay(troops) ? textFor(Text::crewOnTheWay) : setting.status,
             troops.open);
    if (troops.uid == "MonsterUid" && troops.generals->empty()) showIcon(m_icon, "qishi_rukou.png", pictureSize);
    else showTroopsPicture(m_icon, troops, pictureSize);
    // Sending home is offered for troops of the player's alliance, but not for the player's own.
    showSoldiers(troops, setting.offersSendingHome && !isOfPlayer(troops) && isOwnAlliance(troops.allianceId));
}

void TerritoryCrewCell::onTapped() {
    if (m_entry->index == Member) post(m_news.fold, boxed(m_entry->uuid));
    else if (m_entry->index == FreePlace) attendRally();
}

void TerritoryCrewCell::attendRally() const {
    if (m_tellIfShutOut()) return;
    if (m_entry->canUse || !tellIfNoMarchIsFree()) world().openMarchDeploy({.point = m_building, .ownerFlag = 0});
}

// The news and the uuid are copied into the callback, since the cell may show another entry by the
// time the player answers.
void TerritoryCrewCell::onQianfanClick() {
    YesNoDialog::show(textFor(Text::askToSendTroopsHome, m_entry->name),
                      [news = m_news.sendHome, uuid = m_entry->uuid] { post(news, boxed(uuid)); });
}

bool TerritoryCrewView::init(TerritoryCrewNews news, size_t rowsBehindFreedPlace) {
    if (!TerritoryDetailView::init()) return false;
    m_rowsBehindFreedPlace = rowsBehindFreedPlace;
    observe(news.fold, &TerritoryCrewView::onCellClick);
    observe(news.sendHome, &TerritoryCrewView::qianFanCallBack);
    follow(News::territoryChanged, &TerritoryCrewView::refreshOnce);
    everySecond(&TerritoryCrewView::tick);
    return true;
}

void TerritoryCrewView::readDetail(const Dictionary& detail) {
    readAll(&detail, {{"maxSoldier", m_maxSoldiers}, {"alreadySoldier", m_soldiers}});
    // The old entries are kept for addMembers, which needs them to see what was unfolded.
    m_lastEntries = std::exchange(m_entries, {});
    m_marching = 0;
}

void TerritoryCrewView::addMembers(const Dictionary& detail) {
    m_entries = AllianceTeamInfo::troopsIn(detail.array("army"));
    War::keepUnfolded(m_lastEntries, m_entries);
    m_marching = countMarching(m_entries);
}

// With a limit of 5 and 3 troops, two places are added; at or above the limit, none. A maximum of
// 0 soldiers never counts as full. It must run after addMembers, which replaces the whole list.
void TerritoryCrewView::addPlaces() {
    bool isFull = m_maxSoldiers > 0 && m_soldiers >= m_maxSoldiers;
    for (auto places = War::rallyLimit() - std::ssize(m_entries); places > 0; --places)
        m_entries.push_back(newPlace(isFull ? TerritoryCrewCell::FullPlace : TerritoryCrewCell::FreePlace));
    m_entries.push_back(newPlace(TerritoryCrewCell::ResearchNote));
}

CCSafeObject<YuanJunInfo> TerritoryCrewView::newPlace(TerritoryCrewCell::Kind kind) const {
    auto* place = make<YuanJunInfo>();
    place->index = kind;
    // True while the player has no troops in the list. attendRally then opens the deployment
    // without asking whether a march is free.
    place->canUse = !ownTroops();
    return place;
}

const YuanJunInfo* TerritoryCrewView::ownTroops() const {
    for (auto& troops : m_entries | std::views::reverse)
        if (isOfPlayer(*troops)) return troops;
    return nullptr;
}

bool TerritoryCrewView::isOwnOfficer() const { return m_building.isOfOwnAlliance() && isAllianceOfficer(); }

TerritoryDetailView::Figure TerritoryCrewView::troopsFigure(const char* caption) const {
    return {textFor(caption, ""), told(shareText(m_soldiers, m_maxSoldiers))};
}

void TerritoryCrewView::tick() {
    showSummary();
    // The new count is stored before the comparison, so one arrival leads to one request. When 2
    // marching become 1, the rows are redrawn and the detail is fetched; a second later 1 meets 1
    // and nothing more happens.
    if (int64_t before = std::exchange(m_marching, countMarching(m_entries)); m_marching == before) return;
    showRows();
    requestDetail();
}

void TerritoryCrewView::refreshOnce() {
    m_building.remember();
    showSummary();
    showRows();
}

void TerritoryCrewView::onCellClick(const std::string& uuid) {
    War::toggle(m_entries, uuid);
    showRows();
}

// Takes the troops off the list at once, before the server has replied; the detail requested
// afterwards replaces this guess. An unknown uuid, such as that of troops already gone, sends
// nothing.
void TerritoryCrewView::qianFanCallBack(const std::string& uuid) {
    auto leaving = std::ranges::find(m_entries, uuid, &YuanJunInfo::uuid);
    if (leaving == m_entries.end()) return;
    m_entries.erase(leaving);
    // Counted again here, or the next tick would take the removed troops for a march that had
    // arrived.
    m_marching = countMarching(m_entries);
    // With 6 entries left and 1 row to stay behind, the free place goes in before the last row.
    // The smaller of the two numbers is used so that a short list can't put the position before
    // its start.
    auto behind = ptrdiff_t(std::min(m_rowsBehindFreedPlace, m_entries.size()));
    m_entries.insert(m_entries.end() - behind, newPlace(TerritoryCrewCell::FreePlace));
    showRows();

    auto* command = new AllianceTerritoryQianfanCommand(uuid);
    sendAndHear(command, this, &TerritoryDetailView::requestDetail);
}
