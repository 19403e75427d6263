#pragma once

#include "game/models/quests/QuestInfo.h"
#include "game/quests/QuestGoals.h"

#include <map>
#include <string>
#include <vector>

namespace engine {
class Callback;
}

/// Keeper of the player's quests: the main line, side quests, the tasks of the fight between kingdoms and of the seven-day roads,
/// and the chest that claimed quests fill. A quest's record stays the same object until the log-out.
class QuestController : public engine::Object, public QuestGoals {
public:
    using Quests = std::map<std::string, CCSafeObject<QuestInfo>>;  // by id

    static QuestController* getInstance();
    QuestController();

    // What the server says. Null changes nothing.
    void initQuest(const engine::Array* quests);
    /// Reads the tasks of the kingdoms' fight.
    void initCKFTask(const engine::Array* quests) { take(quests, crossKingdomTasks); }
    /// Reads a new player's tasks for seven days.
    void initSDTask(const engine::Array* quests) { take(quests, sevenDayTasks); }
    void updateTask(const engine::Array* quests);
    void updateCKFTask(const engine::Array* quests);
    void updateSDTask(const engine::Array* quests);
    /// Forgets which quests the player has, before the server names them all.
    void forgetProgress();

    /// Null for an id that the data table lacks.
    QuestInfo* findQuest(const std::string& id) const;
    /// The next quest of the main line; null at its end.
    QuestInfo* getRecommendQuest() const;
    /// The side quests in the order of the quest screen: what can be claimed first.
    std::vector<QuestInfo*> getSideQuests() const;
    /// How many quests have a reward to claim: the recommended one and the side quests count.
    int getCompleteQuestNum() const;
    /// How many rewards wait on the quest screen: those of quests, and the stage chest when it is full.
    int getRewardNum() const { return getCompleteQuestNum() + isStageChestFull(); }
    /// Whether a seven-day road, by its `QuestType`, has something to claim.
    bool getShowEmperorRedType(int type) const;
    /// Leads the player to where a quest is done. False for no quest.
    bool goToQuestTarget(const QuestInfo* quest);

    /// Claims a quest, unless its claim is under way; `onEnd` is given the `NetResult`, however that ends.
    void getReward(const std::string& id, engine::Callback* onEnd = nullptr);
    void endGetReward(const std::string& id, const engine::Dictionary* params);
    /// Lets a quest be claimed again when a claim has failed.
    void failGetReward(const std::string& id);
    /// Removes a quest that has been claimed.
    void getRewardSuccessHandle(const std::string& id);
    void resetGettingRewardFlag(float = 0);

    /// Opens the stage chest: `News::stageChanged`.
    void startGetStageRd();
    /// Gives the player a stage's reward, and goes on to the next stage.
    void endGetStateRd(const engine::Dictionary* params);
    /// Whether there is a stage chest.
    bool hasStageChest() const;
    /// How full the stage chest is, from 0 to 1.
    float getStageProgress() const;
    bool isStageChestFull() const { return hasStageChest() && getStageProgress() >= 1; }
    /// Fetches a list into `rewardListById`: `News::stageRewardsCame`.
    void startGetRewardById(int rewardId);
    /// Reads what a stage will give.
    void endGetRewardById(int rewardId, const engine::Dictionary* params);

    // Nothing in the game calls these.
    /// Whether this is one of the quests that are done outside the game, and still open.
    bool onCheckSpeTask(const std::string& id) const;
    /// Puts the recommended quest at the head of the groups of `getShowQuest`.
    void generateRecommedQuest(engine::Dictionary* groups) const;

    bool isGettingReward = false;  // one was claimed a moment ago; others can be claimed all the same
    Quests questTable;             // all there are
    Quests currentQuests;
    Quests crossKingdomTasks;
    Quests sevenDayTasks;        // these stay when they are claimed
    std::string taskCompleteId;  // the stage chest's row
    int taskCompleteNum = 0;     // quests claimed so far
    std::map<int, CCSafeObject<engine::Array>> rewardListById;

private:
    void readTable();
    void take(const engine::Array* quests, Quests& into);
    void endClaim(const std::string& id);
    /// Announces the new level soon.
    void delayLevelUp();
    void announceLevelUp(float);
};

inline QuestController& quests() { return *QuestController::getInstance(); }
