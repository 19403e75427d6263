#pragma once

#include "game/models/city/ScienceInfo.h"

#include <map>
#include <set>
#include <string>
#include <vector>

class NetResult;

/// Keeper of the player's research and of the alliance's. His own records are `GlobalData::scienceInfo`.
class ScienceController : public engine::Object {
public:
    static ScienceController* getInstance();
    ScienceController();

    // The player's research

    /// The piece of research with an id; null when the tree has none such.
    static ScienceItemInfo* findScience(int researchId);
    int getScienceLevel(int researchId) const;
    /// The research that the academy of a key opens next.
    std::vector<const ScienceItemInfo*> getAllNextLVCanLockItems(int buildingKey) const;
    /// How long the next level takes the player.
    static int getResearchTime(const ScienceItemInfo& research);
    /// How long the level that is being researched still takes; 0 while none is.
    static int getSecondsLeft(const ScienceItemInfo& research);
    /// Whether a level's time is over and the server has yet to tell of it: until then, nobody knows what the next one costs.
    static bool isLevelDue(const ScienceItemInfo& research);
    static float getPercentDone(const ScienceItemInfo& research);
    /// Whether nobody is free to begin the next level.
    static bool areScholarsBusy(const ScienceItemInfo& research);
    /// What the next level costs: amounts by `Resource`.
    static std::vector<std::pair<int, int64_t>> getPrice(const ScienceItemInfo& research);
    /// What the player lacks of the next level's price.
    static std::map<int, int64_t> getMissingResources(const ScienceItemInfo& research);
    static int getGoldForMissing(const ScienceItemInfo& research);
    /// What it costs in gold to have the next level at once, by `researchAtOnce`.
    static int getInstantGold(const ScienceItemInfo& research);

    /// Begins the next level. `gold` is the most that the player pays for missing resources.
    void startResearchScience(int researchId, int gold);
    /// Lets the player have the next level at once, for gold.
    void researchAtOnce(int researchId);
    /// Buys the next level at once, without scholars, and for all of its time.
    void startDirResearchScience(int researchId);
    /// Tells the server that a piece of research is done.
    void startFinishScience(int researchId, const std::string& queueUuid);
    /// Speeds up the queue that works on a key, with one item. False when nothing was sent.
    bool costCD(int queueKey, const std::string& itemId);

    /// Begins the research, once the server has agreed.
    void retResearchScience(const engine::Dictionary* params);
    /// Takes over a level that gold has brought.
    void retDirResearchScience(const engine::Dictionary* params);
    /// Takes the level that a piece of research has reached.
    void retFinishScience(const engine::Dictionary* reached);
    void updateSciencePower(int64_t power);
    /// Tells the player which level a piece of research has reached.
    static void tellOfLevel(int researchId);

    // The alliance's research. The player's points and his pause between donations stand in his `AllianceInfo`.

    /// The levels of all the alliance's research together.
    int getTotalAllScPoints() const;
    /// The id of what the alliance is researching; 0 for nothing.
    int findResearchingAlSc() const;

    /// Gives to a piece of research. `option` counts from 1, the smallest gift.
    void startDonate(int researchId, int option, engine::Callback* onSuccess = nullptr);
    /// Asks what can be given to a piece of research.
    void startDonateRefresh(int researchId);
    /// Whether the server has told that, and nothing since by which it may have changed.
    bool areOptionsCurrent(int researchId) const { return m_currentOptions.contains(researchId); }
    /// Ends the pause between donations, for gold.
    void costCDDonate();
    /// Begins a level. False, with a hint, while the alliance researches another one. The server pushes what comes of it.
    bool startResearchAllSc(int researchId);

    /// Takes how far the alliance's research is; null changes nothing.
    void initAllianceScienceData(const engine::Array* items);
    /// Reads news of the alliance's research.
    void pushUpdateAllInfo(const engine::Dictionary* params);
    void endDonate(const engine::Dictionary* params);
    void endDonateRefresh(const engine::Dictionary* params);
    /// Ends the pause between donations, which gold has paid for.
    void endCDDonate(const engine::Dictionary* params);
    /// Forgets the alliance's research: the player belongs to the alliance no more.
    void onQuitAlliance();

    std::vector<int> scienceTypeIds;  // the categories of the player's research, ascending
    std::map<int, AllianceScienceInfo> allianceScienceMap;
    std::map<int, std::vector<int>> allianceFloorMap;  // ids of the alliance's research by floor
    std::map<int, float> allianceEffectMap;            // what the alliance's research adds, by the number of the effect

private:
    void takePayment(const engine::Dictionary* params);
    bool takeLevel(const engine::Dictionary* reached);
    void readAllianceTree();
    void addUpAllianceEffects();
    void takeOptions(AllianceScienceInfo& research, const engine::Dictionary* options);
    void forgetOptions();
    void onDonationFailed(NetResult* result);
    AllianceScienceInfo* allianceScienceOf(const engine::Dictionary* data);

    std::set<int> m_currentOptions;  // by the research's id
};

inline ScienceController& academy() { return *ScienceController::getInstance(); }
