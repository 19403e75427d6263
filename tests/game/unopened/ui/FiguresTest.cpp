/*
 * Checks that the skeleton figures show the right animation, that the dock worker goes through his
 * states in time, and that a batch layer scales the skeletons of its visible nodes. Time moves
 * only as far as the tests let it pass, so the states can be read at fixed moments. The fixture
 * drops the shared skeleton data after each test.
 */
#include "game/base/CCSafeNotificationCenter.h"
#include "game/ui/figures/QoSkeletonDataManager.h"
#include "game/unopened/events/QoDockWalloperNode.h"
#include "game/unopened/login/QoLoadingSceneArmyNode.h"
#include "game/unopened/ui/figures/QoSkeletonBatchLayer.h"
#include "game/unopened/ui/figures/QoWingNode.h"
#include "tests/game/ui/OwnScene.h"

using namespace engine;

namespace {

class UnopenedFigures : public OwnScene {
protected:
    // The skeleton data are shared by the whole process, so they are dropped here and no test
    // starts with what another loaded.
    ~UnopenedFigures() override { QoSkeletonDataManager::purge(); }

    static std::string playing(const QoSkeletonNode* node) { return node->getSkeleton()->getCurrent()->getName(); }
};

TEST_F(UnopenedFigures, ShowTheirStates) {
    auto* wing = QoWingNode::create();
    wing->setSpineState("any", 0, true, nullptr, 0);
    EXPECT_EQ(playing(wing), "jiemian");
    // Without its atlas no node is made at all; the caller gets null and must check for it.
    EXPECT_FALSE(QoLoadingSceneArmyNode::create("no.atlas", "Spine/World/soldier.json", "walk", 1));
    EXPECT_EQ(playing(QoLoadingSceneArmyNode::create("Spine/World/soldier.atlas", "Spine/World/soldier.json", "walk", 2)),
              "walk");
}

TEST_F(UnopenedFigures, TheWorkerWalksHisRound) {
    auto* worker = QoDockWalloperNode::create();
    ASSERT_TRUE(worker);
    shown(worker);
    // The times add up: he is read after 7.2, 14.2 and 27.3 seconds of one round.
    pass(7.2f);
    EXPECT_EQ(worker->getState(), QoDockWalloperNode::ToShip);
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("msg.new.time.rwd.end");
    pass(7);
    EXPECT_EQ(worker->getState(), QoDockWalloperNode::Load) << "he goes on undisturbed";
    pass(13.1f);
    EXPECT_EQ(worker->getState(), QoDockWalloperNode::ToBend);
    EXPECT_NEAR(worker->getSkeleton()->getPositionX(), 2236, 5);
}

TEST_F(UnopenedFigures, TakeTheScaleOfVisibleNodesOnALayer) {
    auto* layer = shown(QoSkeletonBatchLayer::create());
    std::vector<QoSkeletonNode*> nodes;
    for (auto [x, isVisible] : {std::pair{100.f, true}, {100.f, false}, {2000.f, true}}) {
        auto* node = QoLoadingSceneArmyNode::create("Spine/World/soldier.atlas", "Spine/World/soldier.json", "walk", 1);
        node->setScale(0.5f);
        node->setPosition(x, 100);
        node->setVisible(isVisible);
        layer->addChild(node);
        nodes.push_back(node);
    }
    pass(0.1f);
    EXPECT_EQ(nodes[0]->getSkeleton()->getScale(), 0.5f);
    // The hidden node keeps a skeleton scale of 1, and so does the one at x = 2000, although both
    // were given 0.5.
    EXPECT_EQ(nodes[1]->getSkeleton()->getScale(), 1);
    EXPECT_EQ(nodes[2]->getSkeleton()->getScale(), 1);
}

}  // namespace
