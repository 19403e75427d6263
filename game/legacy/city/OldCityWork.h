#pragma once

class FunBuildInfo;
class ImperialScene;

/// Keeps the nodes of the old city's buildings true to their records.
class OldCityWork {
public:
    explicit OldCityWork(ImperialScene& scene) : m_scene(scene) {}

    static bool standsOnMap(int key, const FunBuildInfo& building);
    /// Brings the buildings on the map up to date, once a second.
    void followBuildings();

private:
    void beginConstruction(int key, const FunBuildInfo& building);
    void show(int key, const FunBuildInfo& building);
    void renew(int key, bool hasGrown);

    ImperialScene& m_scene;
};
