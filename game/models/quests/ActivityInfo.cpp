/*
 * Turns the server's data on events, point activities and event news into what players read. An
 * event takes its times from the server and its wording and order from the table row of its id. An
 * activity picks the steps and prizes that match the player's level, so the level has to be
 * settled before the steps are taken. News keep their raw parameters and are put into words only
 * when the line is asked for.
 */
#include "game/models/quests/ActivityInfo.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/ToolController.h"
#include "game/mail/store/MailContents.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/events/Events.h"

#include <algorithm>

using namespace engine;

void ActivityEventObj::parse(const Dictionary* data) {
    if (!data) return;
    readAll(data, {{"id", id}, {"startTime", gameClock(startTime)}, {"endTime", gameClock(endTime)}});
    reward = data->array("reward");
    // Reset first, because a missing "popup" leaves the field alone and a second parse would
    // otherwise keep the old value.
    popup = -1;
    readPresent(data, {{"exchange", exchange}, {"popup", popup}});

    // The row is found by the id just read, so the server's data has to be read before it.
    auto* item = rowFor(id);
    readAll(item, {{"type", type},
                   {"activityEnum", activityEnum},
                   {"sort", sort},
                   {"desc", descDia},
                   {"desc_info", descInfo},
                   {"activityid", activityId},
                   {"Advertise_pic", advertisePic},
                   {"story", story},
                   {"num", num}});
    name = CCCommonUtils::getNameById(id);
    desc = textFor(descDia);
}

Dictionary* ActivityEventObj::toDic() const {
    auto* result = Dictionary::create();
    // Numbers are written as text, so that one loop can set them all. The popup, the activityEnum
    // and the reward are not passed on.
    const std::pair<const char*, std::string> texts[] = {
        {"name", name},
        {"type", std::to_string(type)},
        {"startTime", std::to_string(startTime)},
        {"endTime", std::to_string(endTime)},
        {"id", id},
        {"desc", desc},
        {"descDia", descDia},
        {"desc_info", descInfo},
        {"sort", std::to_string(sort)},
        {"activityid", activityId},
        {"Advertise_pic", advertisePic},
        {"exchange", exchange},
        {"story", story},
        {"num", num},
    };
    for (auto& [key, text] : texts) result->set(key, text);
    return result;
}

void ActivityEventInfo::parse(const Dictionary* data) {
    if (!data) return;
    // An update may leave these out, and what was known before then stays.
    readPresent(data, {{"readyTime", gameClock(readyTime)},
                       {"beginTime", gameClock(beginTime)},
                       {"endTime", gameClock(endTime)},
                       {"id", id},
                       {"events", events},
                       {"target", target},
                       {"reward", reward}});
    readAll(data, {{"nextTime", gameClock(nextTime)}, {"nextRound", nextRound}});
    // The server counts phases from 0, so its phase 0 becomes 1 here. The 64-bit 1 makes the sum
    // 64 bits wide.
    curPhase = int64_t{1} + data->integer("curPhase");
    maxPhase = int64_t{1} + data->integer("maxPhase");
    rankReward = data->array("rankReward");
    // The alliance's rewards win when both keys are there.
    totalRankReward = data->array(data->has("allianceRankReward") ? "allianceRankReward" : "totalRankReward");
}

// Puts the fields back to their initial values, then gives both reward lists new empty arrays, so
// that they can be read before the next parse.
void ActivityEventInfo::reset() {
    *this = {};
    rankReward = Array::create();
    totalRankReward = Array::create();
}

void ActivityInfo::parse(const Dictionary* data) {
    readAll(data, {{"id", id},
                   {"st", gameClock(startTime)},
                   {"et", gameClock(endTime)},
                   {"t", type},
                   {"rewardFlag", rewardFlag},
                   {"lv", lv},
                   {"level", level},
                   {"score", score}});
    constexpr int growsWithCastle = 1;
    // Only type 1 falls back on the castle's level, and only when the server names none. It has to
    // happen before takeSteps, which chooses by level.
    if (!data->has("level") && type == growsWithCastle) level = city().getMainCityLv();

    // An action without points of its own gets its own number as its points: a lone 7 gives
    // actions[7] = 7.
    for (auto& [action, points] : rowsIn<int, std::optional<int>>(data->text("action"), "|;", rows::OrMore))
        actions[action] = points.value_or(action);
    takeSteps(data);
    board = data->dictionary("board")->array("1");
}

// The limits are the levels at which the next tier begins. With "10;20;30", level 9 gives tier 0,
// level 10 gives 1 and level 25 gives 2. The last limit is never compared, so level 40 stays in
// tier 2 as well. Without limits the tier is 0; the sum on the left of the comparison avoids
// subtracting from a size of zero.
size_t ActivityInfo::tier() const {
    auto limits = numbersIn<int>(lv, ";");
    size_t tier = 0;
    while (tier + 1 < limits.size() && limits[tier] <= level) ++tier;
    return tier;
}

void ActivityInfo::takeSteps(const Dictionary* data) {
    scores = Array::create();
    rewards = Array::create();
    auto ranges = CCCommonUtils::splitString(data->text("scoreRange"), "|");
    // A tier without a range of scores leaves both lists empty, which also clears the steps of an
    // earlier parse.
    if (tier() >= ranges.size()) return;
    // From "100;300|200;600", tier 1 takes 200 and 600.
    for (int points : numbersIn<int>(ranges[tier()], ";")) scores->add(points);

    // Prizes are keyed from "lv0" for the first tier, and hold one array for each step.
    auto* prizes = data->dictionary("prize")->array("lv" + std::to_string(tier()));
    // Steps that lack either a score or prizes are dropped.
    for (size_t step = 0; step < std::min(prizes->size(), scores->size()); ++step) {
        // The steps are flattened into one list. Two prizes at 100 points and one at 300 give
        // three entries that need 100, 100 and 300.
        for (auto* prize : recordsOf(prizes->array(step))) {
            auto* reward = Dictionary::create();
            reward->set("type", prize->text("type"));
            reward->set("value", prize->object("value"));
            reward->set("need", scores->integer(step));
            rewards->add(reward);
        }
    }
}

void ActivityNewEventInfo::parse(const Dictionary* data) {
    // "ct" is kept both as a time and as the text that came.
    readAll(data, {{"ct", seconds(time)}, {"ct", ctText}, {"t", type}});
    params = data->array("p");
    // Parsing into the same object again makes the news unread.
    isRead = false;
}

std::string ActivityNewEventInfo::getWorldActivityTypeStr(int kind) {
    static constexpr const char* names[] = {
        Text::worldEventMerchantsTown, Text::worldEventGoldRush,  Text::worldEventBarbarianRaid, Text::worldEventCaravan,
        Text::worldEventLostCastle,    Text::worldEventGreatHunt, Text::worldEventPilgrimage,    Text::worldEventBorderWar,
        Text::worldEventSiege,         Text::worldEventThroneWar, Text::worldEventTreasureHunt,  Text::worldEventDragonHunt};
    // The number is the position in the list, from 0. The signed size keeps the comparison with an
    // int right, and a number outside the list gives an empty name.
    return kind >= 0 && kind < std::ssize(names) ? textFor(names[kind]) : std::string();
}

namespace {

// Some lines name kinds of events, alliances and items by their numbers.

std::string eventOf(const std::string& kind) { return ActivityNewEventInfo::getWorldActivityTypeStr(intOf(kind)); }
std::string allianceOf(const std::string& id) { return nameInNews(MailContents::getAllianceName(id)); }
std::string itemOf(const std::string& id) { return tools().getToolInfoById(intOf(id)).getName(); }
std::string plain(const std::string& name) { return nameInNews(name); }

// The count of `words` is also the count of parameters that the news must bring. It may not exceed
// three, the room that getContent has.
struct NewsLine {
    const char* text;
    std::vector<std::string (*)(const std::string& parameter)> words;  // how each parameter reads
};

/// By the type of the news.
const NewsLine newsLines[] = {{Text::eventNewsBeginsIn, {eventOf, plain}},
                              {Text::eventNewsBegun, {eventOf}},
                              {Text::eventNewsFighterJoined, {plain}},
                              {Text::eventNewsDefeated, {plain}},
                              {Text::eventNewsAllianceRose, {plain, allianceOf, allianceOf}},
                              {Text::eventNewsAllianceFell, {plain, allianceOf, allianceOf}},
                              {Text::eventNewsPlaceTaken, {plain, plain}},
                              {Text::eventNewsPlaceLost, {plain, plain}},
                              {Text::eventNewsTakenFrom, {plain, plain, plain}},
                              {Text::eventNewsOver, {eventOf}},
                              {Text::eventNewsFound, {plain, itemOf}}};

}  // namespace

std::string ActivityNewEventInfo::getContent() const {
    if (type < 0 || type >= std::ssize(newsLines)) return {};
    // The type is the position in the table, so moving a line would change what existing news say.
    auto& line = newsLines[type];
    std::string words[3];
    // With a different number of parameters none is used, and the line appears with its gaps
    // empty. Type 4 needs three: the first is read as a plain name, the other two as ids of
    // alliances.
    if (params && params->size() == line.words.size()) {
        for (size_t i = 0; i < params->size(); ++i) words[i] = line.words[i](params->text(i));
    }
    return textFor(line.text, words[0], words[1], words[2]);
}
