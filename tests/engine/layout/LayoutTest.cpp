/*
 * Tests how layout files become trees of nodes and how these are tied to the object that owns
 * them. Loading builds the nodes and calls the owner's bindLayout, which fills members and
 * connects handlers by the names in the file. The first part loads a whole demonstration screen
 * and works it with taps, drags and typing. The second writes small layouts into a temporary
 * folder and compares the nodes, the owner's members and the logged warnings. Parsed layouts, the
 * text source, the log listener and the search paths outlive a test, so they are put back
 * afterwards.
 */
#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/input/TextInput.h"
#include "engine/layout/Layout.h"
#include "engine/system/Files.h"
#include "engine/widgets/CheckBox.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/TableView.h"
#include "tests/engine/widgets/WidgetTest.h"

#include <filesystem>
#include <gmock/gmock.h>
#include <map>

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// A row of the demonstration's list; it loads its layout anew whenever it is filled.
class DemoRow : public TableViewCell, public LayoutOwner {
public:
    void fill(ssize_t index) {
        // A reused row still holds its former layout, which would otherwise stay beside the new
        // one.
        removeAllChildren();
        // Loading calls bindLayout, so the three labels belong to the new tree before they are
        // written to below.
        addChild(loadLayout("ccbi/LayoutDemoRow.ccbi", this).root);
        m_nameLabel->setString("Hero " + std::to_string(index + 1));
        m_infoLabel->setString("Waits at the northern gate");
        m_priceLabel->setString(std::to_string(100 * (index + 1)));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_nameLabel, m_infoLabel, m_priceLabel)); }

    Ref<Label> m_nameLabel, m_infoLabel, m_priceLabel;
};

/// The screen that the demonstration's layout belongs to.
class Demo : public Layer, public LayoutOwner, public TableViewDataSource {
public:
    static Demo* create() {
        auto* demo = make<Demo>();
        // This runs bindLayout with demo as the owner, so its members are set when create returns.
        demo->addChild(loadLayout("ccbi/LayoutDemo.ccbi", demo).root);
        return demo;
    }

    void bindLayout(LayoutBinder& layout) override {
        layout.member("m_list", list);
        layout.member("m_scroll", scroll);
        layout.member("m_nameEdit", edit);
        layout.member("m_powerSlider", slider);
        layout.member("m_powerBar", bar);
        layout.member("m_soundCheck", check);
        layout.member("m_praiseButton", praise);
        layout.handler("onClickClose", this, &Demo::onClickClose);
        layout.handler("onClickPraise", this, &Demo::onClickPraise);
        layout.handler("onPowerChanged", this, &Demo::onPowerChanged);
        layout.handler("onSoundChanged", this, &Demo::onSoundChanged);
        layout.handler("onStarLands", this, &Demo::onStarLands);
        // The list is used at once, which works because the call of member above has already
        // filled it.
        list->setDataSource(this);
    }
    void onClickClose() { removeFromParent(); }
    // The first child is the layout's root, added in create; the animation is looked up by it.
    void onClickPraise() { LayoutAnimation::of(getChildren()[0])->play("Praise"); }
    void onPowerChanged() { bar->setPercent(slider->getValue()); }
    // The cast holds as long as the layout ties only check boxes to this handler.
    void onSoundChanged(Object* sender, ControlEvent) { sound = static_cast<CheckBox*>(sender)->isSelected(); }
    void onStarLands() { ++stars; }

    ssize_t numberOfCellsInTableView(TableView*) override { return 30; }
    Size cellSizeForTable(TableView*) override { return {540, 84}; }
    TableViewCell* tableCellAtIndex(TableView* table, ssize_t index) override {
        // The cast is right because this source gives the table no cells but DemoRow. When there
        // is none to reuse, the result is null and a new row is made; either way it is filled
        // afresh.
        auto* row = static_cast<DemoRow*>(table->dequeueCell());
        if (!row) row = make<DemoRow>();
        row->fill(index);
        return row;
    }

    Ref<TableView> list;
    Ref<ScrollView> scroll;
    Ref<EditBox> edit;
    Ref<Slider> slider;
    Ref<ProgressBar> bar;
    Ref<CheckBox> check;
    Ref<ControlButton> praise;
    bool sound = true;
    int stars = 0;
};

class LayoutDemo : public WidgetTest {
protected:
    LayoutDemo() {
        // The size is shared with other tests, so the destructor sets it back to 640 by 960.
        Director::shared().setWinSize({640, 1136});
        FrameCache::shared().addSheet("Common/Common_1.plist");
        // Whatever key is asked for, the same long text comes back.
        setLayoutTextSource([](std::string_view) -> std::string {
            return "Long ago the valley had no walls. Wolves came in winter, and raiders in spring. Then the first settlers cut "
                   "stone from the hills and built a keep, and around it a town grew that has never fallen since.";
        });
        demo = Demo::create();
        scene->addChild(demo);
        frames(30);
        Director::shared().picture();
    }
    ~LayoutDemo() override {
        Director::shared().picture();  // what the finger has changed can still be drawn
        // The source would otherwise answer for the layouts of later tests as well.
        setLayoutTextSource(nullptr);
        Director::shared().setWinSize({640, 960});
    }

    static Vec2 middleOf(const Node* node) {
        // Half of the node's own size, taken to world coordinates, so that the places and scales
        // of its parents count too.
        Size size = node->getContentSize();
        return node->toWorld({size.width / 2, size.height / 2});
    }

    Ref<Demo> demo;
};

TEST_F(LayoutDemo, IsDrivenByTaps) {
    tap(middleOf(demo->praise));
    // Within 15 frames the star of "Praise" has landed, which calls onStarLands once; 20 frames
    // later it is hidden again.
    frames(15);
    auto* star = demo->findNode("star");
    EXPECT_TRUE(star->isVisible());
    EXPECT_EQ(demo->stars, 1);
    frames(20);
    EXPECT_FALSE(star->isVisible());

    tap(middleOf(demo->check));
    EXPECT_FALSE(demo->sound);

    Vec2 thumb = middleOf(demo->slider) - Vec2{14, 0};
    // 200 to the right brings the slider to its end, and the value reaches the bar through
    // onPowerChanged.
    drag(thumb, thumb + Vec2{200, 0});
    EXPECT_EQ(demo->bar->getPercent(), 100);

    tap(middleOf(demo->edit));
    EventDispatcher::shared().textTyped("Astrid the very long");
    frames(1);
    // Of the 20 characters typed, the first 12 are kept.
    EXPECT_EQ(demo->edit->getText(), "Astrid the v");

    ASSERT_TRUE(demo->list->cellAtIndex(0));
    // Rows are 84 high, so 200 upwards moves more than two of them along. The first is then out of
    // view and has no cell any more.
    drag(middleOf(demo->list), middleOf(demo->list) + Vec2{0, 200});
    frames(120);
    EXPECT_FALSE(demo->list->cellAtIndex(0));
    Vec2 before = demo->scroll->getContentOffset();
    drag(middleOf(demo->scroll), middleOf(demo->scroll) + Vec2{0, 50});
    EXPECT_GT(demo->scroll->getContentOffset().y, before.y);

    // The tap reaches onClickClose, which takes the demo out of the scene. The fixture's own
    // reference keeps it alive, so it can still be asked for its parent.
    tap({180, 80});
    EXPECT_EQ(demo->getParent(), nullptr);
}

class LayoutFiles : public testing::Test {
protected:
    void SetUp() override {
        Files::shared().addSearchPathInFront(folder + "/");
        // The lines are static, so those of an earlier test are still in them.
        lines.clear();
        setLogListener([](LogLevel, std::string_view line) { lines.emplace_back(line); });
        // Warnings have to pass, as the tests compare their text; TearDown goes back to errors.
        setLogLevel(LogLevel::Warning);
    }
    void TearDown() override {
        setLogLevel(LogLevel::Error);
        setLogListener(nullptr);
        std::filesystem::remove_all(folder);
        forgetLayouts();
        // Drops the path that SetUp has put in front, which must still be the first one.
        auto paths = Files::shared().getSearchPaths();
        Files::shared().setSearchPaths({paths.begin() + 1, paths.end()});
    }
    void write(std::string_view name, std::string_view content) { writeFile(folder + "/" + std::string(name), content); }

    const std::string folder = testing::TempDir() + "layouts";
    // Static, so that the log listener, which captures nothing, can reach them.
    static inline std::vector<std::string> lines;
};

TEST_F(LayoutFiles, PlaceNodesInRelationToTheirParent) {
    write("place.csb", R"(
        <layer size="100%,100%-90">
          <node name="a" at="100%-20,50%+5" size="50%,30"><node name="b" at="-10,100%"/></node>
          <sprite name="c" at="10,20" anchor="0,1" scale="2,3" rotation="45" skew="1,2" color="#102030" opacity="40"
                  visible="false" z="-3" tag="-7"/>
          <scroll size="100,100" content="100,300"><node name="inside" at="0,100%"/></scroll>
        </layer>)");
    // Percentages are of the parent's size. The layer becomes 640 by 1000 - 90 = 910; a stands at
    // 640 - 20 = 620 and 910 / 2 + 5 = 460, and b at 100 % of the 30 that a is high.
    Ref<Node> root = loadLayout("place.csb", nullptr, {640, 1000}).root;
    ASSERT_TRUE(root);
    EXPECT_EQ(root->getContentSize(), (Size{640, 910}));
    EXPECT_EQ(root->findNode("a")->getPosition(), Vec2(620, 460));
    EXPECT_EQ(root->findNode("a")->getContentSize(), (Size{320, 30}));
    EXPECT_EQ(root->findNode("b")->getPosition(), Vec2(-10, 30));
    // A node in a scroll view is placed by the content, which is 300 high, not by the 100 that can
    // be seen.
    EXPECT_EQ(root->findNode("inside")->getPosition(), Vec2(0, 300));
    auto* c = root->getChildByTag(-7);
    ASSERT_EQ(c, root->find<Sprite>("c"));
    // Its z of -3 puts c before a, though it comes second in the file.
    EXPECT_EQ(c, root->getChildren()[0]);
    EXPECT_EQ(c->getAnchorPoint(), Vec2(0, 1));
    EXPECT_EQ(c->getScaleY(), 3);
    EXPECT_EQ(c->getRotation(), 45);
    EXPECT_EQ(c->getSkewY(), 2);
    // Two hexadecimal digits for a channel: 10, 20 and 30 are 16, 32 and 48.
    EXPECT_EQ(c->getColor(), (Color3{16, 32, 48}));
    EXPECT_EQ(c->getOpacity(), 40);
    EXPECT_FALSE(c->isVisible());
    // A correct layout logs no warning.
    EXPECT_THAT(lines, ElementsAre());
}

// Asks for members in the different ways that the binder offers. In the test's layout m_wrong is a
// sprite instead of a label and stays null, m_missing does not occur, and m_maybe does not either
// but is optional and so goes unreported.
class Owner : public Node, public LayoutOwner {
public:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("m_label", label);
        layout.member("m_wrong", wrong);
        layout.member("m_missing", missing);
        layout.optionalMembers("m_maybe", maybe);
        // Takes in the members whose names begin like this, under their full names: here m_spot1
        // and m_spot2.
        layout.membersWithPrefix("m_spot", [&](std::string_view name, Node* node) { spots[std::string(name)] = node; });
        layout.handler("onClick", this, &Owner::onClick);
    }
    void onClick(Object* sender, ControlEvent event) { clicks.emplace_back(sender, event); }

    Ref<Label> label, wrong, missing, maybe;
    std::map<std::string, Node*> spots;
    std::vector<std::pair<Object*, ControlEvent>> clicks;
};

TEST_F(LayoutFiles, OfferMembersAndHandlersToTheirOwner) {
    // The @ has the text source asked for the key that follows it, so the label shows "text of
    // greeting".
    write("part.csb", R"(<node member="m_spot2"><label member="m_label" text="@greeting"/></node>)");
    write("whole.csb", R"(
        <layer>
          <node member="m_spot1"/>
          <include file="part.csb" name="part" at="5,6"/>
          <sprite member="m_wrong"/>
          <button name="first" tap="onClick"/>
          <button name="second" down="onClick"/>
          <button tap="onForgotten"/>
        </layer>)");
    // Held by a reference of the test, so that it can be let go of before the last event.
    auto owner = Ref(make<Owner>());
    setLayoutTextSource([](std::string_view key) { return "text of " + std::string(key); });
    Ref<Node> root = loadLayout("whole.csb", owner).root;
    // The texts are fetched while the layout is loaded, so the source has done its work.
    setLayoutTextSource(nullptr);

    ASSERT_TRUE(owner->label);
    EXPECT_EQ(owner->label->getString(), "text of greeting");
    EXPECT_FALSE(owner->wrong);
    EXPECT_EQ(owner->spots.size(), 2u);
    // The root of the included file takes its name and place from the include and keeps its own
    // member name. Members of an included file reach the same owner.
    EXPECT_EQ(owner->spots["m_spot2"], root->findNode("part"));
    EXPECT_EQ(root->findNode("part")->getPosition(), Vec2(5, 6));
    // Exactly three warnings, in this order; m_maybe is not among them.
    EXPECT_THAT(lines, ElementsAre(HasSubstr("whole.csb: the member \"m_wrong\" is a engine::Sprite"), HasSubstr("m_missing"),
                                   HasSubstr("onForgotten")));

    auto* first = root->find<ControlButton>("first");
    // A tap handler hears TouchUpInside and a down handler TouchDown. So one of the first button's
    // two events counts, and the second button adds another, which makes 2 clicks.
    first->sendEvent(ControlEvent::TouchDown);
    first->sendEvent(ControlEvent::TouchUpInside);
    root->find<ControlButton>("second")->sendEvent(ControlEvent::TouchDown);
    ASSERT_EQ(owner->clicks.size(), 2u);
    EXPECT_EQ(owner->clicks[0], std::pair(static_cast<Object*>(first), ControlEvent::TouchUpInside));

    // The handlers do not keep their owner alive, and an event that comes after its end must do
    // nothing.
    owner = nullptr;
    releaseFrameObjects();
    first->sendEvent(ControlEvent::TouchUpInside);  // its owner is gone
}

TEST_F(LayoutFiles, MakeRegisteredClasses) {
    // The registered function makes the node, while name and place still come from the file. A
    // class that nobody has registered gives a node all the same, and a warning with file and
    // line.
    registerLayoutClass("Owner", []() -> Node* { return make<Owner>(); });
    write("class.csb", R"(<node><layer class="Owner" name="own" at="1,2"/><node class="Unknown" name="other"/></node>)");
    Ref<Node> root = loadLayout("class.csb").root;
    ASSERT_TRUE(root->find<Owner>("own"));
    EXPECT_EQ(root->findNode("own")->getPosition(), Vec2(1, 2));
    EXPECT_TRUE(root->findNode("other"));
    EXPECT_THAT(lines, ElementsAre(HasSubstr("class.csb:1: no class \"Unknown\"")));
}

TEST_F(LayoutFiles, NameWhatIsWrongAndGoOn) {
    write("typing.csb", R"(<node>
        <sprit name="a"/>
        <sprite name="b" att="1,2" at="1;2" color="red"/>
        <node name="c"><keys at="x:1,2" size="0:1,1" rotation="0:1:wobbly 5:90"/></node>
        <timeline frames="0-"/>
        <include file="typing.csb"/>
        <include file="nowhere.csb"/>
    </node>)");
    Ref<Node> root = loadLayout("typing.csb").root;
    ASSERT_TRUE(root);
    // Even the node with the unknown tag is made, so one slip does not cost the rest of the
    // layout.
    for (auto* name : {"a", "b", "c"}) EXPECT_TRUE(root->getChildByName(name)) << name;
    // Each of these must occur in some line; their order and further warnings do not matter. The
    // include of the file itself is reported instead of being followed without end.
    for (auto* part :
         {"typing.csb:2: ", "typing.csb:3: <sprite> has no \"att\"", "typing.csb:3: at=\"1;2\"", "typing.csb:3: color=\"red\"",
          "typing.csb:4: the key \"x:1,2\"", "typing.csb:4: \"size\"", "typing.csb:4: the key \"0:1:wobbly\"",
          "typing.csb:5: ", "typing.csb: this layout includes itself", "nowhere.csb"})
        EXPECT_THAT(lines, Contains(HasSubstr(part)));

    // The sprite is not closed, so the text cannot be parsed at all. Such a file, a missing one
    // and an empty name give a result that counts as false and has no animation.
    write("broken.csb", "<node><sprite></node>");
    for (auto* path : {"broken.csb", "missing.csb", ""}) {
        EXPECT_FALSE(loadLayout(path)) << path;
        EXPECT_EQ(loadLayout(path).animation, nullptr) << path;
    }
    EXPECT_FALSE(layoutExists("missing.csb"));
    // This asks for the file alone, not whether a layout can be made of it.
    EXPECT_TRUE(layoutExists("broken.csb"));
}

TEST_F(LayoutFiles, AreParsedOnceUntilForgotten) {
    write("kept.csb", R"(<node tag="1"/>)");
    EXPECT_EQ(loadLayout("kept.csb").root->getTag(), 1);
    write("kept.csb", R"(<node tag="2"/>)");
    // The file has changed, but the layout parsed first is used until forgetLayouts drops it. That
    // is why TearDown calls it too.
    EXPECT_EQ(loadLayout("kept.csb").root->getTag(), 1);
    forgetLayouts();
    EXPECT_EQ(loadLayout("kept.csb").root->getTag(), 2);
}

}  // namespace
