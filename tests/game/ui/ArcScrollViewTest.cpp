/*
 * Drives an arc-shaped list through taps and checks which row is chosen and where the rows stand.
 * The fixture opens a view with five entries in the scene and draws forty frames, because rows
 * reach their places while being drawn. Its listener notes the selected id at each callback, so a
 * test can compare the whole order of choices at its end.
 */
#include "engine/draw/SpriteFrame.h"
#include "engine/system/Clock.h"
#include "game/ui/lists/ArcScrollView.h"
#include "tests/engine/widgets/WidgetTest.h"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;

namespace {

class ArcListTest : public WidgetTest {
protected:
    ArcListTest() {
        // The clock is shared by the whole process, so the destructor hands it back to the system
        // time.
        Clock::shared().setWallTime(1'700'000'000'000);
        for (int sheet : {1, 3, 4}) FrameCache::shared().addSheet("Common/Common_" + std::to_string(sheet) + ".plist");
    }
    ~ArcListTest() override { Clock::shared().followSystem(); }

    /// Five entries with the ids 1 to 5, the first at the top.
    void show(ArcScrollType type, int startIndex) {
        ArcScrollView::Entries entries;
        for (int id = 1; id <= 5; ++id) entries.emplace_back(make<ArcInfo>(id, "Tower", "icon_tower.png", id == 3, 90));
        view = ArcScrollView::create(entries, type, startIndex);
        view->setPosition(320, 480);
        listener->view = view;
        // The callback is set before the first frame, so a choice made while opening is recorded
        // too.
        view->setCallback(listener.get(), &Listener::onChosen);
        scene->addChild(view);
        look(40);
    }
    /// Rows take their place on the arc as they are drawn.
    static void look(int count) {
        for (; count > 0; --count) {
            Director::shared().picture();
            frames(1);
        }
    }
    // Works for ids that have a row; for others, such as 9, the lookup gives null.
    Vec2 buttonOf(int id) const { return view->getShowAreaByPos(id)->toWorld({66, 66}); }

    struct Listener : Object {
        void onChosen() { chosen.push_back(view->getSelectedId()); }
        ArcScrollView* view = nullptr;
        std::vector<int> chosen;
    };
    Ref<Listener> listener = make<Listener>();
    ArcScrollView* view = nullptr;
};

TEST_F(ArcListTest, ThePickersMiddleRowIsChosen) {
    show(ArcScrollType::Picker, 1);
    EXPECT_NEAR(buttonOf(2).y, 480, 3);
    EXPECT_NEAR(buttonOf(2).x, 320 - 283 + 400, 1);
    EXPECT_GT(buttonOf(1).y, buttonOf(2).y);
    EXPECT_LT(buttonOf(1).x, buttonOf(2).x) << "on the arc";

    tap(buttonOf(2));  // in the middle: again
    look(40);
    tap(buttonOf(3));  // below: moves there
    EXPECT_FALSE(view->getAniState());
    look(40);
    EXPECT_TRUE(view->getAniState());
    EXPECT_NEAR(buttonOf(3).y, 480, 3);
    // Start index 1 is the row with id 2. It is reported on opening and again when tapped, then 3
    // follows.
    EXPECT_THAT(listener->chosen, ElementsAre(2, 2, 3));
    EXPECT_EQ(view->getShowAreaByPos(9), nullptr);
}

TEST_F(ArcListTest, AMenuIsTappedAnywhere) {
    show(ArcScrollType::Menu, 2);
    EXPECT_TRUE(listener->chosen.empty());
    tap(buttonOf(5));
    tap(buttonOf(2));
    EXPECT_THAT(listener->chosen, ElementsAre(5, 2));
    // Start index 2 put id 3 in the middle, and two taps on other rows have not moved it.
    EXPECT_NEAR(buttonOf(3).y, 480, 3) << "it stays where it is";
}

}  // namespace
