/*
 * Builds a quest in two steps that share the id: parse takes the fixed part from the data table
 * and resets the progress, then parseServerDic lays the player's progress over it. Both turn the
 * seconds of time quests into the minutes or hours that players read, so the count and its goal
 * stay in the same unit.
 */
#include "game/models/quests/QuestInfo.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/Fields.h"
#include "game/models/items/RewardInfo.h"

using namespace engine;

namespace {

/// Quests about time count seconds in the data table and on the server, but minutes or hours for players.
int secondsPerStep(int64_t id) {
    constexpr int64_t minutesQuest = 2302301, firstHoursQuest = 2302302, lastHoursQuest = 2302309;
    if (id == minutesQuest) return 60;
    // A goal of 7200 for quest 2302302 becomes 2 hours, while the ids outside the time quests get
    // 1 and keep their numbers.
    return id >= firstHoursQuest && id <= lastHoursQuest ? 3600 : 1;
}

/// The quests of the campaign show a monster's skeleton where others have a picture.
bool isCampaignQuest(int64_t id) { return id >= 2600000 && id <= 2699999; }

}  // namespace

void QuestInfo::parse(const Dictionary* item) {
    readAll(item, {{"id", id}, {"guide", guide}});
    const int64_t number = integerOf(id);
    // A negative id ends the reading here, with only the id and guide filled.
    if (number < 0) return;

    std::string target, count;
    readAll(item, {{"type", type},
                   {"type1", type1},
                   {"type2", type2},
                   {"Order", order},
                   {"order1", order1},
                   {"order2", order2},
                   {"go", go},
                   {"gotype", gotype},
                   {"goTaskGuide", goTaskGuide},
                   {"icon1", icon1},
                   {"icon2", icon2},
                   {"rewardshow", rewardshow},
                   {"profile", profile},
                   {"name", name},
                   {"name1", name1},
                   {"arm", arm},
                   {"target", target},
                   {"para2", count}});
    // The campaign's name belongs to a skeleton and must stay without a picture's extension.
    if (!icon1.empty() && !isCampaignQuest(number)) icon1 += ".png";
    if (!icon2.empty()) icon2 += ".png";
    // Quest 2302301 gives group 23 and index 1.
    idGroup = int(number / 100 % 100);
    idIndex = int(number % 100);
    para2 = count.empty() ? 999999 : integerOf(count) / secondsPerStep(number);

    targetText = textFor(target);
    auto shownCount = CC_CMDITOA(para2);
    nameText = textFor(name, shownCount, shownCount);  // translations call it {0} or {1}

    // Parsing again wipes these, so the server's data has to be applied afterwards; the state is
    // left alone.
    num = 0;
    day = 0;
    sdType = dayType = -1;
    currPhase = maxPhase = 0;
}

void QuestInfo::parseServerDic(const Dictionary* data) {
    if (!data) return;
    readPresent(data, {{"state", state},
                       {"currPhase", currPhase},
                       {"maxPhase", maxPhase},
                       {"day", day},
                       {"dayType", dayType},
                       {"sdType", sdType}});
    // Scaling happens only when a new number has arrived; otherwise each update would divide the
    // stored one again.
    if (data->readIfPresent("num", num)) num /= secondsPerStep(integerOf(id));
    if (auto* reward = data->as<Array>("reward")) rewards = rewardsInOrder(reward);
}
