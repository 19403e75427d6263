/*
 * Keeps one achievement for each series and raises the medals by what these have reached. Lists
 * from the server and replies to claims both go through `updateAchievement`, where `replaces`
 * settles which record stands for the series, while `completedAchievements` collects the claimed
 * ids whichever record wins. Reports to the games service are drawn from that set, so they are put
 * off until a list has been loaded. News are posted once a whole list or reply has been worked in.
 */
#include "game/quests/AchievementController.h"

#include "engine/system/Json.h"
#include "game/base/java/JavaCall.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/channel/AppLibHelper.h"
#include "game/channel/News.h"
#include "game/models/quests/QuestInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/purchase/Billing.h"
#include "game/quests/AchievementCommands.h"
#include "game/quests/News.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

constexpr auto gamesService = "com/brask/of/util/MyGooglePlusUtil";

/// Leads the player to a screen of the platform, or says that there is none.
void openPlatform(const char* service, const char* method) {
    if (!callJava(service, method)) CCCommonUtils::flyWarning(textFor(Text::cannotBeDoneHere));
}

/// A series shows the first achievement that is still to be claimed, else the last one that was.
bool replaces(const AchievementInfo& candidate, const AchievementInfo& held) {
    // When either one is invisible, only a visible candidate gets the place; an invisible one
    // loses even to another invisible one.
    if (!candidate.visible || !held.visible) return candidate.visible;
    // A claimed candidate pushes out only a claimed record whose `show` is not higher: claimed 8
    // replaces claimed 5, but never an unclaimed 5.
    if (candidate.state == QuestState::Claimed) return held.state == QuestState::Claimed && held.show <= candidate.show;
    // An unclaimed candidate beats any claimed record, and an unclaimed one with a higher `show`.
    // Of 6 and 10, both unclaimed, 6 therefore stays in whichever order they arrive.
    return held.state == QuestState::Claimed || candidate.show < held.show;
}

MedalInfo& medalIn(AchievementController::Medals& medals, const std::string& id) {
    // An entry that exists is left untouched, so `initData` runs once for each id and cannot wipe
    // out a level already set.
    auto [entry, isNew] = medals.try_emplace(id);
    if (isNew) entry->second.initData(id);
    return entry->second;
}

/// All medals there are, with those of a list earned.
AchievementController::Medals medalsWith(const Array* earned) {
    AchievementController::Medals medals;
    // The whole group goes in first, not yet earned, so that the loop below can tell known ids
    // from others.
    for (auto& [id, item] : *groupFor("medal")) medalIn(medals, id);
    for (auto* entry : recordsOf(earned)) {
        auto id = entry->text("id");
        if (id.empty()) continue;
        // Has to be asked before `medalIn`, which adds a missing id and would make every medal
        // look known.
        bool isKnown = medals.contains(id);
        auto& medal = medalIn(medals, id);
        medal.isGot = isKnown;
        medal.level = isKnown ? entry->integer("level") : 0;
    }
    return medals;
}

std::vector<std::string> idsOf(const AchievementController::Medals& medals) {
    std::vector<std::string> ids;
    // Medals whose numeric id is not above 0 are left out. The map sorts ids as text, so "10"
    // comes before "9".
    for (auto& [id, medal] : medals)
        if (medal.id > 0) ids.push_back(id);
    return ids;
}

std::vector<float> coloursOf(std::vector<float> bytes) {
    // Brings parts of 0 to 255 into the range 0 to 1: 255 becomes 1, 100 about 0.39. The list was
    // passed by value, so the caller's own is not changed.
    for (auto& part : bytes) part /= 255;
    return bytes;
}

}  // namespace

AchievementController* AchievementController::getInstance() { return PlayerObjects::get<AchievementController>(); }

AchievementController::AchievementController() {
    observe(this, News::platformAnswered, &AchievementController::postCompleteAchievement);
    observe(this, News::castleOpensMore, &AchievementController::getDataFromServer);  // a larger castle shows more
}

// Setting `isFirstOpen` again lets `firstOpenPopup` report once more after the next log-in. With
// `isDataLoaded` false, a report to the platform waits for a fresh list.
void AchievementController::purgeData() {
    isDataLoaded = false;
    isFirstOpen = true;
    achievements.clear();
    completedAchievements.clear();
    myMedals.clear();
    otherMedals.clear();
}

void AchievementController::getDataFromServer() { (new AchieveGetCommand)->sendAndRelease(); }

void AchievementController::getMedalDataFormServer() { (new MedalInitCommand)->sendAndRelease(); }

void AchievementController::firstOpenPopup() {
    // The flag is read and cleared in one step, so further calls send nothing until `purgeData`
    // sets it again.
    if (std::exchange(isFirstOpen, false)) (new AchieveFindCmd)->sendAndRelease();
}

/// Saves the medal, with which the player is shown at once. When the server refuses it, only the log-in data tell which one he
/// wears.
void AchievementController::changePlayerMedalId() { sendOrDoubt(new MedalSaveCommand(state().medalId)); }

void AchievementController::getReward(const std::string& id, Callback* onEnd) {
    doWhenComplete(id);
    auto* command = new AchieveGetRewardCommand(id);
    command->setCallback(onEnd);
    command->sendAndRelease();
}

void AchievementController::endGetData(const Array* list) {
    // The order matters: the flag must be set before the pending report, which would otherwise put
    // itself off again, and the list must be worked in first, as it supplies the claimed ids to
    // report.
    isDataLoaded = true;
    updateAchievement(list);
    if (isPlatformPostPending) postCompleteAchievementToGoogle();
}

void AchievementController::endGetReward(const std::string& id, const Dictionary* next) {
    completedAchievements.insert(id);
    auto held = achievements.find(getKeyByItemId(id));
    // Marking the held record as claimed clears the way for the next one. With `show` 5 still
    // unclaimed, `replaces` would turn down a next achievement with `show` 8. The ids are compared
    // because the series may by now hold another achievement.
    if (held != achievements.end() && held->second->id == id) held->second->state = QuestState::Claimed;
    // No news yet: they are posted below, once for the whole claim.
    updateAchievement(next, false);
    post(News::achievementChanged);
    updateMyMedalInfo();
}

void AchievementController::updateAchievement(const Dictionary* data, bool notify) {
    auto seriesKey = data ? getKeyByItemId(data->text("id")) : "";
    // Null data and an achievement without a series both end here, before the map could gain an
    // entry for them.
    if (seriesKey.empty()) return;
    // This adds an empty entry for a new series. It never stays empty, as the candidate is always
    // taken where nothing is held; other methods rely on that and use the records without a check
    // for null.
    auto& held = achievements[seriesKey];
    bool isHeld = held && held->id == data->text("id");
    // The achievement already held is updated in place and keeps its spot without being judged by
    // `replaces`. Any other gets a record of its own, which has to win the spot.
    auto* candidate = isHeld ? held.get() : make<AchievementInfo>();
    candidate->updateData(data);
    // Done before the candidate can be turned down, so the set also knows claimed achievements
    // that their series no longer shows.
    if (candidate->state == QuestState::Claimed) completedAchievements.insert(candidate->id);
    else completedAchievements.erase(candidate->id);  // a reply to another claim may have passed for this one's

    if (held && !isHeld && !replaces(*candidate, *held)) return;
    held = candidate;
    if (notify) post(News::achievementChanged);
}

void AchievementController::updateAchievement(const Array* list) {
    for (auto* achievement : recordsOf(list)) updateAchievement(achievement, false);
    post(News::achievementChanged);
}

std::string AchievementController::getKeyByItemId(const std::string& id) const { return rowFor(id)->text("series"); }

std::vector<std::string> AchievementController::getVisbleAchievement() const {
    auto now = double(unixTime());
    std::vector<std::string> keys;
    for (auto& [key, achievement] : achievements) {
        // Both ends of the period count. A finished achievement is listed outside it as well, so
        // that it can still be claimed.
        bool isOnOffer = achievement->start <= now && now <= achievement->end;
        if (achievement->visible && (isOnOffer || achievement->state == QuestState::Finished)) keys.push_back(key);
    }
    return keys;
}

void AchievementController::refreshAllAchievementVisibleFlag() {
    bool hasChanged = false;
    // `|=` calls `refreshVisibleFlag` on each record; a short-circuiting `||` would skip the rest
    // after the first change.
    for (auto& [key, achievement] : achievements) hasChanged |= achievement->refreshVisibleFlag();
    if (hasChanged) post(News::achievementShown);
}

int AchievementController::castleForNext(const AchievementInfo& achievement) {
    // Looks for the row one level up in the same series: for level 3 it is the row of level 4,
    // whose "show" is the answer.
    for (auto* row : recordsOf(groupFor("achievement")))
        if (row->integer("series") == achievement.seriesNum && row->integer("level") == achievement.level + 1)
            return row->integer("show");
    return 0;
}

int AchievementController::getRewardAchieve() const {
    return int(std::ranges::count_if(achievements, [](auto& series) { return series.second->state == QuestState::Finished; }));
}

float AchievementController::getAchieveProgress() const {
    // Finished ones are not in the claimed set, so the two counts add up without overlap: 3
    // finished and 7 claimed of 40 give 0.25. The minimum below keeps the share at 1 if more ids
    // are claimed than the table has rows.
    size_t all = groupFor("achievement")->size(), reached = size_t(getRewardAchieve()) + completedAchievements.size();
    return all == 0 ? 0 : float(std::min(reached, all)) / float(all);
}

void AchievementController::initMedalInfo(const Array* earned) {
    myMedals = medalsWith(earned);
    // Without a list the medals start unearned and are raised from the achievements alone; with
    // one, the server's levels stand.
    if (!earned) updateMyMedalInfo();
}

void AchievementController::getOtherMedalInfo(const Array* earned) { otherMedals = medalsWith(earned); }

void AchievementController::updateMyMedalInfo() {
    for (auto& [key, achievement] : achievements) {
        if (achievement->medal.empty()) continue;
        auto& medal = medalIn(myMedals, achievement->medal);
        // A claimed achievement counts with its own level, an unclaimed one with the level before:
        // level 4 gives 4 once claimed and 3 until then. The maximum keeps a higher level that is
        // already known.
        medal.level = std::max(medal.level, achievement->level - (achievement->state == QuestState::Claimed ? 0 : 1));
        // The mark is only ever set here, never taken back.
        if (medal.level >= MedalInfo::earningLevel) medal.isGot = true;
    }
    post(News::medalsCounted);
}

std::vector<std::string> AchievementController::getMyMedalInfo() const { return idsOf(myMedals); }

std::vector<std::string> AchievementController::getOtherMedalInfo() const { return idsOf(otherMedals); }

int AchievementController::getMedalComCnt() const {
    return int(std::ranges::count_if(myMedals, [](auto& medal) { return medal.second.isGot; }));
}

std::string AchievementController::getMedalIconName(const std::string& medalId) const {
    // No medal gives an empty name rather than a bare ".png".
    return medalId.empty() ? "" : rowFor(medalId)->text("icon_main") + ".png";
}

std::map<int, std::vector<float>> AchievementController::getMedalIconColor(const std::string& medalId) const {
    auto* medal = findIn(myMedals, medalId);
    if (!medal) return {};
    switch (medal->iconSub) {
        case 1: return {{1, coloursOf({0, 150, 255, 100, 0, 0, 5, 0})}, {2, coloursOf({0, 150, 255, 100, 0, 0, 5, 0})}};
        case 2: return {{1, coloursOf({100, 50, 255, 100, 0, 0, 0, 0})}, {2, coloursOf({55, 35, 255, 100, 0, 0, 10, 0})}};
        default: return {{1, coloursOf({255, 100, 0, 100, 0, 0, 0, 0})}, {2, coloursOf({200, 50, 0, 100, 5, 0, 10, 0})}};
    }
}

void AchievementController::doWhenComplete(const std::string& id) {
    // Does nothing on other platforms, so callers need not check.
    if (GlobalData::isGoogle()) callJava(gamesService, "unlockAchievements", rowFor(id)->text("gp_id"));
}

void AchievementController::postCompleteAchievementToGoogle() {
    // Before the list is loaded this only notes the wish, and `endGetData` calls again. Once
    // loaded, the same line clears the note.
    isPlatformPostPending = !isDataLoaded;
    if (isPlatformPostPending) return;
    AppLibHelper::updatePlatformScore(city().getMainCityLv());
    // Sends all claimed ids each time, not just new ones.
    for (auto& id : completedAchievements) doWhenComplete(id);
}

void AchievementController::postCompleteAchievement(const std::string& platformNews) {
    // Only the answer about the log-in starts a report. The id has to match letter for letter, in
    // the spelling used here.
    if (parseJsonDictionary(platformNews)->text("msgId") == "login_sucess_google") postCompleteAchievementToGoogle();
}

void AchievementController::doOpenGooglePlay() { openPlatform(Billing::googlePlay, "openLeaderBoards"); }

void AchievementController::doOpenGooglePlayAchievement() {
    if (GlobalData::isGoogle()) openPlatform(gamesService, "openAchievements");
}

void AchievementController::doGooglePay(const std::string& productId, const std::string& uid) {
    callJava(Billing::googlePlay, "doGooglePay", productId, uid);
}
