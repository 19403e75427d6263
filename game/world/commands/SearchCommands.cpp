/*
 * Starts a search by type and level, and passes replies on: to the map view while there is one, or
 * as news.
 */
#include "game/world/commands/SearchCommands.h"

#include "game/base/News.h"
#include "game/world/News.h"
#include "game/world/WorldMapView.h"

using namespace engine;

WorldSearchPointCommand::WorldSearchPointCommand(int type, int level) : SelectiveCommand("world.search.point") {
    setRefusalNotice(RefusalNotice::Banner);
    putParam("type", type);
    putParam("level", level);
}

void WorldSearchPointCommand::handleSuccess(Dictionary* params) {
    if (auto* view = WorldMapView::instance()) view->callBackMapSearchInfo(params);
}

// Refusals come through here too, so listeners have to look into "params" to learn how the search
// ended.
void GetNearestPointCommand::handleSuccess(Dictionary* params) {
    auto* news = Dictionary::create();
    news->set("params", params);
    news->set("mailUid", m_mailUid);
    post(News::freePlaceSought, news);
}

void GetAllianceMemberPointCommand::handleSuccess(Dictionary* params) { post(News::leaderPlaceCame, params); }
