/*
 * Shows who holds a throne, palace or trebuchet, with a countdown, and lists its battles and past
 * rulers on two further tabs. The holder's data is asked for on filling and again after each
 * countdown runs out. Pages of the lists are asked for when a tab is first opened or pulled at its
 * end; they pass through `request`, which marks the tab as awaited, and then through a callback
 * that merges them before `showTab` redraws. The raw battles in `m_bulletin` are the source from
 * which `m_history` is built.
 */
#include "game/world/throne/WarBuildInfoPopUpView.h"

#include "engine/system/Json.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/kingdom/ThroneCommands.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/texts/world/Wars.h"
#include "game/texts/world/WorldNews.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"
#include "game/world/model/WorldGeometry.h"
#include "game/world/model/WorldTiles.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum WorldActivityState;

namespace {

// Must agree with the target chosen in `dataBack`: the start of the war for closed and open, the
// end of appointing for extended, the end of the war for fighting.
const char* titleOfCountdown(WorldActivityState state) {
    switch (state) {
        case None: return "";
        case Closed: return Text::seatFirstWarBegins;
        case Open: return Text::seatNextWarBegins;
        case Extended: return Text::seatAppointingTimeLeft;
        case Fighting: return Text::seatWarEndsIn;
    }
}

// One past king or guardian. The first row is marked as the latest with a crown and another ink,
// which relies on `kingRecordCallBack` keeping the newest period in front.
class RulerCell : public ListRow {
public:
    RulerCell() { setLayout("FightInfoKingCell"); }

    void setData(const Ruler& ruler, bool isGuardian) {
        bool isLatest = getIdx() == 0;
        m_crown->setVisible(isLatest);
        m_renderBg2->setVisible(isLatest);
        m_txt1->setColor(isLatest ? alarmInkColor : inkColor);
        m_txt1->setString(textFor(isGuardian ? Text::guardianNumber : Text::kingNumber, CC_ITOA(ruler.period)));
        m_txt2->setString(textFor(Text::ruledSince, CCCommonUtils::timeStampToYMD(ruler.since)));
        m_txt3->setString(ruler.name);
        showPortrait(m_icon, ruler.uid, ruler.pic, ruler.picVer, 84);
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_renderBg2, m_icon, m_txt1, m_txt2, m_txt3));
        layout.member("king_wangguan", m_crown);
    }

    CCSafeObject<NineSlice> m_renderBg2;
    CCSafeObject<Node> m_icon;
    CCSafeObject<Sprite> m_crown;
    CCSafeObject<Label> m_txt1, m_txt2, m_txt3;
};

}  // namespace

// The base class must go first, since it loads the layout and makes the list that are used from
// here on.
bool WarBuildInfoPopUpView::init(const WorldCityInfo& tile) {
    if (!WarBoard::init()) return false;
    m_index = tile.getMainIndex();
    m_type = tile.cityType;
    m_name = WorldTiles::getWorldNameByType(m_type, tile.getMainIndex());
    m_titleText->setString(m_name);
    if (isPalace()) CCCommonUtils::setButtonTitle(m_kingRecordBtn, textFor(Text::palaceGuardians));
    // A building of another server has no battle history to open here, so the rulers' button moves
    // to the middle of its row.
    if (!WorldGeometry::isInSelfServer(tile.serverId)) {
        m_historyBtn->setVisible(false);
        m_kingRecordBtn->setPositionX(0);
    }
    m_list->onPullAtEnd([this] { requestPage(); });
    showTab();

    everySecond(&WarBuildInfoPopUpView::countDown);
    fillBy(&WarBuildInfoPopUpView::fill);
    return true;
}

void WarBuildInfoPopUpView::bindLayout(LayoutBinder& layout) {
    WarBoard::bindLayout(layout);
    layout.members(BY_NAME(m_iconContainer, m_picNode, m_occupyName, m_allianceNode, m_allianceName, m_thrCell, m_soldierText));
}

void WarBuildInfoPopUpView::fill() {
    getData();
    requestFirstPage();
}

// The holder

/// Asks for the building's state. The answers are also posted, but those news may be late ones of another building.
void WarBuildInfoPopUpView::getData() {
    auto* command = isPalace() ? static_cast<CommandBase*>(new ZodiacActivityGetCommand(m_index))
                               : new CrossWorldActivityGetCommand(m_index);
    sendAndThen(command, this, &WarBuildInfoPopUpView::dataBack);
}

void WarBuildInfoPopUpView::dataBack(NetResult* result) {
    auto& holder = *result->getParams();
    auto war = timesOfWar(holder);
    m_state = WorldActivities::getKingActivityState(war);
    // A target of 0 stands for no countdown; `countDown` then plans no new request.
    m_target = m_state == None ? 0 : m_state == Fighting ? war.endTime : m_state == Extended ? war.appointEnd : war.startTime;
    showHolder(holder);
    showGarrison(holder);
    countDown();
}

// The order of the checks matters: a building without a war state is locked whoever holds it,
// while a closed one is called locked only if it has a holder. A trebuchet is always just
// occupied, never ruled.
const char* WarBuildInfoPopUpView::holderTitle(bool isHeld) const {
    if (m_state == None) return Text::buildingStillLocked;
    if (!isHeld) return Text::nobodyHoldsSeat;
    if (m_state == Closed) return Text::buildingStillLocked;
    bool isUndecided = m_state == Fighting || m_state == Extended;
    if (isUndecided || m_type == WorldCityType::Trebuchet) return Text::seatOccupiedBy;
    return isPalace() ? Text::palaceGuardian : Text::seatKing;
}

void WarBuildInfoPopUpView::showHolder(const Dictionary& holder) {
    auto name = holder.text("name"), alliance = holder.text("allianceName"), flag = holder.text("allianceIcon");
    m_occupyTitle->setString(textFor(holderTitle(!name.empty())));
    // Shown only for a throne with a holder while the state is open, that is, not during a fight
    // or the time for appointing.
    m_iconContainer->setVisible(m_type == WorldCityType::Throne && m_state == Open && !name.empty());
    m_occupyName->setString(name);
    m_allianceName->setString(alliance);

    // Without a portrait the building's own icon stands in, a tower for a trebuchet and a castle
    // for the others.
    if (holder.text("pic").empty())
        showIcon(m_picNode, m_type == WorldCityType::Trebuchet ? "icon_tower.png" : "icon_castle.png", 130);
    else showPortrait(m_picNode, holder.text("uid"), holder.text("pic"), holder.integer("picVer"), 130);
    // The default flag is for an alliance that sent a name but no icon. With neither, an earlier
    // flag is removed, as this runs again on later answers.
    if (flag.empty() && alliance.empty()) m_allianceNode->removeAllChildren();
    else showIcon(m_allianceNode, (flag.empty() ? "Allance_flay" : flag) + ".png", 84);
}

/// Shows the garrison, which only the holder's side may count.
void WarBuildInfoPopUpView::showGarrison(const Dictionary& holder) {
    // Membership is checked first, because a player without an alliance could otherwise match a
    // holder without one.
    bool isAllied = player().isInAlliance() && holder.text("allianceName") == ownAlliance().name;
    bool maySee = isAllied || holder.text("name") == player().name || player().isGameMaster();
    m_thrCell->setVisible(maySee && holder.integer64("maxSoldiers") != 0);
    m_soldierText->setString(shareText(holder.integer64("currSoldiers"), holder.integer64("maxSoldiers")));
}

// Runs every second and also right after new data. Once the target is a second past, the state is
// asked for again, which brings the next phase and a new target.
void WarBuildInfoPopUpView::countDown() {
    constexpr double grace = 1;
    showCountdown(titleOfCountdown(m_state), m_target);
    if (m_target != 0) m_nextWar.askWhenDue(secondsUntil(m_target) + grace, [this] { getData(); });
}

// The lists

void WarBuildInfoPopUpView::toggle(Tab tab) {
    playSoundEffect("currency");
    m_tab = m_tab == tab ? Tab::Holder : tab;
    requestFirstPage();
    showTab();
    m_list->scrollToStart();
}

void WarBuildInfoPopUpView::showTab() {
    m_infoNode->setVisible(m_tab == Tab::Holder);
    m_occupyTitle->setVisible(m_tab == Tab::Holder);
    m_historyNode->setVisible(m_tab != Tab::Holder);
    for (auto [button, tab] : {std::pair(m_historyBtn.get(), Tab::History), {m_kingRecordBtn.get(), Tab::Rulers}})
        CCCommonUtils::setButtonSprite(button, m_tab == tab ? "tab_store_chosen.png" : "tab_store.png");
    // The holder's tab falls into the other branch and fills the list with battles as well.
    if (m_tab == Tab::Rulers) m_list->show<RulerCell>(m_rulers, isPalace());
    else m_list->show<FightInfoCell>(m_history);
    m_noRecordText->setString(textFor(m_tab == Tab::History ? Text::noBattleFoughtHere
                                      : isPalace()          ? Text::noGuardianYet
                                                            : Text::noKingYet));
    // An empty list is called empty only when no answer for this tab is still on its way.
    m_noRecordText->setVisible(m_list->count() == 0 && !m_awaited.contains(m_tab));
}

// Lists that already have lines are kept, so switching tabs doesn't ask again.
void WarBuildInfoPopUpView::requestFirstPage() {
    if ((m_tab == Tab::History && m_history.empty()) || (m_tab == Tab::Rulers && m_rulers.empty())) requestPage();
}

void WarBuildInfoPopUpView::requestPage() {
    constexpr int battlesOnPage = 40;
    // Allows one request per tab at a time; without this, repeated pulls would fetch the same page
    // twice.
    if (m_awaited.contains(m_tab)) return;
    // Counts the raw entries, not the lines shown, because `FightInfo::ofFight` leaves some
    // entries out and the server's positions include them.
    if (m_tab == Tab::History) requestBattles(int(m_bulletin.size()), battlesOnPage);
    if (m_tab == Tab::Rulers && m_nextPage <= m_totalPages) requestRulers();
}

void WarBuildInfoPopUpView::requestBattles(int first, int count) {
    // Both ends are included: first 40 and count 40 ask for 40 to 79.
    int last = first + count - 1;
    auto take = [=, this](const Dictionary& page) { historyDataBack(page, first); };
    if (isPalace()) request(new GetZodiacFightInfoCommand(m_index, first, last), Tab::History, take);
    else request(new GetFightInfoCommand(m_index, first, last), Tab::History, take);
}

/// Trebuchets make no kings: who asks there reads of those of the throne that they guard.
int WarBuildInfoPopUpView::throneIndex() const {
    return m_type == WorldCityType::Throne ? m_index : world().getIndexByPoint(WorldGeometry::thronePoint);
}

void WarBuildInfoPopUpView::requestRulers() {
    int kingdom = player().currentServerId;
    auto take = [this](const Dictionary& page) { kingRecordCallBack(page); };
    if (isPalace()) request(new GetFightOfZodiacRecord(m_nextPage, kingdom, m_index), Tab::Rulers, take);
    else request(new GetFightOfKingRecord(m_nextPage, kingdom, throneIndex()), Tab::Rulers, take);
}

void WarBuildInfoPopUpView::request(CommandBase* command, Tab tab, std::function<void(const Dictionary& page)> take) {
    m_awaited.insert(tab);
    command->waitOver(m_list);
    sendAndHear(command, this, [=, this](NetResult* result) {
        // Done before anything else. A failed request can then be repeated, and a new request that
        // `take` starts, as `historyDataBack` may, keeps its own mark instead of having it erased.
        m_awaited.erase(tab);
        if (!result->isSuccess()) return;
        take(*result->getParams());
        showTab();
    });
}

/// Adds a page of battles, the newest first. A battle that has ended since the last page has moved all others down: then it asks
/// for all of them again.
void WarBuildInfoPopUpView::historyDataBack(const Dictionary& page, int firstBattle) {
    auto* entries = page.array("result");
    // With 40 battles known, one new battle pushes the old entry 39 to position 40, so the next
    // page begins with an entry already held. Then 0 to 79 are asked for again. A page from 0
    // never counts as moved, which ends the repetition.
    bool hasMovedDown = firstBattle > 0 && !entries->empty() && std::ranges::count(m_bulletin, entries->text(0)) > 0;
    if (hasMovedDown) return requestBattles(0, firstBattle + int(entries->size()));

    // Cuts off whatever lay from this page's position on, so a reload from 0 replaces all entries
    // and a following page is simply appended.
    m_bulletin.resize(size_t(firstBattle));
    for (size_t i = 0; i < entries->size(); ++i) m_bulletin.push_back(entries->text(i));
    // Rebuilt in full from the raw entries, so that reloaded battles don't appear twice.
    m_history.clear();
    for (auto& battle : m_bulletin)
        if (auto line = FightInfo::ofFight(*parseJsonDictionary(battle), m_name)) m_history.push_back(*line);
}

void WarBuildInfoPopUpView::kingRecordCallBack(const Dictionary& page) {
    // Reached only after a successful answer, so a failed page is asked for again under the same
    // number.
    ++m_nextPage;
    m_totalPages = page.integer("totalPage");
    for (auto* entry : recordsOf(page.array("list"))) {
        Ruler ruler(*entry);
        // Rulers are told apart by the start of their rule. This skips those that come again when
        // a new ruler has shifted the pages.
        if (std::ranges::count(m_rulers, ruler.since, &Ruler::since) == 0) m_rulers.push_back(ruler);
    }
    // Highest period first, as `RulerCell` expects; entries of equal period keep the order in
    // which they came.
    std::ranges::stable_sort(m_rulers, std::greater(), &Ruler::period);
}
