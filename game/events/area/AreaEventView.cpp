/*
 * Runs the popup for whichever event the `Kind` given to `init` points at. The title, description
 * and picture are written once, while `refresh` runs every second and redoes the time, the prize
 * buttons and the wave line from the event's current record. The news list is rebuilt only when
 * some line is still unread, because building it marks the lines as read.
 */
#include "game/events/area/AreaEventView.h"

#include "game/alliance/home/AllianceEventCell.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/views/ActivityRewardView.h"
#include "game/events/views/EventTexts.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/texts/events/Events.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/popups/TipsWithPicView.h"

#include <ranges>

using namespace engine;

namespace {

auto& news() { return events().newEvents; }

// Hands `offer` an empty text when there are prizes, and otherwise the text saying that there are
// none.
void offerPrizes(ControlButton* button, const Array* prizes) {
    offer(button, ActivityRewardView::hasPrizes(prizes) ? "" : textFor(Text::areaEventNoPrizes));
}

}  // namespace

bool AreaEventView::init(const Kind& kind) {
    if (!setLayout("AllianceAreaActivity")) return false;
    // Has to be stored before any refresh: `shownEvent` goes through its member pointer, which is
    // null in a default `Kind`.
    m_kind = kind;
    setTitleName(textFor(kind.title));
    m_descTxt->setString(textFor(kind.description));
    showIcon(m_iconNode, kind.picture, 128);
    m_list = ListView::create(m_infoList);
    m_list->setEmptyNote(m_tipTxt);
    showNews();
    everySecond(&AreaEventView::refresh);
    return true;
}

void AreaEventView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_iconNode, m_descTxt, m_timeTxt, m_waveTxt, m_wavesBtn, m_infoList, m_tipTxt, m_playerPrizesBtn,
                           m_alliancePrizesBtn));
    layout.handler("onWavesClick", this, &AreaEventView::onWavesClick);
    layout.handler("onPlayerPrizesClick", this, &AreaEventView::onPlayerPrizesClick);
    layout.handler("onAlliancePrizesClick", this, &AreaEventView::onAlliancePrizesClick);
    layout.handler("onPlayersClick", this, &AreaEventView::onPlayersClick);
    layout.handler("onAlliancesClick", this, &AreaEventView::onAlliancesClick);
}

const ActivityEventInfo& AreaEventView::shownEvent() const { return events().*m_kind.event; }

void AreaEventView::refresh() {
    auto& event = shownEvent();
    // An end time of 0 means that the event is not on, whatever its begin time says.
    m_timeTxt->setString(event.endTime == 0 ? textFor(Text::eventIsNotOn) : eventTimeText(event.beginTime, event.endTime));
    offerPrizes(m_playerPrizesBtn, event.rankReward);
    offerPrizes(m_alliancePrizesBtn, event.totalRankReward);
    showWave();
    if (!std::ranges::all_of(news() | std::views::values, [](auto& line) { return line->isRead; })) showNews();
}

/// Tells when the next wave comes. Only some events come in waves, and then the server tells of it.
void AreaEventView::showWave() {
    auto& event = shownEvent();
    // With nextTime 1000 and a game time of 940 the wait is 60, and both button and text show;
    // from 1000 on it is 0 or less and both vanish.
    int64_t wait = event.nextTime - gameTime();
    m_wavesBtn->setVisible(wait > 0);
    m_waveTxt->setString(wait > 0 ? textFor(Text::areaEventNextWave, CC_ITOA(event.nextRound), CC_SECTOA(wait)) : "");
}

void AreaEventView::showNews() {
    ListRows rows;
    HistoryTimes times;
    for (auto& [key, line] : news() | std::views::reverse) {
        // Lines without content are marked too, though they get no row. Otherwise `refresh` would
        // find them unread and rebuild the list every second.
        line->isRead = true;
        if (!line->getContent().empty()) rows.add<AllianceEventCell>(line.get(), times.noteIfDue(line->time));
    }
    m_list->show(std::move(rows));
}

void AreaEventView::onPlayerPrizesClick() {
    // Without a prize array the tap does nothing.
    if (auto& bands = shownEvent().rankReward) openPopup(ActivityRewardView::create(bands, ActivityRewardView::Players));
}

void AreaEventView::onAlliancePrizesClick() {
    if (auto& bands = shownEvent().totalRankReward) openPopup(ActivityRewardView::create(bands, ActivityRewardView::Alliances));
}

void AreaEventView::onPlayersClick() { openPopup(ActivityHistoryView::create(m_kind.players)); }
void AreaEventView::onAlliancesClick() { openPopup(ActivityHistoryView::create(m_kind.alliances)); }
void AreaEventView::onWavesClick() { openPopup(TipsWithSoldierView::create()); }
