#include "game/models/GlobalData.h"

#include "game/app/LocalController.h"
#include "game/common/Strings.h"
#include "game/common/Utf8Utils.h"
#include "game/models/AchievementInfo.h"
#include "game/models/EquipInfo.h"
#include "game/models/MailInfo.h"
#include "game/models/RankInfo.h"
#include "game/models/TrainInfo.h"

#include <cstdlib>
#include <ctime>

using namespace engine;

namespace {

std::unique_ptr<GlobalData> theState;

/// Channels of Chinese stores are named after them: "cn_" and the store.
bool isChineseStore(const std::string& channel) { return channel.size() > 3 && channel.starts_with("cn_"); }

}  // namespace

GlobalData* GlobalData::shared() {
    if (!theState) theState = std::make_unique<GlobalData>();
    return theState.get();
}

void GlobalData::purgeData() {
    logInfo("GlobalData::purgeData()");
    theState.reset();
}

GlobalData::GlobalData() {
    initRand();
    delayShareTime = itemFor("delay_share_time")->integer("time");
    getDatabaseLocal();
}

GlobalData::~GlobalData() = default;

void GlobalData::getDatabaseLocal() {
    headPics = CCCommonUtils::splitString(itemFor("head_pic")->text("pic"), ",");
    cityPics = CCCommonUtils::splitString(itemFor("world_citypic")->text("pic"), ",");
    fishItems = CCCommonUtils::splitString(itemFor("FishInformationItem")->text("item"), "|");
    villagePercent = itemFor("villagePecent")->number("pencent");
    gameVersion = itemFor("game_version")->integer("on");
}

void GlobalData::initRand() {
    srand48(std::time(nullptr) + 11);
    battleSpeed = 1;
}

int GlobalData::getRand(int min, int max) { return max > min ? int(min + lrand48() % (int64_t(max) - min)) : min; }

bool GlobalData::isGoogle() { return shared()->analyticID == "market_global"; }

bool GlobalData::isChinaPlatForm() const { return analyticID == "cn1" || isXiaoMiPlatForm(); }

bool GlobalData::isXiaoMiPlatForm() const { return analyticID == "tencent" || isChineseStore(analyticID); }

bool GlobalData::isWeiboEnabled() const {
    return analyticID == "cn1" || (analyticID == "AppStore" && LocalController::shared()->getLanguageFileName() == "zh_CN");
}

bool GlobalData::isVKEnabled() const {
    return (isGoogle() || analyticID == "AppStore") && LocalController::shared()->getLanguageFileName() == "ru";
}

int GlobalData::getInputStrLength(const std::string& text) const {
    constexpr std::string_view invisible = "\xE2\x80\x86";  // a thin space that keyboards add while a character is composed
    int length = 0;
    for (std::string_view rest = text; !rest.empty();) {
        length += !rest.starts_with(invisible);
        rest.remove_prefix(std::min(rest.size(), size_t(Utf8Utils::fetch_utf_length(rest))));
    }
    return length;
}

bool GlobalData::checkIsHaveEnter(const std::string& text) const { return text.find_first_of("\n\r") != std::string::npos; }

std::string GlobalData::getServerIp() const {
    auto address = itemFor("SERVER_IP")->text("ip");
    logInfo("getServerIp() ={}", address);
    return address;
}

std::string GlobalData::getZodiacSprByPos(int pos, const std::string& attribute) const {
    std::string found;
    auto* table = LocalController::shared()->DBXMLManager();
    if (!table) return found;
    for (auto& [id, item] : *table->getGroupByKey("Palace")) {
        auto* palace = dynamic_cast<Dictionary*>(item.get());
        if (palace && palace->integer("index") == pos) found = palace->text(attribute);
    }
    return found;
}
