/*
 * Converts between a tile's index and its point, and takes the player to the tile. Both depend on
 * the map type, since the same index means different points on maps of different width.
 */
#include "game/mail/reports/ReportedPlace.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/events/model/KingdomFight.h"
#include "game/models/State.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

int ReportedPlace::indexOf(engine::Vec2 point, int mapType) {
    return world().getIndexByPoint(point, world().getMapXByType(mapType), world().getMapYByType(mapType));
}

engine::Vec2 ReportedPlace::point() const { return world().getPointByMapTypeAndIndex(index, mapType); }

std::string ReportedPlace::in(std::string_view textKey) const {
    auto [x, y] = point();
    return textFor(textKey, CC_ITOA(int(x)), CC_ITOA(int(y)));
}

void ReportedPlace::goThere() const {
    // The return to the chat is called off in all three cases, also where only a hint follows.
    ChatServiceVantor::stopReturnToChat();
    if (mapType != MapType::KingdomFight) openWorldTileAtHome(index);
    else if (state().isCrossFight) openWorldTile(index);
    else CCCommonUtils::flyWarning(textFor(Text::placeLiesInKingdomWar));
}
