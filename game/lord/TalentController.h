#pragma once

#include "game/models/lord/TalentInfo.h"

#include <map>

/// Keeper of the lord's talents and of the points for them.
class TalentController : public engine::Object {
public:
    using Levels = std::map<int, int>;  // by talent

    static TalentController* getInstance();
    TalentController();

    /// Takes how far the lord's talents are.
    void initController(const engine::Dictionary* data);
    /// Counts the points anew, after the lord's level has changed.
    void makeEndowment();
    /// The talent of this id; null for none.
    TalentInfo* getInfoById(int id);

    /// What the talents add to an effect, see Effect.
    float getValueByEffect(int effect) const;

    // How the requests in TalentCommands.h end
    void endSave(const Levels& levels);
    /// Puts the talents back to what the server has.
    void takeBackUnsaved();
    void endReset();

    // Nothing in the game calls these.
    /// Spends a point on a talent. The server hears of it when the talents are saved.
    void updateTalentLevel(int id);
    void saveTalentData();
    /// Frees all points for an item, once the server agrees.
    void reSetTalentData(const std::string& goodsUid);

    std::map<int, TalentInfo> talents;  // by id
    int freePoints = 0;                 // negative when more are spent than granted
    int totalPoints = 0;

private:
    Levels learned() const;
    void changeTo(Levels levels);

    Levels m_saved;
};

inline TalentController& talents() { return *TalentController::getInstance(); }
