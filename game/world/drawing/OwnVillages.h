#pragma once

#include "engine/scene/Node.h"
#include "game/world/map/MapPart.h"

#include <map>
#include <string>

class FunBuildInfo;
class QueueInfo;

/// The count-downs over the player's villages, and over what his marches explore.
class OwnVillages : public MapPart {
public:
    using MapPart::MapPart;

    /// Brings the count-downs up to date, each frame.
    void updateSelfVillage();

private:
    enum class Subject { Work, Artifact, Exploration };
    /// What a marker shows besides its time. When any of it changes, it is another marker.
    struct Marker {
        Subject subject;
        int tile;
        std::string icon;
        auto operator<=>(const Marker&) const = default;
    };
    using CountDowns = std::map<Marker, double>;  // seconds left

    static void noteWork(const FunBuildInfo& village, CountDowns& due);
    static void noteArtifact(int key, const FunBuildInfo& village, CountDowns& due);
    static void noteExploration(const QueueInfo& queue, CountDowns& due);
    static void copyMarchTimes();
    static engine::Node* makeMarker(const Marker& marker);
    void show(const CountDowns& due);

    std::map<Marker, engine::Ref<engine::Node>> m_markers;
};
