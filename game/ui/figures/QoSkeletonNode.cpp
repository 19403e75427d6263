/*
 * Shows figures of bones and plays their animations at a set pace. The first `play` that finds its
 * files makes the skeleton and its listener, and later ones reuse both. Completed runs reach
 * `onPlayCompleted`, which counts them and then runs the callback. The functions at the end choose
 * between the downloaded pack and the app's own files.
 */
#include "game/ui/figures/QoSkeletonNode.h"

#include "engine/base/Weak.h"
#include "engine/system/Files.h"
#include "game/login/DynamicResourceController.h"

using namespace engine;

bool QoSkeletonNode::makeSkeleton(const std::string& jsonFile, const std::string& atlasFile) {
    auto& files = Files::shared();
    if (!files.exists(jsonFile) || !files.exists(atlasFile)) return false;
    m_skeleton = QoSkeletonAnimation::create(jsonFile, atlasFile);
    if (m_skeleton) addChild(m_skeleton);
    return m_skeleton;
}

float QoStateNode::getloopOneTime() const { return m_play ? m_play->getDuration() : 1.5f; }

QoSkeletonAnimation* QoStateNode::play(const std::string& animation, bool loops, Callback* onEnd, int repeatCount,
                                       std::string_view fallback) {
    m_animation = animation;
    m_repeatCount = repeatCount;
    if (m_skeleton) {
        // Bones that the new animation does not move would otherwise keep the pose of the last
        // one.
        m_skeleton->setToSetupPose();
    } else {
        if (!makeSkeleton(jsonFile(), atlasFile())) return nullptr;
        // The node holds the skeleton, so a strong reference here would close a ring. `keep` holds
        // the node while the callback runs, which may remove it.
        m_skeleton->setCompleteListener([self = Weak<QoStateNode>(this)](SkeletonPlay*) {
            if (auto kept = self.keep()) self->onPlayCompleted();
        });
    }

    bool isKnown = m_skeleton->hasAnimation(animation) || fallback.empty();
    m_play = m_skeleton->play(isKnown ? std::string_view(animation) : fallback, loops ? Plays::Forever : Plays::Once);
    if (!m_play) return m_skeleton;
    // An animation of 3 seconds with 1.5 `secondsPerPlay` runs at double speed, so each pass takes
    // 1.5 seconds.
    m_skeleton->setTimeScale(m_play->getDuration() / m_rhythm.secondsPerPlay);
    if (onEnd) {
        m_onEnd = onEnd;
        m_completed = 0;
    }
    return m_skeleton;
}

void QoStateNode::onPlayCompleted() {
    // With a repeat count of 3 the third run gets through; with 0 or 1 the first does.
    if (!m_onEnd || ++m_completed < m_repeatCount) return;
    CCSafeObject<Callback> onEnd = m_onEnd;
    // Cleared before the call, so that a callback which starts the next `play` does not lose the
    // one it sets there.
    if (m_rhythm.callsOnce) m_onEnd = nullptr;
    onEnd->run();
}

void QoStateNode::cleanup() {
    m_onEnd = nullptr;
    QoSkeletonNode::cleanup();
}

namespace WorldFigures {

namespace {

constexpr auto packAtlas = "World_3.atlas";

}  // namespace

std::string packFolder() {
    auto folder = DynamicResourceController::getDownloadPath();
    return Files::shared().exists(folder + packAtlas) ? folder : std::string();
}

std::string jsonFile(const std::string& name) {
    auto pack = packFolder();
    return (pack.empty() ? "Spine/World/" : pack) + name + ".json";
}

std::string sharedAtlasFile() {
    auto pack = packFolder();
    return (pack.empty() ? "World/" : pack) + packAtlas;
}

}  // namespace WorldFigures
