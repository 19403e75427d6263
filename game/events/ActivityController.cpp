#include "game/events/ActivityController.h"

#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

using namespace engine;

ActivityController* ActivityController::getInstance() { return PlayerObjects::get<ActivityController>(); }

void ActivityController::initViewConfig(const Dictionary*) { notBuilt("know which popups open at the start"); }
void ActivityController::parseActConfig(const Dictionary*) { notBuilt("know the rules of trials"); }
void ActivityController::parseActConfig2(const Dictionary*) { notBuilt("know which events are on"); }
void ActivityController::paraseEventObj(const Array*) { notBuilt("know the events"); }
void ActivityController::parseTrialInfo(const Dictionary*) { notBuilt("know how the player's trial stands"); }
void ActivityController::openActivityView() { notBuilt("list the activities"); }
void ActivityController::showEnterView() { notBuilt("show what the day offers"); }
void ActivityController::enterGameOpenView(bool) { notBuilt("show the next popup that greets the player"); }
void ActivityController::addActivity(const engine::Dictionary*) { notBuilt("know an activity that counts points"); }
void ActivityController::facebookPostMethod(const std::string&, const Array*) { notBuilt("post on the social network"); }
void ActivityController::updateCurrentEvent(const Dictionary*) { notBuilt("know the event that counts points"); }
void ActivityController::endGetAct6Data(const Dictionary*) { notBuilt("know what events offer in exchange"); }
void ActivityController::endAct6Refresh(const Dictionary*) { notBuilt("take an event's new offers"); }
void ActivityController::endAct6Exchange(const Dictionary*) { notBuilt("take what was exchanged in an event"); }
