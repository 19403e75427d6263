#include "game/world/pushes/MarchNews.h"

#include "game/base/LocalController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldNews.h"
#include "game/ui/hints/Hints.h"
#include "game/world/model/MarchInfo.h"

void showMarchHint(MarchHint hint) {
    auto show = [](const char* title, const char* message) {
        CCCommonUtils::flyHint("icon_xingjun_qizhi.png", textFor(title), textFor(message, player().name));
    };
    switch (hint) {
        case MarchHint::Arrived: return show(Text::troopsArrived, Text::troopsReachedTarget);
        case MarchHint::ScoutsArrived: return show(Text::scoutsArrived, Text::scoutsReachedTarget);
        case MarchHint::HelpArrived: return show(Text::troopsJoined, Text::troopsJoinedAllies);
        case MarchHint::CaravanArrived: return show(Text::caravanArrived, Text::caravanDeliveredLoad);
    }
}

void sendHome(MarchInfo& march, const engine::Dictionary* params) {
    readAll(params, {{"sp", march.startIndex}, {"dp", march.targetIndex}, {"st", march.startTime}, {"et", march.endTime}});
    march.marchTime = params->has("mt") ? params->number("mt") : march.endTime - march.startTime;
    march.parseMarchTime(params->array("mt2"));
    march.updateSoldiers(params);
    march.treasureMapFinishTime = 0;
    march.treasureMapTime = 0;
    march.stateType = MarchState::Returning;
}
