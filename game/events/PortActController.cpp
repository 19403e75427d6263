/*
 * Keeps what the server has told of the rewards for online time, daily sign-in, a new player's
 * first days and the cargo, and turns its replies into items and news. A start method sends a
 * command from PortCommands, whose reply comes back to the matching end method; that one stores
 * the new state before it posts, so listeners can read the fields directly. `parseTimeDiv` has to
 * run before the online rewards are taken, because `timeLevels` decides how many of them are
 * looked up. A change of day resets the sign-in flags locally, without asking the server.
 */
#include "game/events/PortActController.h"

#include "engine/widgets/Label.h"
#include "game/app/GameController.h"
#include "game/app/News.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/common/PushSettings.h"
#include "game/common/Switches.h"
#include "game/events/News.h"
#include "game/events/PortCommands.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/rewards/RewardFlight.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/net/Sent.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/castle/Rooms.h"
#include "game/texts/events/Events.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;
using CCCommonUtils::castDict;

namespace {

/// Which data have come, as `News::portDataCame` tells.
enum PortData { OnlineTime = 1, Calendar = 2 };

// Shows the gain, not the item's total, and shows nothing when the gain is zero or less.
void flyItem(const Dictionary* item, bool withParticles) {
    constexpr float iconSize = 130, rise = 90;
    int64_t gain = Reward::gainOf(item);
    if (gain <= 0) return;

    auto* glow = Node::create();
    glow->setPosition(0, iconSize / 2);
    if (withParticles) addParticles(glow, "MallBag", 3);
    CCCommonUtils::createGoodsIcon(item->integer("itemId"), glow, {iconSize, iconSize});
    auto* amount = Label::create(fmt::format("+ {}", gain), "pve_fnt_boss.fnt", 20);
    amount->setAnchorPoint({0.5f, 0});

    auto* picture = Node::create();
    picture->addChild(glow);
    picture->addChild(amount);
    flyIntoBag(picture, withParticles ? rise : -rise);
}

}  // namespace

PortActController* PortActController::getInstance() { return PlayerObjects::get<PortActController>(); }

PortActController::PortActController() { observe(this, News::dayChanged, &PortActController::beginDay); }

// The newcomer's flag is cleared only while reward days remain. With seven rewards, day 6 reopens
// the claim, but after day 7 the flag stays 1 and `canPopNewRDView` stays false.
void PortActController::beginDay() {
    dailyStale = true;
    signedToday = vipSignedToday = 0;
    if (newPlayerDay < std::ssize(newPlayerRewards)) newPlayerSigned = 0;
}

// The map puts the levels in order of their number before they are packed into the vector, so
// level 1 lands at index 0. `startExchange` and `getLvByTime` depend on that position.
void PortActController::parseTimeDiv(const Dictionary* settings) {
    std::map<int, int> levels;
    readNumbered(settings, "k", levels);
    timeLevels.clear();
    for (auto [level, minutes] : levels) timeLevels.push_back(minutes);
}

void PortActController::startGetExchangeData(ExchangeAsker asker) { (new TimeExchangeInitCommand(asker))->sendAndRelease(); }

void PortActController::endGetExchangeData(const Dictionary* params, ExchangeAsker asker) {
    levelRewards.clear();
    takeOnlineTime(params->as<Dictionary>("onlineReward"));
    if (auto* table = params->as<Dictionary>("xml")) {
        // Rewards are looked up by level number, "rewardID1" for level 1. A level without an entry
        // is left out of `levelRewards`, so a reader must not expect one for every level.
        for (int level = 1; level <= std::ssize(timeLevels); ++level) {
            auto* rewards = table->as<Array>(fmt::format("rewardID{}", level));
            if (rewards) levelRewards[level] = make<TimeExInfo>(rewards, level);
        }
        if (!table->readIfPresent("castleLV", castleLevel)) castleLevel = city().getMainCityLv();
    }
    if (asker == ExchangeList) post(News::onlineTimeChanged);
    else post(News::portDataCame, IntValue::create(OnlineTime));  // nothing in the game asks for the port
}

// Levels count from 1 and the vector from 0: level 2 sends `timeLevels[1]`. The server is told the
// level's minutes, not its number.
bool PortActController::startExchange(int level) {
    if (level < 1 || level > std::ssize(timeLevels)) return false;
    return sent(new TimeExchangeCommand(timeLevels[size_t(level - 1)], int(getOnlineSeconds())));
}

void PortActController::endExchange(const Dictionary* params) {
    takeOnlineTime(params->as<Dictionary>("onlineReward"));
    giveAndTell(params->array("reward"));
    post(News::onlineTimeChanged);
}

void PortActController::correctOnlineTime(const Dictionary* params) {
    // A refusal that names only one of the two numbers is ignored, since the new sync time would
    // otherwise be paired with a stale count.
    if (!params->has("online") || !params->has("use")) return;
    takeOnlineTime(params);
    post(News::onlineTimeChanged);
}

void PortActController::takeOnlineTime(const Dictionary* count) {
    if (!count) return;
    readPresent(count, {{"use", usedOnlineSeconds}, {"online", onlineSeconds}});
    // Stamped together with the count, because `getOnlineSeconds` adds the time passed since this
    // moment. Without a count the old pair stays untouched.
    onlineSyncTime = unixTime();
}

// A count of 600 taken at time 1000 reads as 660 at time 1060. Before the first count it is 0.
int64_t PortActController::getOnlineSeconds() const { return onlineSyncTime ? onlineSeconds + unixTime() - onlineSyncTime : 0; }

// Finds the first level not yet reached; its index equals the number of levels reached, provided
// the minutes ascend. With levels of 10, 30 and 60 minutes, 1800 seconds give 2, for exactly 30
// minutes count as reached. Past the last level the result is the number of levels.
int PortActController::getLvByTime(int64_t seconds) const {
    return int(std::ranges::find_if(timeLevels, [=](int64_t minutes) { return minutes * 60 > seconds; }) - timeLevels.begin());
}

bool PortActController::isNewDay() const { return !isToday(onlineSyncTime); }

bool PortActController::isSignInOpen() const {
    bool isOffered = state().facebookGiftK7 == 1;
    return isOffered && !signedToday && !GuideController::share()->isInTutorial();
}

void PortActController::startGetDailyRwdData() { (new DailyRewardInitCommand)->sendAndRelease(); }

void PortActController::endGetDailyRwdData(const Dictionary* params) {
    dailyRewards.clear();
    readPresent(params, {{"currentDay", signInDay}, {"isValid", signedToday}, {"isVipValid", vipSignedToday}});
    dailyStale = false;
    for (auto* entry : recordsOf(params->array("loginReward"))) {
        auto* rewards = make<DailyRwdInfo>(entry);
        dailyRewards[rewards->day] = rewards;
    }
    // An empty calendar still updates the day and the flags above, but no screen is told of it.
    if (dailyRewards.empty()) return;
    post(News::portDataCame, IntValue::create(Calendar));
    portViewCounter = 0;
}

void PortActController::startGetCheckInRwd(bool vip, int num, int newNum, int oldNum) {
    theGame().callZtApi(fmt::format("action=loginDay_7rwd_{}", signInDay));
    (new DailyRewardCheckInCommand(vip, num, newNum, oldNum))->sendAndRelease();
}

void PortActController::endGetCheckInRwd(const Dictionary* params, bool vip) {
    readPresent(params, {{"day", signInDay}});
    // Keeps the day within the calendar: day 31 of 30 becomes 30. `isCalendarFull` compares for
    // equality and would miss a larger day.
    if (!dailyRewards.empty()) signInDay = std::min(signInDay, int(dailyRewards.size()));
    (vip ? vipSignedToday : signedToday) = 1;
    if (auto* rewards = params->as<Array>("reward")) {
        // Flies before the reward is granted, as an entry without "rewardAdd" needs. The claimed
        // flag is already set by now, which the test for a full calendar below relies on.
        flyReward(rewards, true);
        rewardKeeper().retReward(rewards);
        if (!vip && isCalendarFull()) CCCommonUtils::flyWarning(textFor(Text::signInCalendarComplete));
    }
    postCheckInEnd(vip);
}

void PortActController::postCheckInEnd(bool vip) { post(vip ? News::vipSignInClaimed : News::signInClaimed, boxed(signInDay)); }

// Null leaves the earlier rewards in place, while any other data replace the whole list. Entries
// lacking a day or a reward are skipped, so the size of the map may be smaller than the list sent.
void PortActController::initNewPlayerDailyRwdData(const Dictionary* data) {
    if (!data) return;
    takeNewPlayerDay(data);
    newPlayerRewards.clear();
    for (auto* entry : recordsOf(data->array("rewardInfo")))
        if (entry->has("day") && entry->has("reward")) newPlayerRewards[entry->integer("day")] = entry->array("reward");
}

void PortActController::startGetNewPlayerRD(const std::string& guideStep) {
    theGame().callZtApi(fmt::format("action=newplayer_7rwd_{}", newPlayerDay));
    (new NewPlayerRewardCommand(guideStep))->sendAndRelease();
}

void PortActController::endGetNewPlayerRD(const Dictionary* params) {
    takeNewPlayerDay(params->dictionary("signIn"));
    rewardFlights().retReward2(params->array("reward"), true);
    post(News::newcomerRewardClaimed);
}

void PortActController::takeNewPlayerDay(const Dictionary* data) {
    readPresent(data, {{"day", newPlayerDay}, {"signIn", newPlayerSigned}});
}

// Holds the view back while one particular quest is still open. After that it needs the switch, a
// list of rewards and a day not yet claimed.
bool PortActController::canPopNewRDView() const {
    constexpr auto questBefore = "2102501";
    auto& current = quests().currentQuests;
    if (current.contains(questBefore) && current.at(questBefore)->state == QuestState::Open) return false;
    return CCCommonUtils::isTestPlatformAndServer("guide_3") && !newPlayerRewards.empty() && newPlayerSigned == 0;
}

void PortActController::takeCargo(const Dictionary* cargo) {
    readPresent(cargo, {{"rewardTime", seconds(cargoTime)}, {"rewardInfo", cargoRewardInfo}});
}

bool PortActController::isCanRwd() const { return cargoOn && cargoTime > 0 && unixTime() >= cargoTime; }

void PortActController::startTimeRwd() { (new TimeRwdCommand)->sendAndRelease(); }

// Serves success and refusal alike, and tells them apart by "errorCode". The next cargo is taken
// first, so that whoever hears the news already sees the new time, and the device's notice is
// planned from it.
void PortActController::endTimeRwd(const Dictionary* params) {
    if (auto* cargo = params->as<Dictionary>("cargo")) {
        takeCargo(cargo);
        addPush();
    }
    if (params->text("errorCode").empty()) takeCargoReward(params);
    post(News::cargoClaimed, params->clone());  // also after a refusal: the chest is gone
}

void PortActController::takeCargoReward(const Dictionary* params) {
    rewardFlights().retReward2(params->array("sweepReward"), true);
    auto* goods = params->dictionary("reward")->array("goods");
    // Only the first item flies, though the loop below adds each one to the bag. It flies before
    // the adding, while its gain can still be worked out.
    flyItem(goods->dictionary(0), true);
    for (auto* item : recordsOf(goods)) tools().addTool(item);
}

// Plans a notice only for a cargo still on its way: one due at 5000 is announced 200 seconds ahead
// when it is 4800 now, and not at all from 5000 on.
void PortActController::addPush() const {
    int64_t wait = cargoTime - unixTime();
    if (!cargoOn || cargoTime <= 0 || wait <= 0) return;
    CCCommonUtils::planNotice(NoticeKind::Resources, noticeId, wait, textFor(Text::cargoHasArrived), "0", "16");
}

void PortActController::flyReward(const Array* rewards, bool withParticles) {
    auto isItem = [](auto& entry) { return castDict(entry)->integer("type") == Resource::Item; };
    auto* first = std::ranges::find_if(*rewards, isItem);
    // Rewards without an item among them, such as resources alone, fly nothing.
    if (first != rewards->end()) flyItem(castDict(*first)->dictionary("value"), withParticles);
}

void PortActController::flyToolReward(const Array* items, bool withParticles) {
    flyItem(items->dictionary(0)->dictionary("value"), withParticles);
}
