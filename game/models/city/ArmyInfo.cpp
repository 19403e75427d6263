/*
 * Keeps the numbers of one soldier type in step with server records, and looks up its names, icons
 * and descriptions by `armyId` whenever they are asked for. Both the constructor and later replies
 * go through setArmyInfo, which leaves the end of a batch in training to setFinishiTime.
 * setEndTime later moves that end, or closes the batch and settles its soldiers.
 */
#include "game/models/city/ArmyInfo.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/models/Fields.h"

using namespace engine;

ArmyInfo::ArmyInfo(const Dictionary* data) {
    // This has to come first: it sets `armyId`, which the table lookup below needs, and it takes
    // the bonuses as integers, which the next step replaces with the full values.
    setArmyInfo(data);
    readAll(data, {{"health_add", healthAdd}, {"attack_add", attackAdd}, {"defence_add", defenceAdd}, {"id", small(armyIdNum)}});
    // Swaps the last digit d for 9 - d, so 107005 gives 107004, and 107004 leads back to 107005.
    mirrorId = armyIdNum / 10 * 10 + 9 - armyIdNum % 10;
    monsterId = rowFor(armyId)->text("monster_id");
}

void ArmyInfo::setArmyInfo(const Dictionary* data) {
    readPresent(data, {{"range", range},      {"id", armyId},          {"heal_silver", healSilver},
                       {"heal_res", healRes}, {"heal_time", healTime}, {"time", trainTime},
                       {"free", free},        {"item", itemId},        {"defen", defence},
                       {"defen", defence2},   {"move", move},          {"attack", attack},
                       {"pve", pve},          {"wood", wood},          {"food", food},
                       {"silver", silver},    {"iron", iron},          {"level", level},
                       {"load", load},        {"speed", speed},        {"march", march},
                       {"health", health},    {"power", power},        {"train", train},
                       {"position", position}});
    readAll(data, {{"curr_attack_add", currAttackAdd}, {"next_attack_add", nextAttackAdd}});

    // Unlike the list at log-in, replies name these bonuses in whole percent.
    if (data->has("health_add")) healthAdd = data->integer("health_add");
    if (data->has("attack_add")) attackAdd = data->integer("attack_add");
    if (data->has("defence_add")) defenceAdd = data->integer("defence_add");

    // Keeps the last two digits, which are the level: 423012 gives 12.
    if (data->has("building")) building = data->integer("building") % 100;
    if (data->has("strong")) strong = CCCommonUtils::splitString(data->text("strong"), ";");
    if (data->has("finish")) {
        // setFinishiTime does nothing when "finish" is empty, so clearing the time here is what
        // makes an empty value mean that no batch runs. A reply without the key leaves the known
        // end in place.
        finishTime = 0;
        setFinishiTime(data);
    }
}

void ArmyInfo::setFinishiTime(const Dictionary* data) {
    if (!data->text("finish").empty()) readAll(data, {{"finish", gameClock(finishTime)}, {"train", train}});
}

// With 100 soldiers free and 20 in training, a time of 0 gives 120 free and none in training; a
// silent end leaves 100 free. A second call with 0 adds nobody, as the batch is already empty. Any
// other time only moves the end.
void ArmyInfo::setEndTime(double time, bool silent) {
    if (time == 0) {
        if (!silent) free += train;
        train = 0;
    }
    finishTime = int64_t(time);
}

std::string ArmyInfo::getName() const { return CCCommonUtils::getNameById(armyId); }
std::string ArmyInfo::getIcon() const { return CCCommonUtils::getIcon(armyId); }
std::string ArmyInfo::getBodyIcon() const { return getIcon(); }
std::string ArmyInfo::getHeadIcon() const { return getIcon(); }
std::string ArmyInfo::getTypeSpecial() const { return rowFor(armyId)->text("type"); }
std::string ArmyInfo::getRank() const { return rowFor(armyId)->text("rank"); }
std::string ArmyInfo::getDesc() const { return textFor(rowFor(armyId)->text("description")); }

std::string ArmyInfo::getAttrIcon(int index) const { return pieceAt(rowFor(armyId)->text("featureicon"), ";", size_t(index)); }

// Replaces whatever `out` held with exactly two entries. With "a;b|c;d", index 1 picks "c;d" and
// gives "c" and "d". Unlike getDesc, it does not pass them through textFor.
void ArmyInfo::getAttrDesc(int index, std::vector<std::string>& out) const {
    auto feature = pieceAt(rowFor(armyId)->text("featuredescription"), "|", size_t(index));
    out = {pieceAt(feature, ";", 0), pieceAt(feature, ";", 1)};
}

TreatInfo::TreatInfo(const Dictionary* data) { readAll(data, {{"dead", dead}, {"id", id}, {"heal", heal}}); }
