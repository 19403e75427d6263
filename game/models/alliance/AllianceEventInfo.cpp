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

/// The building that news are about: its kind stands second, its number or its resource third.
std::string buildingName(const Array& parameters) {
    int type = parameters.integer(1), detail = parameters.integer(2);
    bool isNumbered = type == TerritoryType::Fortress || type == TerritoryType::Tower;
    bool isKnown = !isNumbered || (detail >= 1 && detail <= 5);
    size_t expected = type == TerritoryType::Warehouse ? 2 : 3;
    return isKnown && parameters.size() == expected ? AllianceTerritoryInfo::standardName(type, detail) : std::string();
}

/// What a battle has brought: "Wood:1,500,Iron:20,".
std::string rewardText(const Array* rewards) {
    std::string text;
    int type = -1;
    int64_t value = -1;
    for (auto* reward : recordsOf(rewards)) {
        readPresent(reward, {{"t", type}, {"v", value}});
        if (type == -1 || value <= 0) continue;
        text += rewardKeeper().getNameByType(type, int(value)) + ":" + CC_CMDITOA(value) + ",";
    }
    return text;
}

}  // namespace

void AllianceEventInfo::parse(const Dictionary* data) {
    readAll(data, {{"ct", seconds(time)}, {"ct", ct}, {"t", type}, {"p", params}});
    if (!params) params = Array::create();
    viewFlag = false;
}

std::string AllianceEventInfo::getContent() {
    if (!params) params = Array::create();
    posX = posY = 0;
    const size_t count = params->size();
    auto part = [this](size_t index) { return params->text(index); };
    auto rememberPlace = [this](size_t index) {
        posX = params->integer(index);
        posY = params->integer(index + 1);
    };
    auto placeAt = [&](size_t index) {
        rememberPlace(index);
        return placeText({float(posX), float(posY)});
    };
    // An event of another version of the game may come with other parameters: its line then stands without them.
    auto bare = [](const char* key) { return textFor(key, "", "", "", ""); };

    switch (type) {
        case 0:
            if (count != 7) return bare(Text::historyGathererDrivenOut);
            return textFor(Text::historyGathererDrivenOut, part(1), CCCommonUtils::getResourceProductByType(params->integer(2)),
                           placeAt(3), nameWithAlliance(part(5), part(6)));
        case 1:
            return count == 6 ? textFor(Text::historyMemberAttacked, part(1), placeAt(2), nameWithAlliance(part(4), part(5)))
                              : bare(Text::historyMemberAttacked);
        case 2:
            return count == 3 ? textFor(Text::historyResearchFinished, part(1), CCCommonUtils::getNameById(part(2)))
                              : bare(Text::historyResearchFinished);
        case 3: return count == 2 ? textFor(Text::historyMemberJoined, part(1)) : bare(Text::historyMemberJoined);
        case 4: return count == 2 ? textFor(Text::historyMemberLeft, part(1)) : bare(Text::historyMemberLeft);
        case announcement:
        case 6: return content;
        case 8:
            return count == 6 ? textFor(Text::historyPrizeWon, part(1), CCCommonUtils::getNameById(part(5)))
                              : bare(Text::historyPrizeWon);
        case 9:
            if (count < 2 || count > 4) return bare(Text::historyBuildingStarted);
            if (count == 4 && params->integer(1) == TerritoryType::Banner && part(2) != "-1") {
                rememberPlace(2);
                return textFor(Text::historyBuildingRaised, part(0), textFor(Text::allianceBanner), std::to_string(posX),
                               std::to_string(posY));
            }
            return textFor(Text::historyBuildingStarted, part(0), buildingName(*params));
        case 10:
            return count == 2 || count == 3 ? textFor(Text::historyBuildingRemoved, part(0), buildingName(*params))
                                            : bare(Text::historyBuildingRemoved);
        case 11:
        case 12:
        case 13:
        case 14: {
            constexpr const char* keys[] = {Text::historyTerritoryAttacked, Text::historyTerritoryTaken,
                                            Text::historyTerritoryBurnt, Text::historyDrivenFromTerritory};
            if (count != 3) return bare(keys[type - 11]);
            rememberPlace(0);
            return textFor(keys[type - 11], part(0), part(1), part(2));
        }
        case 15:
            if (count != 4) return bare(Text::historyBattleLost);
            rememberPlace(1);
            return textFor(Text::historyBattleLost, part(0), part(1), part(2), part(3));
        default: return {};
    }
}

void AllianceFightInfo::parseInfo(const std::string& text) {
    role = 0;
    selfIsAtt = false;
    if (auto* data = dynamic_cast<Dictionary*>(parseJson(text))) {
        readPresent(data, {{"time", time}, {"win", win}, {"type", type}});
        reward.clear();
        if (auto* attacker = data->as<Dictionary>("att")) {
            readPresent(attacker, {{"name", attackName}, {"asn", attackAlliance}, {"asn", attAsn}});
            readAll(attacker, {{"aid", attackAID}, {"role", role}, {"monsterId", monsterId}});
            selfIsAtt = attackAID == ownAlliance().uid;
            reward = rewardText(data->array("res"));
        }
        readPresent(data->as<Dictionary>("def"),
                    {{"name", defName}, {"asn", defAlliance}, {"asn", defAsn}, {"kill", defKill}, {"defAID", defAID}});
    }
    if (reward.empty()) reward = "0";
}

void AllianceActivityInfo::parse(const Dictionary* data) {
    if (!data) return;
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
