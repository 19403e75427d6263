/*
 * Fills the records of an alliance's history, battle bulletin, monster siege and gifts from server
 * data, and turns history events into sentences. An event keeps its raw parameters when it is
 * parsed; the sentence is built only when getContent is called, which picks a text by the event's
 * type and checks the number of parameters before it uses them. That call also sets posX and posY,
 * so the place of an event is known only after its line has been asked for. The other records are
 * complete as soon as they are parsed.
 */
#include "game/models/alliance/AllianceEventInfo.h"

#include "engine/system/Json.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/NameTexts.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/rewards/RewardController.h"
#include "game/models/alliance/AllianceTerritoryInfo.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"

using namespace engine;

namespace {

// How one type of event becomes a sentence. The number of parameters must match exactly: one more
// or one fewer, and the line is shown without them.
struct Line {
    const char* text;
    size_t parameters;
    int place = -1;  // where its coordinates begin among the parameters; -1 for a line without a place
};

// Announcements and the two building events are missing here because getContent handles them
// before it looks into this table. A type that is in neither place gives an empty line.
const std::map<int, Line> lines{
    {AllianceEventType::GathererDrivenOut, {Text::historyGathererDrivenOut, 7, 3}},
    {AllianceEventType::MemberAttacked, {Text::historyMemberAttacked, 6, 2}},
    {AllianceEventType::Researched, {Text::historyResearchFinished, 3}},
    {AllianceEventType::Joined, {Text::historyMemberJoined, 2}},
    {AllianceEventType::Left, {Text::historyMemberLeft, 2}},
    {AllianceEventType::PrizeWon, {Text::historyPrizeWon, 6}},
    {AllianceEventType::TerritoryAttacked, {Text::historyTerritoryAttacked, 3, 0}},
    {AllianceEventType::TerritoryTaken, {Text::historyTerritoryTaken, 3, 0}},
    {AllianceEventType::TerritoryBurnt, {Text::historyTerritoryBurnt, 3, 0}},
    {AllianceEventType::DrivenFromTerritory, {Text::historyDrivenFromTerritory, 3, 0}},
    {AllianceEventType::BattleLost, {Text::historyBattleLost, 4, 1}},
};

/// An event of another version of the game may come with other parameters: its line then stands without them.
std::string lineWithoutParameters(const char* text) { return textFor(text, "", "", "", ""); }

/// The building that news are about: its kind stands second, its number or its resource third.
std::string buildingName(const Array& parameters) {
    constexpr int lastNumber = 5;  // news name no fortress or tower beyond it
    // The second parameter is the kind, the third the detail. A fortress with detail 3 and three
    // parameters in all gets its standard name; with detail 6 the name stays empty. The limit
    // holds for fortresses and towers alone, since for other kinds the detail is no such number.
    int type = parameters.integer(1), detail = parameters.integer(2);
    bool isNumbered = type == TerritoryType::Fortress || type == TerritoryType::Tower;
    bool isKnown = !isNumbered || (detail >= 1 && detail <= lastNumber);
    size_t expected = type == TerritoryType::Warehouse ? 2 : 3;
    return isKnown && parameters.size() == expected ? AllianceTerritoryInfo::standardName(type, detail) : std::string();
}

/// What a battle has brought: "Wood:1,500,Iron:20,". What an entry leaves out is as in the one before.
std::string rewardText(const Array* rewards) {
    std::string text;
    // Both values live outside the loop so that an entry can inherit them: after {t, v: 1500}, an
    // entry with only v: 20 counts for the same type.
    int type = -1;
    int64_t value = -1;
    for (auto* reward : recordsOf(rewards)) {
        readPresent(reward, {{"t", type}, {"v", value}});
        // A skipped entry still leaves its values behind for the next one, so an entry without "v"
        // after one with 0 is skipped as well.
        if (type == -1 || value <= 0) continue;
        text += rewardKeeper().getNameByType(type, int(value)) + ":" + CC_CMDITOA(value) + ",";
    }
    return text;
}

}  // namespace

void AllianceEventInfo::parse(const Dictionary* data) {
    // "ct" is read twice on purpose: once turned into seconds, once as the raw milliseconds.
    readAll(data, {{"ct", seconds(time)}, {"ct", ct}, {"t", type}, {"p", params}});
    if (!params) params = Array::create();
    viewFlag = false;
}

std::string AllianceEventInfo::getContent() {
    using namespace AllianceEventType;
    // A record that was created but never parsed, as an announcement may be, has no array yet; the
    // code below calls it without a check.
    if (!params) params = Array::create();
    // Cleared on each call, so that a line without a place, or one with the wrong number of
    // parameters, reports 0, 0 and not the place of an earlier call.
    posX = posY = 0;
    if (type == Announcement || type == Announcement2) return content;
    if (type == BuildingBegun || type == BuildingRemoved) return lineOfBuilding();

    auto* line = findIn(lines, type);
    if (!line) return {};
    // This must come before any parameter is read: the fixed indexes below rely on the count in
    // the table.
    if (params->size() != line->parameters) return lineWithoutParameters(line->text);
    if (line->place >= 0) readPlace(size_t(line->place));
    auto place = placeText({float(posX), float(posY)});
    auto part = [this](size_t index) { return params->text(index); };
    // The indexes follow the server's order for each type. For GathererDrivenOut, 1 is a name, 2
    // the resource, 3 and 4 the place, 5 and 6 a name with its alliance; index 0 is not shown.
    switch (type) {
        case GathererDrivenOut:
            return textFor(line->text, part(1), CCCommonUtils::getResourceProductByType(params->integer(2)), place,
                           nameWithAlliance(part(5), part(6)));
        case MemberAttacked: return textFor(line->text, part(1), place, nameWithAlliance(part(4), part(5)));
        case Researched: return textFor(line->text, part(1), CCCommonUtils::getNameById(part(2)));
        case PrizeWon: return textFor(line->text, part(1), CCCommonUtils::getNameById(part(5)));
        case Joined:
        case Left: return textFor(line->text, part(1));
        // These texts take their coordinates as plain parameters instead of the finished place
        // text: they are parts 0 and 1 for the territory events, 1 and 2 for BattleLost.
        default: return textFor(line->text, part(0), part(1), part(2), part(3));
    }
}

std::string AllianceEventInfo::lineOfBuilding() {
    bool isBegun = type == AllianceEventType::BuildingBegun;
    auto* text = isBegun ? Text::historyBuildingStarted : Text::historyBuildingRemoved;
    // Building events vary in length, so they are checked against a range: two to four parameters
    // for a start, two or three for a removal.
    size_t count = params->size(), most = isBegun ? 4 : 3;
    if (count < 2 || count > most) return lineWithoutParameters(text);

    auto builder = params->text(0);
    // Only a start can have four parameters: builder, kind, x and y. A banner with 120 and 340 at
    // the end sets posX and posY and gets the text with coordinates; "-1" in the third place means
    // that there are none to show.
    bool isPlacedBanner = count == 4 && params->integer(1) == TerritoryType::Banner && params->text(2) != "-1";
    if (!isPlacedBanner) return textFor(text, builder, buildingName(*params));
    readPlace(2);
    return textFor(Text::historyBuildingRaised, builder, textFor(Text::allianceBanner), CC_ITOA(posX), CC_ITOA(posY));
}

// Reads two neighbouring parameters, x first. Callers check the count beforehand, so a new entry
// in the table needs its place to be at least two below its number of parameters.
void AllianceEventInfo::readPlace(size_t index) {
    posX = params->integer(index);
    posY = params->integer(index + 1);
}

void AllianceFightInfo::parseInfo(const std::string& text) {
    // These two are reset even if the text cannot be read as a JSON object; the fields read below
    // then keep their former values.
    role = 0;
    selfIsAtt = false;
    if (auto* data = dynamic_cast<Dictionary*>(parseJson(text))) {
        readPresent(data, {{"time", time}, {"win", win}, {"type", type}});
        reward.clear();
        if (auto* attacker = data->as<Dictionary>("att")) {
            // "asn" fills two fields, here and for the defender, so both getters return the same
            // tag.
            readPresent(attacker, {{"name", attackName}, {"asn", attackAlliance}, {"asn", attAsn}});
            readAll(attacker, {{"aid", attackAID}, {"role", role}, {"monsterId", monsterId}});
            // The player's side is told by the alliance's id, so an attack by any fellow member
            // counts as an own one.
            selfIsAtt = attackAID == ownAlliance().uid;
            reward = rewardText(data->array("res"));
        }
        readPresent(data->as<Dictionary>("def"),
                    {{"name", defName}, {"asn", defAlliance}, {"asn", defAsn}, {"kill", defKill}, {"defAID", defAID}});
    }
    // No loot is shown as "0", whether the list was missing, empty or held only entries that were
    // skipped.
    if (reward.empty()) reward = "0";
}

void AllianceActivityInfo::parse(const Dictionary* data) {
    if (!data) return;
    // Times that a reply leaves out stay as they were, so a reply with the scores alone does not
    // wipe the schedule.
    readPresent(data, {{"activityST", gameClock(activityST)},
                       {"activityET", gameClock(activityET)},
                       {"siegeST", gameClock(siegeST)},
                       {"siegeET", gameClock(siegeET)},
                       {"nextRoundTime", gameClock(nextRoundTime)},
                       {"rewardTime", gameClock(rewardTime)}});
    readAll(data, {{"round", round},
                   {"x", x},
                   {"y", y},
                   {"monsterId", monsterId},
                   {"count", count},
                   {"userKill", userKill},
                   {"userRank", userRank},
                   {"allKill", allKill},
                   {"allRank", allRank},
                   {"state", state},
                   {"userState", userState}});
    monsterInfo = copyOf(data->array("monsterInfo"));
}

void AllianceGiftInfo::updateInfo(const Dictionary* data) {
    readAll(data, {{"id", id},
                   {"icon", icon},
                   {"desc", desc},
                   {"name", name},
                   {"giftId", giftId},
                   {"gifttype", gifttype},
                   {"giftlevel", giftlevel},
                   {"timeleft", timeleft},
                   {"valid", valid},
                   {"item", item},
                   {"exp", exp},
                   {"para", para}});
}
