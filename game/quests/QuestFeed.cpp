/*
 * Posts a finished quest to the social network when the shared configuration has a "finish_quest"
 * entry, the player is logged in there and the entry's own rules allow it, then tells the server.
 */
#include "game/quests/QuestFeed.h"

#include "game/app/GameController.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/channel/FBUtilies.h"
#include "game/models/State.h"

using namespace engine;

namespace {

constexpr auto lastPostKey = "facebookShareDataTime";

bool mayPost(const Dictionary& rules, int64_t now) {
    int64_t lastPost = integerOf(deviceStore().text(lastPostKey));
    // A stored time of 0 or below counts as never posted. With a "Limit" of 3600, a post at 1000
    // holds back the next one until 4601.
    bool isRested = lastPost <= 0 || now - lastPost > rules.integer64("Limit");
    return rules.integer("ON") == 1 && isRested && FBUtilies::fbHasGranted(rules.text("permissions"));
}

}  // namespace

void postQuestToFeed() {
    auto* found = findObjectIn(state().shareConfig, "finish_quest");
    if (!found || !FBUtilies::fbIsLogin()) return;
    auto& rules = *found;
    if (!mayPost(rules, unixTime())) return;
    remember(lastPostKey, std::to_string(unixTime()));

    if (rules.text("action").empty() || rules.text("object_type").empty() || rules.text("object").empty()) return;
    FBUtilies::fbPostMethod(rules.text("action"), rules.text("object_type"));
    auto origin = rules.text("ref");
    theGame().callZtApi("action=publish_feed" + (origin.empty() ? "" : "." + origin));
}
