// The side of `ActivityController` that greets a player who has logged in.
#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/base/Unasked.h"
#include "game/common/Switches.h"
#include "game/common/VipUtil.h"
#include "game/events/ActivityController.h"
#include "game/events/PortActController.h"
#include "game/events/PortActView.h"
#include "game/events/PortCommands.h"
#include "game/events/views/ActivityPopupView.h"
#include "game/events/views/BaoZangView.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/store/GoldPacks.h"
#include "game/store/RechargeACTVCell.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

constexpr auto dayKey = "recharge.actv.tomorrow.time.mark", turnKey = "recharge.actv.popup.view.idx";

/// How many times the player has been greeted today.
int turnOfToday() {
    auto today = std::to_string(state().getTomorrowTime());
    // The day is known by the time at which the next one begins. When the stored mark differs, the
    // count starts again at 0; only drawEnterView raises it.
    if (deviceStore().text(dayKey) != today) {
        deviceStore().set(dayKey, today);
        remember(turnKey, 0);
    }
    return deviceStore().integer(turnKey);
}

bool isSignInDue() { return port().isSignInOpen() && state().showPortOnEnter; }

bool isSignInPossible() {
    bool isNewPlayer = CCCommonUtils::isTestPlatformAndServer("guide_3") && !port().newPlayerRewards.empty();
    // Either way to sign in is enough: the calendar, which is kept from new players, or the popup
    // that canPopNewRDView allows.
    return (isSignInDue() && !isNewPlayer) || port().canPopNewRDView();
}

}  // namespace

void ActivityController::initViewConfig(const Dictionary* settings) {
    entryPopupWeights.clear();
    // Reads k1, k2 and so on up to the first missing number: with k1, k2 and k4, the last is not
    // read. An empty text is skipped without ending the search. Null or nothing usable leaves the
    // one row below.
    for (int turn = 1; settings && settings->has(fmt::format("k{}", turn)); ++turn)
        if (auto weights = settings->text(fmt::format("k{}", turn)); !weights.empty()) entryPopupWeights.push_back(weights);
    if (entryPopupWeights.empty()) entryPopupWeights = {"gift_pop;10"};
}

void ActivityController::showEnterView() { showEnterViewByType(drawEnterView()); }

std::string ActivityController::drawEnterView() {
    if (entryPopupWeights.empty()) initViewConfig(nullptr);
    // Log-ins beyond the last row use that row again: with two rows, the third and all later ones
    // of a day take the second. This also keeps the stored turn from growing past the number of
    // rows.
    int turn = std::clamp(turnOfToday(), 0, int(entryPopupWeights.size()) - 1), sum = 0;
    std::map<int, std::string> names;  // by where the share of each in the lots ends
    for (auto& [name, told] : rowsIn<std::string, int>(entryPopupWeights[size_t(turn)], "|;", rows::OrMore)) {
        // The limits keep negative weights out of the lots and a huge one from overflowing the
        // sum.
        int weight = std::clamp(told, 0, 1'000'000);
        // "sign_pop;10|gift_pop;30" gives the ends 10 and 40. A popup that can't be shown now gets
        // no share, so the others' chances grow.
        if (weight > 0 && canGreetWith(name)) names[sum += weight] = name;
    }
    // Leaves before the turn moves on, so a log-in with nothing to show does not use one up.
    if (sum == 0) return {};

    remember(turnKey, turn + 1);
    // Draws from 0 to 39 in the example: 9 finds the end 10 and so sign_pop, 10 finds 40 and so
    // gift_pop. The draw stays below the last end, so the search can't miss.
    auto name = names.upper_bound(state().getRand(0, sum))->second;
    return name == "sign_pop" && port().canPopNewRDView() ? "sign_pop_guide" : name;
}

// Tells whether a popup has something to show now, so that drawEnterView does not waste a turn on
// it. Names without a rule here pass.
bool ActivityController::canGreetWith(std::string_view name) const {
    if (name.starts_with("sign_pop")) return isSignInPossible();
    if (name == "month_pop") return GoldPacks::cardToOffer();
    if (name == "gift_pop") return RechargeACTVCell::offerToShow();
    return name != "event_pop" || (!getRunningPopEvent().empty() && state().mixedInfoValue <= maxActivityPops);
}

// Opens at most one popup; an empty name, as drawEnterView gives when nothing can be shown, opens
// none. For the calendar the rewards are fetched first if they are not there yet.
void ActivityController::showEnterViewByType(std::string_view name) {
    constexpr auto source = RechargeACTVCell::Greeting;
    Unasked unasked;
    if (name == "sign_pop_guide") openPopup(RechargeACTVCell::createDailyGuideRwd(source));
    else if (name == "month_pop") openPopup(RechargeACTVCell::createMonthCard(source));
    else if (name == "gift_pop") openPopup(RechargeACTVCell::create(source));
    else if (name == "event_pop") showRandomActPop();
    else if (name == "sign_pop" && !port().dailyRewards.empty()) showDailyRwd();
    else if (name == "sign_pop") sendAndThen(new DailyRewardInitCommand, this, &ActivityController::showDailyRwd);
}

/// Opens the calendar as soon as the player is free. It comes late: by then he may follow a lesson, see his city through the
/// clouds, or have opened something.
void ActivityController::showDailyRwd() {
    // Also reached after the rewards were asked for, and the answer may have brought none.
    if (port().dailyRewards.empty()) return;
    bool isBusy = GuideController::share()->isInTutorial() || isAnyViewOpen() || !scenes().isAtRest();
    // Tries again a second later through showDailyRwdIfDue, which leads back here, until the
    // player is free or the calendar is no longer due.
    if (isBusy) return Scheduler::shared().scheduleOnce(this, &ActivityController::showDailyRwdIfDue, 1);
    openPopup(RechargeACTVCell::createDailyRwd(RechargeACTVCell::Greeting));
    // With both flags down, enterGameOpenView opens neither the sign-in nor the treasure after
    // this, and a waiting retry stops.
    state().showPortOnEnter = state().showTreasureOnEnter = false;
}

/// Opens the calendar if it is still wanted: meanwhile the player may have signed in by himself, or been greeted otherwise.
void ActivityController::showDailyRwdIfDue(float) {
    if (!port().signedToday && state().showPortOnEnter) showDailyRwd();
}

void ActivityController::enterGameOpenView(bool afterOffer) {
    if (!state().isInitFinish) return;  // greetings also close at a log-out
    // Both answers must be taken before the flags are cleared below. The treasure's flag falls
    // even during the tutorial, so the treasure is not made up for later.
    bool signsIn = isSignInDue(), digs = state().showTreasureOnEnter && !GuideController::share()->isInTutorial();
    state().showPortOnEnter = state().showTreasureOnEnter = false;
    // One view at most opens: signing in goes before the treasure, and the VIP view comes only
    // after an offer when neither is due.
    if (signsIn) openFullView(PortActView::create(PortActView::Greeting));
    else if (digs) openFullView(BaoZangView::create(afterOffer));
    else if (afterOffer) VipUtil::showVIPActiveView();
}

std::string ActivityController::getRandomPopActId() const {
    auto ids = CCCommonUtils::splitString(getRunningPopEvent(), ";");
    // Empty when no running event may greet the player; otherwise each of the ids can be drawn.
    return ids.empty() ? "" : ids[size_t(state().getRand(0, int(ids.size())))];
}

void ActivityController::showRandomActPop() { openPopup(ActivityPopupView::create(getRandomPopActId())); }
