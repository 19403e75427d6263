/*
 * Registers two kingdom screens: the banner ranks, which ask for the server list beforehand, and a
 * mail with a fixed picture and names.
 */
#include "tests/game/screens/Screens.h"
#include "game/unopened/kingdom/court/KingdomMailView.h"
#include "game/unopened/kingdom/ranks/WorldBannerRankView.h"
#include "game/world/WorldController.h"

namespace {

const Screens screens{
    {"RankList_banners",
     [] { openFullView(WorldBannerRankView::create()); },
     {.prepare = [] { WorldController::getServerList(); }}},
    {"Kingdom_mail", [] { openFullView(KingdomMailView::create("g012_role.png", "Ravens of the North", "Rowena")); }},
};

}  // namespace
