/*
 * Chooses the skeleton files and the animation for a world-map monster that attacks, dies or
 * stands idle.
 */
#include "game/world/drawing/QoFieldMonsterNode.h"

#include "engine/system/Files.h"

using namespace engine;

QoSkeletonAnimation* QoFieldMonsterNode::setSpineState(const std::string& name, int state, bool loops, Callback* onEnd,
                                                       int repeatCount) {
    // The name is stored before play, because jsonFile and atlasFile build their paths from it.
    m_skeletonName = name;
    m_state = state;
    auto animation = state == Attack ? "attack" : state == Die ? "die" : state == Idle ? "idle" : m_animation;
    return play(animation, loops, onEnd, repeatCount, "idle");
}

bool QoFieldMonsterNode::isSkeExit(const std::string& name) { return Files::shared().exists(getJsonPath(name)); }

std::string QoFieldMonsterNode::getAtlasPath(const std::string& name) {
    auto pack = WorldFigures::packFolder();
    return (pack.empty() ? "Spine/World/" : pack) + name + ".atlas";
}
