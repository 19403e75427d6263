/*
 * Checks that an event's detail view shows the text that a downloaded script draws.
 */
#include "game/models/quests/ActivityInfo.h"
#include "game/scripts/LuaController.h"
#include "game/unopened/events/views/ActivityDetailView.h"
#include "tests/game/login/Downloading.h"
#include "tests/game/ui/Reading.h"

using namespace engine;

namespace {

using ActivityDetailTest = Downloading;

TEST_F(ActivityDetailTest, ShowsWhatAScriptDraws) {
    Ref activity = make<ActivityEventObj>();
    activity->id = "57001";
    activity->type = 6;
    activity->name = "Harvest fair";
    // The order matters: the scripts are offered, announced by the login reply and asked for by
    // the activity, and the view is created only after the downloads are done.
    downloads.offerScripts("1.1.0", Downloads::scriptFiles({activity->id}));
    scripts().readLoginReply(announcement());
    scripts().checkActLuaValid(activity);
    finishDownloads();
    EXPECT_THAT(textsOn(ActivityDetailView::create(activity)), testing::Contains("Harvest fair"));
}

}  // namespace
