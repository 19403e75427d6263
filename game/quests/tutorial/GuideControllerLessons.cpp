// The side of `GuideController` that begins the lessons which follow the tutorial.

#include "game/alliance/home/AllianceInfoView.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/castle/MainLayer.h"
#include "game/common/Newcomer.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/GeneralManager.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/mail/MailInfo.h"
#include "game/models/mail/MailTypes.h"
#include "game/models/State.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/research/ScienceController.h"
#include "game/troops/ArmyController.h"
#include "game/troops/campaign/Campaign.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr auto waitingLessonsName = "waitingLessons", openLessonName = "openLesson", knownLordName = "notesLessons";

/// Lessons about what a player can have used without a trace, by the names under which the device notes them.
namespace Lesson {
constexpr auto allianceHome = "firstInAllianceView", hospital = "guideHospital", speedUp = "guideUpRoomMain",
               workshop = "firstOpenToolCreateView";
}

/// Whether the player may need lessons. Only the device keeps which were given. Who has come further has had them, be it on
/// another phone.
bool isBeginner() {
    constexpr int veteransCastle = 8;
    return city().getMainCityLv() < veteransCastle;
}

bool hasNewWorkshop() { return city().getMaxLvByType(BuildingType::MaterialWorkshop) == 1; }
bool hasSpeedUpForBuildings() { return tools().getSPDItem(SpeedUp::Building) != -1; }

bool isUnstartedCampaignOpen() {
    constexpr int fewestSoldiers = 10;
    auto& current = quests().currentQuests;
    auto firstStage = current.find(std::to_string(CampaignStage().questId()));
    return hasLevelFor("carbon") && army().getTotalFree() > fewestSoldiers && firstStage != current.end() &&
           !firstStage->second->isFinished();
}

/// A lesson asks for no gold.
bool canPayResearch(int researchId) {
    auto* research = ScienceController::findScience(researchId);
    return research && research->CanResearch() && ScienceController::getGoldForMissing(*research) == 0 &&
           queues().findFree(QueueType::Research, int(research->timeResearch));
}

bool canSendArmy() { return world().getCurrentMarchCount() < WorldController::getMaxMarchCount() && army().getTotalFree() > 0; }

/// Adds the lessons about what a building has reached, if none of its kind has come so far before.
void addLessonsAbout(int key, std::vector<std::string>& lessons) {
    auto& buildings = state().imperialInfo;
    auto* building = findIn(buildings, key);
    if (!building) return;
    int type = FunBuildController::typeOfKey(key), level = building->level;
    for (auto& [otherKey, other] : buildings)
        if (otherKey != key && FunBuildController::typeOfKey(otherKey) == type && other.level >= level) return;
    for (auto* row : recordsOf(groupFor("guide"))) {
        bool isAboutIt = row->text("open") == "1" && row->integer("para1") == type + level;
        if (isAboutIt && std::ranges::find(lessons, row->text("id")) == lessons.end()) lessons.push_back(row->text("id"));
    }
}

/// The lessons about all that the player has built and joined so far.
std::vector<std::string> lessonsSoFar() {
    std::vector<std::string> lessons;
    for (auto& [key, building] : state().imperialInfo) addLessonsAbout(key, lessons);
    if (player().isInAlliance()) lessons.push_back(Lesson::allianceHome);
    if (city().has(BuildingType::Hospital)) lessons.push_back(Lesson::hospital);
    if (hasNewWorkshop()) lessons.push_back(Lesson::workshop);
    if (city().getMainCityLv() > 2) lessons.push_back(Lesson::speedUp);
    return lessons;
}

/// Whether a lesson is of use: nobody is taught to gather while no army can leave.
bool isOfUse(const std::string& lesson) { return lesson != Step::Gathering || canSendArmy(); }

/// Who has become a veteran while the lesson about gathering waited has gathered by himself.
bool isOutgrown(const std::string& lesson) { return lesson == Step::Gathering && !isBeginner(); }

/// Whether there are just the reports of the first fight with a monster, both unread.
bool hasFirstMonsterReports() {
    constexpr int sent = 2;
    auto folder = std::ranges::find_if(state().mailList,
                                       [](auto& entry) { return entry.second->type == MailType::MonsterFolder; });
    return folder != state().mailList.end() && folder->second->unread == sent && folder->second->totalNum == sent;
}

}  // namespace

bool GuideController::isUntaught(std::string_view lesson) const {
    return m_started && deviceStore().text(keyOfPlayer(lesson)).empty();
}

bool GuideController::isDue(std::string_view lesson) const { return m_curGuideId.empty() && isUntaught(lesson); }

void GuideController::teach(std::string_view lesson, const std::string& firstStepId) {
    deviceStore().set(keyOfPlayer(openLessonName), std::string(lesson));
    remember(keyOfPlayer(lesson), firstStepId);
    setGuide(firstStepId);
}

void GuideController::endLesson() {
    auto key = keyOfPlayer(openLessonName);
    if (!deviceStore().text(key).empty()) remember(key, std::string());
}

/// Lets a lesson be given once more to a player who was torn out of it, by a call or a lost line. Who leaves it again may have
/// fled from it.
void GuideController::repeatBrokenLesson() {
    auto lesson = deviceStore().text(keyOfPlayer(openLessonName));
    if (lesson.empty()) return;
    auto repetition = keyOfPlayer(lesson + "Again");
    if (deviceStore().text(repetition).empty()) {
        deviceStore().set(repetition, lesson);
        deviceStore().set(keyOfPlayer(lesson), std::string());
    }
    endLesson();
}

void GuideController::guideFirstInAllianceView() {
    bool isAlone = popups().getCurrViewCount() == 1 && dynamic_cast<AllianceInfoView*>(popups().getCurrentPopupView());
    if (isDue(Lesson::allianceHome) && isBeginner() && isAlone) teach(Lesson::allianceHome, "3150800");
}

/// Teaches how to spend points. Who has spent some knows it, also when he takes them all back later.
void GuideController::guideGeneralSkill() {
    constexpr auto lesson = "guideGeneralSkill", firstStepId = "3031530";
    if (!isDue(lesson) || state().generals.empty()) return;
    auto& lord = state().generals.begin()->second;
    if (generals().getTotalUsedSkillPoint(lord) > 0) remember(keyOfPlayer(lesson), firstStepId);
    else if (generals().getTotalFreeSkillPoint(lord) > 0) teach(lesson, firstStepId);
}

void GuideController::guideResearch() {
    constexpr int firstResearch = 700100;
    bool isNew = academy().getScienceLevel(firstResearch) < 1;
    if (isDue("guideResearch") && isNew && canPayResearch(firstResearch)) teach("guideResearch", "3040100");
}

/// Teaches how to wear equipment. Who has worn some knows it, also when he takes it all off later.
void GuideController::guideArm() {
    constexpr auto lesson = "guideArm", firstStepId = "3131500";
    if (!isDue(lesson)) return;
    if (!equipment().m_wornEquipMap.empty()) remember(keyOfPlayer(lesson), firstStepId);
    else if (equipment().IsExsitEquipBySite(0)) teach(lesson, firstStepId);
}

/// Teaches how to open the first box, in the place of whatever step runs.
void GuideController::guideFirstbox() {
    auto* box = tools().findTool(ItemId::FirstBox);
    if (isUntaught("guideFirstbox") && box && box->getCNT() == 1) teach("guideFirstbox", "3100100");
}

/// Teaches how to use the workshop, in the place of whatever step runs, too. Who has raised his workshop knows it, be it on
/// another phone.
void GuideController::guideWorkshop() {
    if (isUntaught(Lesson::workshop) && hasNewWorkshop()) teach(Lesson::workshop, "3120100");
}

void GuideController::guideHospital() {
    bool hasWounded = std::ranges::any_of(state().treatList, [](auto& entry) { return entry.second.dead > 0; });
    if (isDue(Lesson::hospital) && isBeginner() && hasWounded) teach(Lesson::hospital, "3160931");
}

void GuideController::guideUpRoomMain() {
    if (isDue(Lesson::speedUp) && isBeginner() && hasSpeedUpForBuildings()) teach(Lesson::speedUp, "3160921");
}

void GuideController::guideCarbon() {
    if (!isDue("guideCarbon") || !isBeginner() || !isUnstartedCampaignOpen()) return;
    if (auto* layer = shownCity()) layer->hideButtons();
    teach("guideCarbon", "3170121");
}

void GuideController::guideBattleMail() {
    if (m_curGuideId != Step::ArmyAway || isAnyViewOpen()) return;
    if (world().monsterLevel == 1 && hasFirstMonsterReports()) setGuide("3150700");
}

void GuideController::buildingUpdate(int key) {
    if (!m_started) return;
    addLessonsAbout(key, m_waitingLessons);
    if (m_waitingLessons.empty()) return;
    keepWaitingLessons();
    beginWaitingLesson();
}

bool GuideController::isPlayerFree() {
    auto* castle = shownCity();
    return !share()->isInTutorial() && scenes().isAtRest() && !isAnyViewOpen() && !popups().hasWaitingViews() &&
           !(castle && castle->isVisitingRoom());
}

/// Notes that a lord whom this device has not followed before has had his lessons elsewhere, or has long learnt without them.
void GuideController::noteEarlierLessons() const {
    if (deviceStore().flag(keyOfPlayer(knownLordName))) return;
    if (!isNewcomer())
        for (auto& lesson : lessonsSoFar()) deviceStore().set(keyOfPlayer(lesson), lesson);
    remember(keyOfPlayer(knownLordName), true);
}

/// Besides the lessons that the device has kept there are those about what was finished while the player was away.
void GuideController::recallWaitingLessons() {
    noteEarlierLessons();
    m_waitingLessons = CCCommonUtils::splitString(deviceStore().text(keyOfPlayer(waitingLessonsName)), ";");
    if (!isBeginner()) return;
    for (auto& [key, building] : state().imperialInfo) addLessonsAbout(key, m_waitingLessons);
}

void GuideController::keepWaitingLessons() const { remember(keyOfPlayer(waitingLessonsName), joined(m_waitingLessons, ";")); }

/// Lessons that have waited begin in the city, one after the other.
void GuideController::beginWaitingLesson() {
    if (m_waitingLessons.empty() || !isInCity() || !isPlayerFree()) return;
    auto isPast = [this](auto& lesson) { return !isUntaught(lesson) || isOutgrown(lesson); };
    if (std::erase_if(m_waitingLessons, isPast) > 0) keepWaitingLessons();
    auto next = std::ranges::find_if(m_waitingLessons, isOfUse);
    if (next == m_waitingLessons.end()) return;
    auto stepId = *next;
    m_waitingLessons.erase(next);
    keepWaitingLessons();
    teach(stepId, stepId);
}
