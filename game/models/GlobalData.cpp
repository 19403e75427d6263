/*
 * Holds the one game state and answers questions that combine several of its parts. The state is
 * built on first use, when the constructor seeds the random numbers and copies its settings from
 * the data table; purging drops it, and the next call of shared() builds a fresh one. The
 * remaining methods keep nothing: they work out each answer from the current members, the data
 * table, the city and the world.
 */
#include "game/models/GlobalData.h"

#include "engine/system/Clock.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "game/base/text/Utf8Utils.h"
#include "game/buildings/FunBuildController.h"
#include "game/items/ToolController.h"
#include "game/models/city/MilitiaWindow.h"
#include "game/models/city/TrainInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/State.h"
#include "game/models/world/RankInfo.h"
#include "game/world/WorldController.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <ctime>

using namespace engine;

namespace {

std::unique_ptr<GlobalData> theState;

/// Channels of Chinese stores are named after them: "cn_" and the store.
bool isChineseStore(const std::string& channel) { return channel.size() > 3 && channel.starts_with("cn_"); }

int minuteOfDay() { return secondOfDay() / 60; }

}  // namespace

GlobalData* GlobalData::shared() {
    // theState is set only after the constructor has returned, so a constructor that called
    // shared() would start building a second state.
    if (!theState) theState = std::make_unique<GlobalData>();
    return theState.get();
}

void GlobalData::purgeData() {
    logInfo("GlobalData::purgeData()");
    // Pointers and references taken from shared() before this are dangling afterwards, so they
    // have to be fetched again.
    theState.reset();
}

GlobalData::GlobalData() {
    initRand();
    delayShareTime = rowFor("delay_share_time")->integer("time");
    getDatabaseLocal();
}

// Defined here because the header only declares MailInfo and TrainInfo, whose full types are
// included in this file.
GlobalData::~GlobalData() = default;

void GlobalData::getDatabaseLocal() {
    headPics = CCCommonUtils::splitString(rowFor("head_pic")->text("pic"), ",");
    cityPics = CCCommonUtils::splitString(rowFor("world_citypic")->text("pic"), ",");
    fishItems = CCCommonUtils::splitString(rowFor("FishInformationItem")->text("item"), "|");
    villagePercent = rowFor("villagePecent")->number("pencent");
    gameVersion = rowFor("game_version")->integer("on");
}

void GlobalData::initRand() {
    srand48(engine::Clock::shared().wallTime() / 1000 + 11);
    battleSpeed = 1;
}

// The upper end is left out: 3 and 6 give 3, 4 or 5. An empty or reversed range gives min, which
// also avoids a division by zero. The difference is taken in 64 bits, as it can exceed an int.
int GlobalData::getRand(int min, int max) { return max > min ? int(min + lrand48() % (int64_t(max) - min)) : min; }

bool GlobalData::isGoogle() { return shared()->analyticID == "market_global"; }

// "cn1" has no underscore and so is not matched as a Chinese store; it needs its own test and,
// unlike those stores, does not make needLogin() true.
bool GlobalData::isChinaPlatForm() const { return analyticID == "cn1" || isXiaoMiPlatForm(); }

bool GlobalData::isXiaoMiPlatForm() const { return analyticID == "tencent" || isChineseStore(analyticID); }

bool GlobalData::isWeiboEnabled() const {
    return analyticID == "cn1" || (analyticID == "AppStore" && localization().getLanguageFileName() == "zh_CN");
}

bool GlobalData::isVKEnabled() const {
    return (isGoogle() || analyticID == "AppStore") && localization().getLanguageFileName() == "ru";
}

int GlobalData::getInputStrLength(const std::string& text) const {
    constexpr std::string_view invisible = "\xE2\x80\x86";  // a thin space that keyboards add while a character is composed
    int length = 0;
    for (std::string_view rest = text; !rest.empty();) {
        length += !rest.starts_with(invisible);
        // A character cut off at the end of the text can claim more bytes than are left, and
        // removing more than there are is undefined, hence the limit.
        rest.remove_prefix(std::min(rest.size(), size_t(Utf8Utils::fetch_utf_length(rest))));
    }
    return length;
}

bool GlobalData::checkIsHaveEnter(const std::string& text) const { return text.find_first_of("\n\r") != std::string::npos; }

std::string GlobalData::getServerIp() const {
    auto& own = Settings::shared().firstServer;
    // An address in the settings takes precedence; the data table is asked only when that one is
    // empty.
    auto address = own.empty() ? rowFor("SERVER_IP")->text("ip") : own;
    logInfo("getServerIp() ={}", address);
    return address;
}

std::string GlobalData::getZodiacSprByPos(int pos, const std::string& attribute) const {
    std::string found;
    // The search runs on after a match, so the last palace with this position wins; without a
    // match the text stays empty.
    for (auto* palace : recordsOf(groupFor("Palace")))
        if (palace->integer("index") == pos) found = palace->text(attribute);
    return found;
}

bool GlobalData::checkVipCanOpen() {
    constexpr int items[] = {209171, 209170, 200370, 200371, 200372, 200373, 200374};
    bool isHeld = std::ranges::any_of(items, [](int id) { return tools().getToolInfoById(id).getCNT() > 0; });
    // An end time of 0 counts as over, so a player who has never had the state qualifies as well.
    return isHeld && shared()->playerInfo.vipEndTime <= shared()->getWorldTime();
}

int GlobalData::getMaxRankLevel() {
    constexpr int unranked = 2;
    int barracksLevel = city().getMaxLvByType(BuildingType::Barracks);
    int64_t highest = 0;
    for (auto& [id, army] : shared()->armyList) {
        bool isRanked = integerOf(army.getTypeSpecial()) != unranked;
        // With barracks of level 10, a rank 3 type that needs level 7 counts and a rank 5 type
        // that needs level 13 does not, giving 3. If nothing qualifies the result is 0.
        if (isRanked && army.building <= barracksLevel) highest = std::max(highest, integerOf(army.getRank()));
    }
    return int(highest);
}

int GlobalData::getVillageMaxSize() {
    int castleLevel = city().getMainCityLv();
    auto& state = *shared();
    // Each level reached adds one: limits of 10, 15 and 20 with a castle of 16 give 2. Limits that
    // are still 0 count as reached.
    return (castleLevel >= state.villageOpenLevel1) + (castleLevel >= state.villageOpenLevel2) +
           (castleLevel >= state.villageOpenLevel3);
}

int GlobalData::getVillageCurrentNum() {
    return int(std::ranges::count_if(shared()->imperialInfo, [](auto& entry) {
        auto& building = entry.second;
        // A village entry without a uuid is not counted.
        return building.isVillage() && !building.uuid.empty();
    }));
}

double GlobalData::nextGetMilitiaMan() const {
    int now = minuteOfDay();
    for (auto& window : militiaWindows(militiaTimes)) {
        // Only a start later than now counts. With "480-540|1200-1260", minute 500 gives 1200
        // although a window is open, and minute 1200 gives 0.
        if (now < window.start) return window.start;
    }
    return 0;
}

bool GlobalData::isCanGetMilitiaMan() const {
    // Both times are cut to whole seconds, so 5100 and 5900 are the same moment and a second
    // collection within it is refused.
    if (std::floor(mapTime() / 1000) <= std::floor(world().lastMilitiaTime / 1000)) return false;
    int now = minuteOfDay();
    // Both ends belong to the window: in 480-540, minute 540 still counts and 541 does not.
    return std::ranges::any_of(militiaWindows(militiaTimes),
                               [&](auto& window) { return window.start <= now && now <= window.end; });
}
