#include "game/quests/tutorial/GuideController.h"

#include "engine/base/Values.h"
#include "game/base/News.h"
#include "game/base/NotBuilt.h"
#include "game/base/PlayerObjects.h"

GuideController* GuideController::share() { return PlayerObjects::get<GuideController>(); }

bool GuideController::isInTutorial() const { return notBuilt("know whether the tutorial runs"); }
void GuideController::start() { notBuilt("start the tutorial"); }
void GuideController::setGuide(const std::string&) { notBuilt("begin a step of the tutorial"); }
void GuideController::willGuide(const std::string&) { notBuilt("begin a step of the tutorial after the open popup"); }
void GuideController::guideFirstbox() { notBuilt("teach to open the first box"); }
void GuideController::guideCarbon() { notBuilt("teach to fight the first stage of the campaign"); }
void GuideController::guideResearch() { notBuilt("teach to research"); }
void GuideController::guideHospital() { notBuilt("teach to heal the wounded"); }
void GuideController::guideFirstInAllianceView() { notBuilt("show the player around the alliance's home"); }
void GuideController::guideUpRoomMain() { notBuilt("teach how to speed up the castle"); }
std::string GuideController::getCurGuideID() const { return notBuilt("know the tutorial's step"); }
std::string GuideController::getCurGuideStep() const { return notBuilt("know the tutorial's step"); }
void GuideController::buildingUpdate(int) { notBuilt("go on with the tutorial after a building has changed"); }
void GuideController::clearGuideData() { notBuilt("forget the tutorial's progress"); }
void GuideController::guideGeneralSkill() { notBuilt("teach to spend skill points"); }
void GuideController::guideArm() { notBuilt("teach to wear a weapon"); }
void GuideController::removeLevelUpPop() { notBuilt("let go of the news of a new level"); }
void GuideController::addLevelUpPop(UserUpgradeView*) { notBuilt("keep the news of a new level through the tutorial"); }

void tellGuide(std::string_view place) { post("guide_index_change", engine::TextValue::create(place)); }
void GuideController::guideBattleMail() { notBuilt("teach to read the first battle report"); }
