#pragma once

#include "game/base/CCSafeObject.h"

/// Follows where the player's city stands, and whether it does: enemies may drive it off its land. Then either the server finds
/// it another place, or his people wait among the ruins until he has them settle anew.
class HomeWatch : public engine::Object {
public:
    static HomeWatch* getInstance();
    HomeWatch();

    /// Whether the player has no city. During the sign-up for the dragon battle a city without a place is not lost.
    static bool isCityLost();
    /// Fetches fresh data when the city has lost its place: only they tell what has become of it.
    void onDrivenOff();
    /// Shows the ruins or takes them away, once fresh data or news have told where the city stands, or that it is lost. A player
    /// who had lost it reads its new place.
    void onPlaceTold();
    void onNewScene();

private:
    /// Shows the ruins to a player without a city, and takes them away when he has one. Ruins that he has closed come again with
    /// the next scene.
    void updateRuins();

    CCSafeObject<engine::Node> m_ruins;
    bool m_isDrivenOff = false;
};

inline HomeWatch& homeWatch() { return *HomeWatch::getInstance(); }
