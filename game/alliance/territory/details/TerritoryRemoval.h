#pragma once

#include "game/alliance/territory/details/TerritoryBuilding.h"

/// The two questions before a building is removed, and the order that follows. It holds all it needs: the screen that has asked
/// may go meanwhile.
class TerritoryRemoval : public engine::Object {
public:
    /// `sound` is played at each step.
    TerritoryRemoval(const TerritoryBuilding& building, const char* sound = nullptr) : m_building(building), m_sound(sound) {}

    /// Asks the first question.
    void start();
    /// Why the player may not remove a building; empty if he may.
    static std::string obstacleTo(const TerritoryBuilding& building);

private:
    void ask(const std::string& question, void (TerritoryRemoval::*next)());
    void secondConfirm();
    void withdraw();
    void playSound() const;

    TerritoryBuilding m_building;
    const char* m_sound;
};
