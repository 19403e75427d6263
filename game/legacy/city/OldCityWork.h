#pragma once

class FunBuildInfo;
class ImperialScene;

/// Leads the old city's buildings through their work, and keeps their nodes true to their records.
class OldCityWork {
public:
    explicit OldCityWork(ImperialScene& scene) : m_scene(scene) {}

    static bool standsOnMap(int key, const FunBuildInfo& building);
    /// Once a second.
    void followBuildings();

private:
    /// False when the building is gone.
    bool advance(int key, FunBuildInfo& building);
    void beginConstruction(int key, FunBuildInfo& building);
    void complete(int key, bool isNew, bool endedByClock);
    void show(int key, const FunBuildInfo& building);
    void renew(int key);

    ImperialScene& m_scene;
};
