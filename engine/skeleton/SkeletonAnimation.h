#pragma once

#include "engine/scene/Node.h"
#include "engine/skeleton/Skeleton.h"

#include <functional>
#include <vector>

namespace engine {

enum class Plays : uint8_t { Once, Forever };

/// An animation as it is being played by one figure. Whoever keeps it can still ask how it went when it is over.
class SkeletonPlay : public Object {
public:
    SkeletonPlay(SkeletonData* data, const SkeletonMotion* motion, Plays plays)
        : m_data(data), m_motion(motion), m_plays(plays) {}

    const std::string& getName() const { return m_motion->name; }
    /// How long one play lasts, in seconds at normal speed.
    float getDuration() const { return m_motion->seconds; }
    float getTime() const { return m_time; }
    int countCompleted() const { return m_completed; }

private:
    friend class SkeletonAnimation;

    bool loops() const { return m_plays == Plays::Forever; }

    Ref<SkeletonData> m_data;
    const SkeletonMotion* m_motion;
    Plays m_plays;
    float m_time = 0;
    size_t m_eventsTold = 0;
    int m_completed = 0;
};

/// A figure of bones and pictures that plays the animations of its file, on one track or on several at once: the later
/// track's movements come on top. Its position is where the root bone stands.
class SkeletonAnimation : public Node {
public:
    /// Null when a file is missing.
    static SkeletonAnimation* create(std::string_view jsonPath, std::string_view atlasPath, float scale = 1);
    static SkeletonAnimation* create(SkeletonData* data, float scale = 1) { return make<SkeletonAnimation>(data, scale); }
    /// Without data the figure is empty and has no animations.
    explicit SkeletonAnimation(SkeletonData* data, float scale = 1);

    /// Plays an animation in place of the track's present one. Null, and no change, when the figure has none of that name.
    SkeletonPlay* play(std::string_view animation, Plays plays, size_t track = 0);
    /// Plays an animation once the track's present one, and all queued before, have come to an end.
    SkeletonPlay* queue(std::string_view animation, Plays plays, size_t track = 0);
    SkeletonPlay* getCurrent(size_t track = 0) const;
    bool hasAnimation(std::string_view name) const { return m_data->findMotion(name) != nullptr; }
    /// Ends all animations; the figure stands as its file has it.
    void stop();
    /// Lets the figure stand as its file has it until the next frame or animation.
    void setToSetupPose();

    /// Sets how long the figure takes to pass from one animation to another; at once by default.
    void setMix(std::string_view from, std::string_view to, float seconds);
    void setTimeScale(float scale) { m_timeScale = scale; }
    void setMirrored(bool mirrored);
    bool isMirrored() const { return m_mirrored; }

    /// Sets what is called at the end of each single play, of looping animations too.
    void setCompleteListener(std::function<void(SkeletonPlay*)> listener) { m_onComplete = std::move(listener); }

    void update(float seconds) override;

    // Nothing in the game calls these.
    /// Sets what is called at each event that an animation names at a moment of its own.
    void setEventListener(std::function<void(SkeletonPlay*, const std::string& event)> listener) {
        m_onEvent = std::move(listener);
    }
    /// Leads from a bone's space to the node's: where to hang a flag or a flame. Null when there is no such bone.
    const Transform* findBone(std::string_view name) const;
    const SlotPose* findSlot(std::string_view name) const;

protected:
    void onEnter() override;
    void draw(Canvas& canvas, const Transform& world) override;

private:
    struct Track {
        Ref<SkeletonPlay> current;
        std::vector<Ref<SkeletonPlay>> queued;
    };
    struct Mix {
        std::string from, to;
        float seconds;
    };

    Ref<SkeletonPlay> newPlay(std::string_view animation, Plays plays);
    void start(size_t track, SkeletonPlay* play);
    void advance(size_t track, float seconds);
    void tellEvents(SkeletonPlay& play);
    void poseChanged();
    void computePose(SkeletonPose& pose) const;
    void refresh() const;

    Ref<SkeletonData> m_data;
    std::vector<Track> m_tracks;
    std::vector<Mix> m_mixes;
    std::function<void(SkeletonPlay*)> m_onComplete;
    std::function<void(SkeletonPlay*, const std::string&)> m_onEvent;

    SkeletonPose m_mixFrom;  // as the figure stood when the latest mix began
    float m_mixTime = 0;
    float m_mixSeconds = 0;

    float m_figureScale;
    float m_timeScale = 1;
    bool m_mirrored = false;
    bool m_inSetupPose = false;
    mutable bool m_stale = true;
    mutable SkeletonPose m_pose;
    mutable std::vector<Transform> m_bones;
};

}  // namespace engine
