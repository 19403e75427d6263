/*
 * Plays one fixed animation, whatever figure is asked for, and checks whether figure files exist.
 */
#include "game/unopened/ui/figures/QoWingNode.h"

#include "engine/system/Files.h"

using namespace engine;

QoSkeletonAnimation* QoWingNode::setSpineState(const std::string&, int state, bool loops, Callback* onEnd, int repeatCount) {
    // `jsonFile` builds its path from this name, so it is set before `play`.
    m_skeletonName = "hplb-rukou-2";
    m_state = state;
    return play("jiemian", loops, onEnd, repeatCount);
}

bool QoWingNode::isSkeExit(const std::string& name) { return Files::shared().exists(getJsonPath(name)); }
bool QoWingNode::isSkeTextureExit() { return Files::shared().exists(getAtlasPath()); }
