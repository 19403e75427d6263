#pragma once

#include "engine/base/Values.h"

#include <list>
#include <map>
#include <string>
#include <vector>

class CommandBase;

/// Puts marches together, and the defence of the wall. The screens keep their choices here.
class TroopsController : public engine::Object {
public:
    /// How many there are by the type of soldier; on the wall also by a general's uid.
    using Counts = std::map<std::string, int>;

    static TroopsController* getInstance();

    // The march that is being prepared

    /// How many soldiers can go on one march.
    int getMaxSoilder() const;
    /// The same if the muster yard had room for so many, with the player's bonuses.
    static int marchSizeWith(int musterYardsSoldiers);
    /// Begins a new choice: nobody is chosen any more, and so many of each type can be.
    void beginChoice(const Counts& most);
    /// Chooses so many of a type, as far as they are at home, and returns how many that is.
    int updateTmpBattleData(const std::string& soldierId, int count);
    /// Adds up what the chosen can carry.
    void makeLoadNum(bool withGenerals);
    /// Finds the slowest of the chosen.
    void changeArrTime();
    /// The power of the chosen, with that of the player's research, level and equipment.
    int64_t retArmyForces() const;
    /// What of that any army has: the power of research, level and equipment.
    static int64_t powerWithoutSoldiers();
    void resetGeneralToSend();
    /// Whether some of the chosen stand on the wall.
    bool isHaveDefHeroInBattle() const;
    /// Counts more or fewer chosen entries; false when they would be too many.
    bool selHero(int delta);
    /// The chosen, as a march's "soldier". Nothing changes until that is sent.
    engine::Dictionary* saveBattle();

    // Marches that have been sent. Each keeps its own soldiers, whatever is chosen meanwhile.

    void awaitBattle(engine::Dictionary* soldiers);
    /// How many of a type are still at home, and promised to marches that are about to set out.
    int countLeaving(const std::string& soldierId) const;
    /// Forgets the march of these soldiers, which the server has not taken.
    void forgetBattle(const engine::Dictionary* soldiers);
    /// Forgets all marches that were sent: the log-in data have counted their soldiers.
    void forgetBattles() { m_sentBattles.clear(); }
    /// Takes the soldiers and generals of the oldest march from home, for it has set out.
    void retSaveBattle();

    // The wall

    /// Takes who stands on the wall.
    void initDefenceData(const engine::Dictionary* defence);
    void pushDefenceData(const engine::Dictionary* params);
    /// Chooses the generals who man the wall by themselves.
    void reSetAutoDefHero();
    void retSaveDefence(const engine::Dictionary* params);
    void retSaveAutoDefence(const engine::Dictionary* params);

    // Nothing in the game calls these. Choosing who mans the wall is in TroopsControllerWall.cpp.
    /// How many marches the castle allows.
    int getMaxSendTime() const;
    /// Whether no more generals fit.
    bool isFullHero() const { return m_selectedCount >= m_maxGenerals; }
    /// Puts so many soldiers on the wall, as far as the type `freeKey` has them free, and returns how many that is.
    int updateTmpDefenceData(const std::string& key, int count, const std::string& freeKey);
    void updateTmpDefenceHeroData(const std::string& uid, bool isChosen);
    /// Lists the types of soldiers that the generals on the wall lead.
    void makeCurDefenceSoldiersType();
    /// Puts the generals whose soldiers are at home first, or last.
    void sortByIsHaveArmy(std::vector<std::string>& generals, bool reverse) const;
    void saveDefence(int autoType, bool showHint);
    void saveAutoDefence(int autoType);

    Counts m_tmpBattleInfos;                    // the chosen
    Counts m_tmpFreeSoldiers;                   // who would stay at home
    Counts m_freeSoldiers;                      // the most that can be chosen
    std::map<int, std::string> m_generalSlots;  // uids; empty for a free slot
    int m_maxGenerals = 1;                      // on one march
    int m_selectedCount = 0;                    // what `selHero` has counted
    float m_loadNum = 0;
    int m_minSpeed = 0;     // 0 while nobody is chosen
    int m_battleTotal = 0;  // soldiers of the last `saveBattle`

    Counts m_defenceInfos;        // who stands on the wall
    Counts m_autoDefenceInfos;    // the same, each as 1, where they man it by themselves
    Counts m_tmpDefenceInfos;     // as it is being changed
    Counts m_curDefenceSoldiers;  // the types that the generals on the wall lead
    int m_autoType = 0;           // 1: the wall is manned by itself
    bool m_defenceNotice = true;  // warn when its men are sent away

private:
    struct SentBattle {
        engine::Ref<engine::Dictionary> soldiers;
        std::map<int, std::string> generals;
    };

    int moveSoldiers(int& chosen, int count, const std::string& freeKey);
    void countChoice(int before, int after);
    void sendSetting(CommandBase* command, int autoType);

    std::list<SentBattle> m_sentBattles;
    bool m_showDefenceHint = false;
    bool m_canSwitchOff = true;
};

inline TroopsController& troops() { return *TroopsController::getInstance(); }
