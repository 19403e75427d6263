/*
 * Registers two screens that need downloaded scripts. For both, the scripts are offered before the
 * login and fetched in the preparation, so that they are there when the view is created.
 */
#include "tests/game/screens/Screens.h"
#include "game/events/ActivityController.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/scripts/LuaController.h"
#include "game/unopened/events/views/ActivityDetailView.h"
#include "game/unopened/store/ConfirmCoinView.h"
#include "tests/game/scripts/ScriptedOffer.h"

namespace {

void offerEventScripts(PlayedGame& game) { downloadsOf(game).offerScripts("1.1.0", Downloads::scriptFiles({"57005"})); }

// Looked up anew for the download and for the view, so no pointer is kept between the two.
ActivityEventObj* fair() { return events().getActObj("57005"); }

void fetchEventScripts() {
    scripts().checkActLuaValid(fair());
    finishDownloads();
}

const Screens screens{
    {"ConfirmCoinView_scripted",
     [] { openPopup(ConfirmCoinView::create()); },
     {.beforeLogIn = offerScripts, .prepare = fetchOffer}},
    {"ActivityDetailView",
     [] { openPopup(ActivityDetailView::create(fair())); },
     {.beforeLogIn = offerEventScripts, .prepare = fetchEventScripts}},
};

}  // namespace
