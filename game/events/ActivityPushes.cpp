/*
 * Hands the "params" of each pushed message to the controller that keeps the matching state:
 * events, winter gifts or the world. Most handlers end there. The score handler also posts news,
 * and the event handler shows the text to the player.
 */
#include "game/events/ActivityPushes.h"

#include "game/base/News.h"
#include "game/events/ActivityController.h"
#include "game/events/ChristmasActController.h"
#include "game/events/News.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/world/WorldController.h"

using namespace engine;

void ActivityPush::handleResponse(Dictionary* message) { events().addActivity(message->dictionary("params")); }

void ActivityScorePush::handleResponse(Dictionary* message) {
    events().updateCurrentEvent(message->dictionary("params")->dictionary("scoreAct"));
    // Posted after the update, so that listeners find the new score.
    post(News::scoreEventChanged);
}

void ActivityEventPush::handleResponse(Dictionary* message) {
    constexpr int secondsShown = 59;
    auto* params = message->dictionary("params");
    // The reference points into the map, so a new record is stored at once, and a second push with
    // the same "ct" parses into the existing one.
    auto& news = events().newEvents[std::to_string(params->integer64("ct"))];
    if (!news) news = make<ActivityNewEventInfo>();
    news->parse(params);
    announce(news->getContent(), FlyHintType::Tip, secondsShown);
}

void ChristmasPush::handleResponse(Dictionary* message) { winterGifts().pushSocksMsg(message->dictionary("params")); }

void ExplorePush::handleResponse(Dictionary* message) { world().addMonsetResearchInfo(message->dictionary("params"), true); }

void FishPush::handleResponse(Dictionary* message) { world().addFishResearchInfo(message->dictionary("params"), true); }
