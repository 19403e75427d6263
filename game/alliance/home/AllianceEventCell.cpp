/*
 * Fills one line of a history with its text, icon, colours and time, and sizes the row to fit.
 * Both setData methods first have getContent find the place that the line names, then showText
 * colours it, and arrange comes last because it measures the finished text. HistoryTimes decides
 * beforehand, line by line from the newest, which rows show their time.
 */
#include "game/alliance/home/AllianceEventCell.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/AgeText.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

constexpr Color3 placeColor{71, 132, 225};

/// By the type of a line; all further ones up to `lastType` are defeats.
constexpr std::array icons{"event_fail.png",      "event_fail.png",     "event_science.png",  "event_add.png",
                           "event_exit.png",      "event_announce.png", "event_announce.png", "tile_pop_icon21.png",
                           "tile_pop_icon21.png", "event_announce.png", "event_announce.png"};
constexpr int lastType = 18;

struct Colour {
    const char *arrow, *ground;
};
constexpr Colour red{"Alliance_info_Red_02.png", "Alliance_info_Red.png"},
    blue{"Alliance_info_blue_01.png", "Alliance_info_blue.png"}, green{"Alliance_info_green_01.png", "Alliance_info_green.png"};

}  // namespace

// Compares with the last time that was told, not with the line before. After 10000 is told, 9500
// stays silent (500 < 600), but 9400 is told (600 is not less) and becomes the new mark. A newer
// time than the mark gives a negative difference and counts as close, so the order matters.
bool HistoryTimes::noteIfDue(int64_t time) {
    constexpr int64_t gap = 600;  // in seconds
    bool isClose = m_lastTold && *m_lastTold - time < gap;
    if (time == 0 || isClose) return false;
    m_lastTold = time;
    return true;
}

AllianceEventCell::AllianceEventCell() {
    setLayout("AllianceEventCell");
    // Hangs from its top left corner and is 494 wide; the height follows from the text, which
    // arrange relies on.
    m_text->setAnchorPoint({0, 1});
    m_text->setDimensions({494, 0});
    m_contentTxt->addChild(m_text);
}

void AllianceEventCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_timeTxt, m_moveNode, m_icon, m_arrow, m_cellBg, m_clickBg, m_contentTxt));
}

void AllianceEventCell::setData(AllianceEventInfo* entry, bool showsTime) {
    auto text = entry->getContent();
    showText(text.empty() && entry->type == AllianceEventType::Announcement ? textFor(Text::aboutAlliance) : text, *entry);
    showType(entry->type);
    arrange(entry->time, showsTime);
}

void AllianceEventCell::setData(const ActivityNewEventInfo* entry, bool showsTime) {
    auto* place = AllianceEventInfo::create();
    place->type = entry->type;
    place->params = entry->params;
    place->getContent();  // finds the place that the line names
    showText(entry->getContent(), *place);
    arrange(entry->time, showsTime);
}

// Splits the text into up to three runs, with the coordinates in their own colour. The place 0, 0
// means none; then, or if the coordinates are not in the text, `found` is npos and the first run
// takes the whole text.
void AllianceEventCell::showText(const std::string& text, const AllianceEventInfo& place) {
    m_text->removeAllRuns();
    auto coordinates = placeText({float(place.posX), float(place.posY)});
    size_t found = place.posX != 0 || place.posY != 0 ? text.find(coordinates) : std::string::npos;
    m_text->addRun({.text = text.substr(0, found), .color = inkColor});
    if (found == std::string::npos) return;
    m_text->addRun({.text = coordinates, .color = placeColor});
    m_text->addRun({.text = text.substr(found + coordinates.size()), .color = inkColor});
}

// Types 0 to 10 have their own entry in `icons`, 11 to 18 take the picture of a defeat, and a type
// outside 0 to 18 clears the icon.
void AllianceEventCell::showType(int type) {
    if (type < 0 || type > lastType) m_icon->removeAllChildren();
    else showIcon(m_icon, type < std::ssize(icons) ? icons[size_t(type)] : "event_fail.png", 50);
    using namespace AllianceEventType;
    auto& colour = type == GathererDrivenOut || type == MemberAttacked ? red : type == Researched ? blue : green;
    m_arrow->setFrame(CCLoadSprite::getSF(colour.arrow));
    m_cellBg->setFrame(CCLoadSprite::getSF(colour.ground));
}

void AllianceEventCell::arrange(int64_t time, bool showsTime) {
    constexpr float timeHeight = 45, margin = 36, leastHeight = 68, gap = 12;
    m_timeTxt->setVisible(showsTime);
    m_timeTxt->setString(momentText(time, unixTime()));
    float above = showsTime ? timeHeight : 0;
    m_moveNode->setPositionY(m_moveNode->getParent()->getContentSize().height - above);

    // A text 60 high gives a bubble of 96, and with the time a row of 45 + 96 + 12 = 153. A text
    // 20 high would give 56, so the least height of 68 holds.
    Size bubble{m_clickBg->getContentSize().width, std::max(m_text->getContentSize().height + margin, leastHeight)};
    m_cellBg->setContentSize(bubble);
    m_clickBg->setContentSize(bubble);
    // Ends a flash that may still run, so that the refilled row does not stay lit.
    m_clickBg->stopAllActions();
    m_clickBg->setOpacity(0);
    setHeight(above + bubble.height + gap);
}

// Calls `done` after about 0.45 seconds. A second tap in that time stops the first sequence before
// its call, so the action does not happen twice.
void AllianceEventCell::flash(std::function<void()> done) {
    using namespace actions;
    m_clickBg->stopAllActions();
    m_clickBg->runAction(sequence({fadeTo(0.25f, 100), fadeOut(0.15f), delay(0.05f), call(std::move(done))}));
}
