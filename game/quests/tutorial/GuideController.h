#pragma once

#include "engine/base/Object.h"
#include "engine/base/Weak.h"
#include "game/base/CCSafeObject.h"
#include "game/quests/tutorial/PupilWatch.h"

#include <string>
#include <string_view>
#include <vector>

class CommandBase;
class GuidePointer;
class GuideView;
class UserUpgradeView;
struct GuideStep;

/// Leads a new player through the tutorial, and later through short lessons when he first meets a feature: a chain of
/// `GuideStep`s, each shown by a `GuideView` until the player has done what it asks for. `News::guideEnded` tells of a chain's
/// end.
class GuideController : public engine::Object {
public:
    static GuideController* share();
    GuideController();
    ~GuideController() override;

    bool isInTutorial() const { return m_started && !m_curGuideId.empty(); }
    /// Whether a step, or a tip, would neither cover what the player reads nor call him away from a room to which he has gone.
    static bool isPlayerFree();
    /// The step that the player is at; empty outside the tutorial.
    std::string getCurGuideID() const { return m_started ? m_curGuideId : std::string(); }
    /// The step that the player is at, as the server is told of it: "3030700+24".
    std::string getCurGuideStep() const;
    /// Whether the step has found what it points at.
    bool hasGuide() const;
    /// The overlay of the step, or null.
    GuideView* getGView() const { return m_gView; }
    /// The type of building that the next step will ask for; else 0.
    int getWillBuildItemId() const;
    /// Whether the tiles are known to which the tutorial leads on the world map.
    bool hasTargetTiles() const { return !targetTiles.empty(); }

    /// Goes on where the player has left off, once after each log-in. True when that leaves nothing to show.
    bool start();
    /// Begins a step at once. An empty id ends the tutorial.
    void setGuide(const std::string& stepId);
    /// Begins a step as soon as that interrupts nothing.
    void willGuide(const std::string& stepId);
    void next(float = 0);
    /// Forgets how far the player has come.
    void clearGuideData();
    /// Notes a request that leaves the game: the pupil may have to wait for the answer.
    void hasSent(CommandBase* request);

    /// Keeps the news of a new level until the tutorial is over.
    void addLevelUpPop(UserUpgradeView* view);
    void removeLevelUpPop();

    // Lessons. Their features offer them as they open; each is given once to a player, when it is of use to him, and once more if
    // the end of the game has broken it off.
    void guideFirstInAllianceView();
    void guideGeneralSkill();
    void guideResearch();
    void openSciencePanel();
    /// Teaches how to wear equipment.
    void guideArm();
    /// Teaches how to open the first box.
    void guideFirstbox();
    void guideWorkshop();
    void guideHospital();
    /// Teaches the player to speed up the castle's second upgrade, which has begun.
    void guideUpRoomMain();
    /// Teaches how to begin the campaign.
    void guideCarbon();
    /// Teaches how to read the first battle report, when it is due. Called each frame on the world map.
    void guideBattleMail();
    /// Teaches what there is to learn about a building that has reached a level. The lesson waits until it interrupts nothing,
    /// also over a restart.
    void buildingUpdate(int key);

    // Nothing in the game calls these.
    /// Teaches how to use the alchemist.
    void guideMAGIC();
    /// Takes the player to the academy.
    void startScienceGuide();

    std::string lastStep;          // the number of the latest step that had one
    std::vector<int> targetTiles;  // on the world map, the latest last
    bool isReady = true;     // false while a step has the world map glide to its target: no tiles are fetched or tapped then
    bool skipToEnd = false;  // the player has skipped the opening story

private:
    struct Request {
        engine::Weak<engine::Object> command;  // null once it has ended
        double sentAt;
    };

    static std::string keyOfPlayer(std::string_view name);
    std::string firstStep() const;
    void saveCurrentStepToLocal() const;
    void postponeLevelUp();
    void dropStep();

    /// Begins the present step.
    void doGuide();
    void createGuideView();
    void playCartoon(const std::string& cue);
    void lockFor(float seconds);
    /// Lets taps through.
    void clearLock(float);
    void after(float seconds, void (GuideController::*step)(float));

    void endLag(float);
    /// Ends the step, if it has asked for what the player has just done.
    void checkUserAction(const std::string& key);
    void followFreshData();
    /// Keeps the tutorial going.
    void onEnterFrame(float seconds);
    void watchStep(float seconds);
    PupilWatch::Sight look() const;
    bool isAnswerDue() const;
    void beginAnew(const std::string& stepId);
    void letGo();

    bool isUntaught(std::string_view lesson) const;
    /// Whether the player has not had a lesson yet, and is free for it.
    bool isDue(std::string_view lesson) const;
    void teach(std::string_view lesson, const std::string& firstStepId);
    void endLesson();
    void repeatBrokenLesson();
    void noteEarlierLessons() const;
    void recallWaitingLessons();
    void keepWaitingLessons() const;
    void beginWaitingLesson();
    /// Leads to the academy.
    void goToMainScence(float);

    bool m_started = false;
    std::string m_curGuideId, m_pendingGuideId;
    CCSafeObject<GuideView> m_gView;
    CCSafeObject<GuidePointer> m_pointer;
    CCSafeObject<UserUpgradeView> m_levelUpPop;
    std::vector<std::string> m_waitingLessons;  // about buildings, by their first steps
    PupilWatch m_watch;
    std::vector<Request> m_requests;  // of this step
    bool m_isDoubtOld = false;        // what the server has left open was sent before this step
    bool m_isTimeUp = false;          // the step has lasted as long as it should
    bool m_isInterrupted = false;     // by a dialog that the player has still to close
    bool m_isLetGo = false;           // the player goes on without the rest of the chapter
    bool m_scienceGuideFlag = false;  // on the way to the academy
};

/// Lets the tutorial know where the player has got to, such as "UI_mail": a step may wait for it.
void tellGuide(std::string_view place);
