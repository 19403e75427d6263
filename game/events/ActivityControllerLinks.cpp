// The side of `ActivityController` that deals with the social network.
#include "game/base/DeviceStore.h"
#include "game/base/text/Strings.h"
#include "game/channel/FBUtilies.h"
#include "game/events/ActivityController.h"
#include "game/models/State.h"
#include "game/quests/RewardCommands.h"

using namespace engine;

namespace {

bool holds(std::string_view text, std::string_view part) { return text.find(part) != text.npos; }

/// What follows one mark, up to another or to the end.
std::string between(std::string_view text, std::string_view start, std::string_view end) {
    // A missing start mark gives an empty text. Without the end mark, the rest of the text is
    // taken: "feed_key=ab_feed" gives "ab", and "feed_key=ab" gives "ab" as well.
    if (!holds(text, start)) return {};
    text.remove_prefix(text.find(start) + start.size());
    return std::string(text.substr(0, text.find(end)));
}

}  // namespace

void ActivityController::rewardRecordHandle() {
    auto& store = deviceStore();
    auto link = store.text("fbAPPLink");
    if (link.empty()) link = store.text("iso_fbAPPLink");
    if (link.empty()) return;

    // A link without "request_ids" counts as a post, so a missing "feed_key=" leaves the code
    // empty and no reward is requested.
    bool isInvitation = holds(link, "request_ids");
    auto code = isInvitation ? between(link, "request_ids=", "&ref") : between(link, "feed_key=", "_feed");
    auto source = isInvitation ? FeedRewardCommand::Invitation : FeedRewardCommand::Post;
    if (!code.empty()) (new FeedRewardCommand(code, source))->sendAndRelease();
    if (holds(link, "askfor")) state().showTreasureOnEnter = true;
    FBUtilies::appEventFBEntrance(isInvitation ? "request" : "feed");
    // Both keys are emptied and flushed even when no code was found, so that one link is not
    // handled again at the next call.
    store.set("iso_fbAPPLink", "");
    store.set("fbAPPLink", "");
    store.flush();
}

void ActivityController::facebookPostMethod(const std::string& type, const Array* arguments) {
    if (!state().shareConfig.contains(type) || !FBUtilies::fbIsLogin()) return;
    auto& rules = *state().shareConfig.at(type);
    // The two wishing types share one record, so a post of either makes the other wait too.
    auto timeKey = type == "wishing_five" || type == "wishing_ten" ? "facebookWishingTimeRecord" : type + "_ShareDataTime";
    int64_t lastPost = integerOf(deviceStore().text(timeKey)), now = unixTime();
    // No record means no wait. Otherwise more than "Limit" must have passed: with a limit of 100
    // and a post at 1000, 1100 is too early and 1101 will do.
    bool isRested = lastPost <= 0 || now - lastPost > rules.integer64("Limit");
    bool isGranted = rules.text("permissions").empty() || FBUtilies::fbHasGranted(rules.text("permissions"));
    if (rules.integer("ON") != 1 || !isRested || !isGranted) return;
    remember(timeKey, std::to_string(now));

    auto object = rules.text("object");
    if (object.empty() || rules.text("object_type").empty()) return;
    // The argument at index 0 replaces "{0}", the next "{1}", and so on; null arguments leave the
    // object as it is.
    for (size_t at = 0; arguments && at < arguments->size(); ++at)
        object = CCCommonUtils::replaceString(object, fmt::format("{{{}}}", at), arguments->text(at));
    FBUtilies::fbPostMethod(rules.text("method"), rules.text("object_type"), object, "", "", rules.text("ref"));
}
