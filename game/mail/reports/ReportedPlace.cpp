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

engine::Vec2 ReportedPlace::point() const {
    return isInKingdomFight ? world().getPointByMapTypeAndIndex(index, MapType::KingdomFight) : world().getPointByIndex(index);
}

std::string ReportedPlace::in(std::string_view textKey) const {
    auto [x, y] = point();
    return textFor(textKey, CC_ITOA(int(x)), CC_ITOA(int(y)));
}

void ReportedPlace::goThere() const {
    ChatServiceVantor::stopReturnToChat();
    if (!isInKingdomFight) openWorldTileAtHome(index);
    else if (state().isCrossFight) openWorldTile(world().getIndexByPoint(point()));
    else CCCommonUtils::flyWarning(textFor(Text::placeLiesInKingdomWar));
}
