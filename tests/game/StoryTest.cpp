#include "game/buildings/FunBuildController.h"
#include "game/city/MainLayer.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

/// A player in his city, who reads what is on the screen and taps it.
class StoryTest : public RunningGame {
protected:
    StoryTest() { logIn(); }

    static std::vector<std::string> screen() { return textsOn(Director::shared().getRunningScene()); }

    /// Taps the front-most text that reads so.
    static void tapText(std::string_view text) {
        auto* label = findText(Director::shared().getRunningScene(), text);
        ASSERT_TRUE(label) << text << " is not among " << testing::PrintToString(screen());
        Size size = label->getContentSize();
        tap(label->toWorld({size.width / 2, size.height / 2}));
        pass(0.5f);
    }
    /// Drags the city until a room can be seen, and taps it.
    static void tapRoom(int position) {
        auto* room = MainLayer::getInstance()->getBuildById(position);
        ASSERT_TRUE(room) << position;
        for (int drags = 0; drags < 20; ++drags) {
            Vec2 way = Vec2{320, 600} - middleOf(room);
            if (std::abs(way.x) < 250 && std::abs(way.y) < 250) break;
            touch({320, 600}, Vec2{320, 600} + Vec2{std::clamp(way.x, -250.f, 250.f), std::clamp(way.y, -250.f, 250.f)});
            pass(0.5f);
        }
        tap(middleOf(room));
        pass(1);
    }

private:
    static Vec2 middleOf(const Node* node) {
        Size size = node->getContentSize();
        return node->toWorld({size.width / 2, size.height / 2});
    }
    static Node* findText(Node* node, std::string_view text) {
        if (!node->isVisible()) return nullptr;
        auto& children = node->getChildren();
        for (auto child = children.rbegin(); child != children.rend(); ++child)
            if (auto* found = findText(*child, text)) return found;
        auto* label = dynamic_cast<Label*>(node);
        return label && label->getString() == text ? label : nullptr;
    }
};

TEST_F(StoryTest, ABuildingGrowsALevel) {
    auto& camp = FunBuildController::getInstance()->getFunbuildById(423000006);
    auto wood = GlobalData::shared()->resourceInfo.wood;
    tapRoom(6);
    tapText("Upgrade");
    EXPECT_THAT(screen(), Contains("Infantry Camp"));
    EXPECT_THAT(screen(), Contains("Lv.6"));
    tapText("Upgrade");
    EXPECT_EQ(popups().getCurrViewCount(), 0);
    EXPECT_EQ(GlobalData::shared()->resourceInfo.wood, wood - camp.wood);
    EXPECT_THAT(screen(), Contains("Upgrading"));
}

}  // namespace
