#pragma once

#include "engine/base/Callback.h"
#include "game/base/CCSafeObject.h"
#include "game/ui/figures/QoSkeletonAnimation.h"

#include <string>

/// Base of the nodes that show one figure.
class QoSkeletonNode : public engine::Node {
public:
    /// Null until the figure is there.
    QoSkeletonAnimation* getSkeleton() const { return m_skeleton; }

protected:
    /// False when a file is missing: the node stays empty.
    bool makeSkeleton(const std::string& jsonFile, const std::string& atlasFile);

    CCSafeObject<QoSkeletonAnimation> m_skeleton;
};

/// A figure that is in one of several numbered states, each with an animation of its own, and tells when it has played one
/// through often enough.
class QoStateNode : public QoSkeletonNode {
public:
    int getState() const { return m_state; }

    void cleanup() override;

    // Nothing in the game calls these.
    /// How long the present animation is in its file, in seconds.
    float getloopOneTime() const;
    const std::string& getSkeName() const { return m_skeletonName; }

protected:
    struct Rhythm {
        float secondsPerPlay = 1;
        bool callsOnce = true;  // else again after each further play
    };
    explicit QoStateNode(Rhythm rhythm) : m_rhythm(rhythm) {}

    /// Null, and no figure, while its files are missing. `fallback` is for figures that lack the animation.
    QoSkeletonAnimation* play(const std::string& animation, bool loops, engine::Callback* onEnd, int repeatCount,
                              std::string_view fallback = {});
    virtual std::string jsonFile() const = 0;
    virtual std::string atlasFile() const = 0;

    std::string m_skeletonName;
    std::string m_animation;
    int m_state = 0;

private:
    void onPlayCompleted();

    const Rhythm m_rhythm;
    CCSafeObject<engine::SkeletonPlay> m_play;
    CCSafeObject<engine::Callback> m_onEnd;
    int m_repeatCount = 0;
    int m_completed = 0;
};

/// Where the figures of the world map lie: in the downloaded pack, or with the app.
namespace WorldFigures {

/// The folder of the downloaded pack, or an empty text as long as there is none.
std::string packFolder();
std::string jsonFile(const std::string& name);
/// The atlas of all figures that come with the map's own pictures.
std::string sharedAtlasFile();

}  // namespace WorldFigures
