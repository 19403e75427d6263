#include "game/events/ActivityPushes.h"

#include "game/base/News.h"
#include "game/events/ActivityController.h"
#include "game/events/ChristmasActController.h"
#include "game/world/pushes/Announcements.h"
#include "game/world/WorldController.h"

using namespace engine;

void ActivityPush::handleResponse(Dictionary* message) {
    ActivityController::getInstance()->addActivity(message->dictionary("params"));
}

void ActivityScorePush::handleResponse(Dictionary* message) {
    ActivityController::getInstance()->updateCurrentEvent(message->dictionary("params")->dictionary("scoreAct"));
    post("msg_update_activity_event");
}

void ActivityEventPush::handleResponse(Dictionary* message) {
    constexpr int secondsShown = 59;
    auto* params = message->dictionary("params");
    auto& news = ActivityController::getInstance()->newEvents[params->text("ct")];
    if (!news) news = make<ActivityNewEventInfo>();
    news->parse(params);
    announce(news->getContent(), FlyHintType::Tip, secondsShown);
}

void ChristmasPush::handleResponse(Dictionary* message) {
    ChristmasActController::getInstance()->pushSocksMsg(message->dictionary("params"));
}

void ExplorePush::handleResponse(Dictionary* message) {
    WorldController::getInstance()->addMonsetResearchInfo(message->dictionary("params"), true);
}

void FishPush::handleResponse(Dictionary* message) {
    WorldController::getInstance()->addFishResearchInfo(message->dictionary("params"), true);
}
