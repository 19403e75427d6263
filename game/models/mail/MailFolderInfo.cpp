/*
 * Reads the reports that folder mails gather: fights with monsters, gathering trips and shipments
 * from allies. A folder mail first reads itself as an ordinary mail, then merges its array of
 * reports into folderList through mergeRecords. The monster and gathering folders also copy a few
 * figures of the front report into themselves, and showNewestReport takes these again from the
 * list as it stands.
 */
#include "game/models/mail/MailFolderInfo.h"

#include "game/base/Lists.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/Fields.h"
#include "game/models/items/MergeRecords.h"
#include "game/world/WorldController.h"

using namespace engine;

void MailMonsterInfo::parse(const Dictionary* data) {
    auto *own = data->dictionary("att"), *monster = data->dictionary("def");
    readAll(data, {{"uid", uid}, {"type", type}, {"createTime", seconds(createTime)}, {"xy", xy}, {"ckf", ckf}});
    readPresent(data, {{"reportUid", reportUid}});
    readAll(own,
            {{"exp", exp}, {"hurt", hurt}, {"survived", survived}, {"dead", dead}, {"total", total}, {"powerLost", powerLost}});
    readAll(
        monster,
        {{"mmhp", monsterMaxHp}, {"mchp", monsterHp}, {"id", monsterId}, {"dead", monsterDead}, {"powerLost", monsterPowerLost}});
    // xy and ckf must have been read by now, since ckf picks the map on which xy becomes a tile.
    auto tile = world().getPointByMapTypeAndIndex(xy, MapType::ofReport(ckf));
    tileX = tileX2 = int(tile.x);
    tileY = tileY2 = int(tile.y);

    firstKill = data->integer("firstKill") == 1;
    // "stat" outranks the rest, and a first kill outranks the health left. Without either, "mchp"
    // 0 gives MonsterKilled and 40 gives MonsterSurvived.
    state = data->has("stat") ? Counted : firstKill ? FirstKill : monsterHp < 1 ? MonsterKilled : MonsterSurvived;

    monthReward = data->array("monthReward");
    // A copy, because the experience is added below. Added to the array in data, it would come
    // once more with each parse of the same data.
    rateReward = copyOf(data->array("rateReward"));
    if (exp > 0) {
        auto* experience = Dictionary::create();
        experience->set("type", CC_ITOA(int(Resource::Experience)));
        experience->set("value", CC_ITOA(exp));
        rateReward->add(experience);
    }

    atkHelpReport = data->array("atkHelpReport");
    defHelpReport = data->array("defHelpReport");
    atkHelper = data->array("atkHelper");
    defHelper = data->array("defHelper");
    atkReport = data->array("atkReport");
    defReport = data->array("defReport");
    atkWarEffect = data->array("atkWarEffect");
    dfWarEffect = data->array("dfWarEffect");
}

void MailResourceInfo::parse(const Dictionary* data) {
    isResource = data->flag("isResource");
    readAll(data, {{"uid", uid},
                   {"level", level},
                   {"pointId", pointId},
                   {"reason", reason},
                   {"createTime", seconds(createTime)},
                   {"ckf", ckf}});
    readPresent(data, {{"reward", reward}, {"drop", drop}});
}

void MailResourceHelpInfo::parse(const Dictionary* data) {
    readAll(data, {{"uid", uid},
                   {"fromName", fromName},
                   {"pic", pic},
                   {"alliance", alliance},
                   {"traderAlliance", traderAlliance},
                   {"level", level},
                   {"pointId", pointId},
                   {"createTime", seconds(createTime)}});
    // Without "reward" the field stays as it was, null in a new report. Otherwise only amounts
    // above 0 are kept: 5, 0 and 2 leave two entries.
    if (!data->has("reward")) return;
    reward = Array::create();
    for (auto& entry : *data->array("reward")) {
        auto* resource = dynamic_cast<Dictionary*>(entry.get());
        if (resource && resource->integer64("v") > 0) reward->add(resource);
    }
}

void MailMonsterCellInfo::parse(const Dictionary* data) {
    MailInfo::parse(data);
    auto listed = mergeRecords(folderList, data->array("monster"));
    // A record that brings no reports leaves the earlier figure in place.
    if (!listed.empty()) monsterExp = listed.front()->exp;
}

void MailMonsterCellInfo::showNewestReport() {
    if (!isEmpty()) monsterExp = folderList.front()->exp;
}

void MailResourceCellInfo::parse(const Dictionary* data) {
    MailInfo::parse(data);
    auto listed = mergeRecords(folderList, data->array("collect"));
    if (!listed.empty()) showNewest(*listed.front());
}

void MailResourceCellInfo::showNewestReport() {
    if (!isEmpty()) showNewest(*folderList.front());
}

// hasReward tells only that the array exists, not that it holds anything. Type and value are 0
// where no first entry is found.
void MailResourceCellInfo::showNewest(const MailResourceInfo& report) {
    auto* first = report.reward ? report.reward->as<Dictionary>(0) : nullptr;
    hasReward = bool(report.reward);
    firstRewardType = first ? first->integer("t") : 0;
    firstRewardValue = first ? first->integer("v") : 0;
}

void MailResourceHelpCellInfo::parse(const Dictionary* data) {
    MailInfo::parse(data);
    mergeRecords(folderList, data->array("collect"));
}
