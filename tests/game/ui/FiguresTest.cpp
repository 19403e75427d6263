/*
 * Tests animated figures against their skeleton files: that the animations and pictures exist,
 * which animation a state plays, and when the end callback comes. Time is moved on by hand with
 * pass, and the callbacks made by counting add to one counter, so the expected numbers are running
 * totals. The skeleton data is shared and is thrown away after each test.
 */
#include "engine/scene/Scheduler.h"
#include "engine/system/Files.h"
#include "game/quests/daily/QoDailyActiveNode.h"
#include "game/ui/figures/QoSkeletonDataManager.h"
#include "game/world/drawing/QoFieldMonsterNode.h"
#include "game/world/marches/QoHeiqishiNode.h"
#include "game/world/WorldController.h"
#include "tests/game/ui/OwnScene.h"

#include <filesystem>
#include <gmock/gmock.h>

using namespace engine;

namespace {

class Figures : public OwnScene {
protected:
    ~Figures() override { QoSkeletonDataManager::purge(); }

    Callback* counting() {
        return Callback::create(nullptr, [this](Object*) { ++ends; });
    }
    static std::string playing(const QoSkeletonNode* node) { return node->getSkeleton()->getCurrent()->getName(); }

    int ends = 0;
};

TEST_F(Figures, HaveAllTheirAnimationsAndPictures) {
    struct Case {
        std::string json, atlas;
        std::vector<std::string> animations;
    };
    std::vector<std::string> directions;
    for (auto* movement : {"yd_", "gj_", "sw_"})
        for (int direction = 0; direction <= 4; ++direction) directions.push_back(movement + std::to_string(direction));
    for (auto& [json, atlas, animations] :
         {Case{"Spine/Imperial/DailyactiveViewCell", "Imperial/Imperial_30", {"animation"}},
          Case{"Spine/Imperial/worker", "Imperial/Imperial_30", {"walk_1", "walk_2", "banyun", "walk_3", "walk_4"}},
          Case{"Spine/Imperial/lianjingongfang", "Imperial/Imperial_30", {"gongzuo"}},
          Case{"Spine/World/DropRdCCB", "Imperial/Imperial_30", {"wood", "Stone", "Iron", "food", "ActivitiesCoin"}},
          Case{"Spine/World/hplb-rukou-2", "World/World_3", {"jiemian"}},
          Case{"Spine/World/heiqishi_1", "World/World_3", directions},
          Case{"Spine/World/heiqishi_3", "World/World_3", directions}}) {
        SCOPED_TRACE(json);
        auto* data = QoSkeletonDataManager::shared()->getSkeletonData(json + ".json", atlas + ".atlas");
        ASSERT_TRUE(data);
        for (auto& animation : animations) EXPECT_TRUE(data->findMotion(animation)) << animation;
        for (int picture = 0; picture < data->countPictures(); ++picture) EXPECT_TRUE(data->picture(picture)) << picture;
    }
}

TEST_F(Figures, TellTheirEndAfterSoManyPlays) {
    auto* monster = shown(QoFieldMonsterNode::create());
    ASSERT_TRUE(monster->setSpineState("soldier", QoFieldMonsterNode::Attack, true, counting(), 3));
    pass(2.9f);  // each play takes a second, however long it is in the file
    EXPECT_EQ(ends, 0);
    // Three plays of one second end at 3 s, between the sums 2.9 and 3.1; the 5 s after that bring
    // no further call.
    pass(0.2f);
    EXPECT_EQ(ends, 1);
    pass(5);
    EXPECT_EQ(ends, 1);

    auto* lock = shown(QoDailyActiveNode::create());
    ASSERT_TRUE(lock->setSpineState("", 0, true, counting(), 1));
    pass(1.4f);
    EXPECT_EQ(ends, 1);
    // At 1.4 s the first play is still running; by 4.6 s three have ended, so the counter goes
    // from 1 to 4 although the count passed was 1.
    pass(3.2f);
    EXPECT_EQ(ends, 4) << "each time from then on";

    monster->setSpineState("soldier", QoFieldMonsterNode::Attack, true, counting(), 1);
    // Taken away before its one second is over, the monster does not report; the lock ends once
    // more in these 2 s, so 4 + 1 = 5.
    monster->removeFromParent();
    pass(2);
    EXPECT_EQ(ends, 5) << "only the lock";
}

TEST_F(Figures, ShowTheirStates) {
    auto* monster = QoFieldMonsterNode::create();
    EXPECT_FALSE(monster->setSpineState("nobody", QoFieldMonsterNode::Idle, true, nullptr, 0));
    EXPECT_EQ(monster->getChildrenCount(), 0u);
    constexpr int unknown = 20;  // leaves the animation as it is
    using Monster = QoFieldMonsterNode;
    // The order matters: the unknown state comes after Attack and has to leave "attack" playing.
    // The plus turns the first constant into a plain value, and the first pair sets the type for
    // the whole list.
    for (auto [state, animation] :
         {std::pair{+Monster::Attack, "attack"}, {unknown, "attack"}, {Monster::Die, "die"}, {Monster::Idle, "idle"}}) {
        monster->setSpineState("soldier", state, true, nullptr, 0);
        EXPECT_EQ(playing(monster), animation);
    }
    using Knight = QoHeiqishiNode;
    auto* knight = Knight::create({});
    for (auto [state, direction, animation] :
         {std::tuple{+Knight::Attack, 3, "gj_3"}, {Knight::Die, 0, "sw_0"}, {Knight::Ride, 4, "yd_4"}}) {
        knight->setSpineState("heiqishi_1", state, direction, true, nullptr, 0);
        EXPECT_EQ(playing(knight), animation);
    }
}

TEST_F(Figures, ComeFromTheDownloadedPackOnceItIsThere) {
    EXPECT_EQ(QoFieldMonsterNode::getAtlasPath("qiangdao"), "Spine/World/qiangdao.atlas");
    EXPECT_EQ(QoHeiqishiNode::getAtlasPath(), "World/World_3.atlas");
    EXPECT_TRUE(QoHeiqishiNode::isSkeExit("heiqishi_1"));
    auto pack = Files::shared().getWritablePath() + "dresource/";
    // An empty atlas in the pack's folder is enough to redirect the paths, even those of qiangdao,
    // which the pack does not hold.
    writeFile(pack + "World_3.atlas", "");
    EXPECT_EQ(QoFieldMonsterNode::getJsonPath("qiangdao"), pack + "qiangdao.json");
    EXPECT_EQ(QoFieldMonsterNode::getAtlasPath("qiangdao"), pack + "qiangdao.atlas");
    EXPECT_EQ(QoHeiqishiNode::getAtlasPath(), pack + "World_3.atlas");
    EXPECT_FALSE(QoHeiqishiNode::isSkeExit("heiqishi_1"));
    // The pack lies in the writable folder and would otherwise redirect the tests that follow.
    std::filesystem::remove_all(pack);
}

TEST_F(Figures, KnightsKeepTheirMirrorAndForgetTheirMarch) {
    constexpr int directions[] = {0, 1, 0, 4, 0, 1, 2, 3, 2, 0};
    // The table starts at heading -1, hence the + 1: heading 2 reads directions[3], which is 4.
    for (int heading = -1; heading <= 8; ++heading) EXPECT_EQ(QoHeiqishiNode::getExchangeDir(heading), directions[heading + 1]);

    MarchInfo march{.uuid = "m1"};
    world().marches["m1"] = march;
    auto* knight = shown(QoHeiqishiNode::create(march));
    knight->setScaleX(-1);
    // One factor for both axes changes the size but keeps the sign of x, which holds the
    // mirroring.
    knight->setScale(0.8f);
    EXPECT_EQ(knight->getScaleX(), -0.8f);
    EXPECT_EQ(knight->getScaleY(), 0.8f);

    knight->onStartCityAttack();
    // Once its march is gone from the world, the knight's repeated attack has to stop within half
    // a second.
    world().marches.clear();
    pass(0.5f);
    EXPECT_FALSE(Scheduler::shared().isScheduled(knight, &QoHeiqishiNode::cityAttack));
}

TEST_F(Figures, MonstersLookLeftUntilTheirTileTurnsThem) {
    for (std::string monster : {"monster_wolf", "monster_ogre", "monster_drake", "qiangdao"}) {
        auto* figure = SkeletonAnimation::create("Spine/World/" + monster + ".json", "Spine/World/" + monster + ".atlas");
        ASSERT_TRUE(figure) << monster;
        // A head at a negative x, left of the figure's origin, means that it looks left.
        EXPECT_LT(figure->findBone("head")->tx, 0) << monster;
    }
}

}  // namespace
