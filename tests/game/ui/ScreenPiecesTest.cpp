/*
 * Tries out the pieces that screens are built from: listening for news, sheets, taps, tips, lists,
 * wheels, tabs and the count slider. The fixture opens one Screen as large as the window, and
 * boxes put straight on it are placed by their lower left corner, so their numbers are window
 * coordinates and can be followed by hand. Lists are checked by where their rows lie, handlers by
 * what they count or write down.
 */
#include "engine/base/Events.h"
#include "engine/draw/SpriteFrame.h"
#include "game/base/News.h"
#include "game/net/CommandBase.h"
#include "game/net/NetController.h"
#include "game/net/Waiting.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/controls/PressTips.h"
#include "game/ui/controls/Tabs.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/ui/popups/WaitInterface.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "host/server/Records.h"
#include "tests/game/app/RunningGame.h"
#include "tests/game/ui/Reading.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;

namespace {

// With the anchor at zero, the origin of the box is the node's lower left corner in its parent.
// The default argument is evaluated anew for each call that leaves it out, so such boxes do not
// share a node.
Node* addBox(Node* parent, Rect box, Node* node = Node::create()) {
    node->setAnchorPoint({});
    node->setPosition(box.origin);
    node->setContentSize(box.size);
    parent->addChild(node);
    return node;
}

struct Screen : PopupBaseView {
    using CCAniNode::everySecond, CCAniNode::observe, CCAniNode::onTap, CCAniNode::stopEverySecond;

    Screen() { setContentSize({640, 1136}); }
    void tick() { ++ticks; }
    void hearNumber(int number) { heard.push_back(std::to_string(number)); }
    void hearArray(Array& array) { heard.push_back(fmt::format("{} items", array.size())); }

    int ticks = 0;
    std::vector<std::string> heard;
    Tabs tabs;
};

template <int width>
struct Row : ListRow {
    Row() {
        setContentSize({width, 100});
        ++made;
    }
    void setData(int value) { number = value; }

    // One counter for each width, since every width makes a class of its own; LetterRow shares
    // that of WideRow.
    static inline int made = 0;
    int number = -1;
};
using WideRow = Row<400>;
using Tile = Row<130>;

/// One of many things that come and go in a list.
struct Letter {
    int id;
};
struct LetterRow : WideRow {
    void setData(const Letter& letter) { number = letter.id; }
};

struct ScreenPiecesTest : RunningGame {
    ScreenPiecesTest() {
        logInWithoutScene();
        popups().addPopupInView(screen);
    }

    /// 400 wide, from 200 up to 700.
    ListView* addList(ScrollDirection direction = ScrollDirection::Vertical) {
        // Five rows of 100 fit in: the first reaches from 600 to 700, the fifth from 200 to 300.
        return ListView::create(addBox(screen, {0, 200, 400, 500}), direction);
    }
    static auto numbers(int count) { return std::views::iota(0, count); }
    static Vec2 cornerOf(ListView* list, int index) {
        return list->rowAt(index) ? list->rowAt(index)->toWorld({}) : Vec2{-1, -1};
    }
    static int wheelsIn(const Node* node) {
        int wheels = dynamic_cast<const WaitInterface*>(node) != nullptr;
        for (auto& child : node->getChildren()) wheels += wheelsIn(child);
        return wheels;
    }
    static int wheels() { return wheelsIn(Director::shared().getRunningScene()); }

    Ref<Screen> screen = make<Screen>();
};

TEST_F(ScreenPiecesTest, AScreenHearsNewsInTheirTypeAndTicksOnlyWhileShown) {
    screen->observe(NewsName("number"), &Screen::hearNumber);
    screen->observe(NewsName("array"), &Screen::hearArray);
    screen->observe(NewsName("text"), [&](const std::string& text) { screen->heard.push_back(text); });
    screen->everySecond(&Screen::tick);
    // everySecond calls its method at once, so the first tick is there before any time has passed.
    EXPECT_EQ(screen->ticks, 1);
    // Three of the six posts that start here are heard. A number or array news without a value and
    // an array news that carries a number reach no handler; "12" arrives as the number 12 and 7 as
    // the text "7".
    for (auto news : {NewsName("number"), NewsName("array")}) post(news);
    post(NewsName("array"), boxed(1));
    post(NewsName("number"), boxed("12"));
    post(NewsName("array"), Array::create());
    post(NewsName("text"), boxed(7));
    pass(1.1f);
    EXPECT_EQ(screen->ticks, 2);

    popups().addPopupInView(make<Screen>());
    // The screen is covered now, so 13 is lost to it and its ticks rest. Coming back brings one
    // tick at once.
    post(NewsName("number"), boxed(13));
    pass(1.1f);
    EXPECT_EQ(screen->ticks, 2);
    popups().goBackPopupView();
    EXPECT_EQ(screen->ticks, 3);
    post(NewsName("number"), boxed(14));
    EXPECT_THAT(screen->heard, ElementsAre("12", "0 items", "7", "14"));

    screen->stopEverySecond(&Screen::tick);
    popups().addPopupInView(make<Screen>());
    popups().goBackPopupView();
    pass(1.1f);
    EXPECT_EQ(screen->ticks, 3);
}

TEST_F(ScreenPiecesTest, AScreenCatchesUpOnceOnWhatItFollows) {
    follow(screen.get(), NewsName("changed"), &Screen::tick);
    followEvent(screen.get(), "event", &Screen::tick);
    post(NewsName("changed"));
    EXPECT_EQ(screen->ticks, 1);
    for (bool misses : {true, false}) {
        int before = screen->ticks;
        popups().addPopupInView(make<Screen>());
        // Both the news and the event are missed, yet the return brings a single call: 1 tick
        // before, 2 after. In the second round nothing is missed and the count stays at 2.
        if (misses) {
            post(NewsName("changed"));
            Events::shared().dispatch("event", nullptr);
        }
        EXPECT_EQ(screen->ticks, before);
        popups().goBackPopupView();
        EXPECT_EQ(screen->ticks, before + misses);
    }
}

TEST_F(ScreenPiecesTest, AControllerHearsAndTicksAsLongAsItLives) {
    struct Controller : Object {
        explicit Controller(std::string& story) : story(story) {
            observe(this, NewsName("news"), &Controller::hear);
            observeEvent(this, "event", &Controller::hear);
            everySecond(this, &Controller::tick);
        }
        void hear(TextValue* text) { story += text ? text->string() : "nothing "; }
        void tick() { story += "tick "; }
        std::string& story;
    };
    std::string story;
    Ref<Controller> controller = make<Controller>(story);
    // Unlike a screen, a controller gets no tick at once. The first round adds three words: a
    // boxed number is no TextValue, so hear gets null and writes "nothing", then come the event
    // and the tick. The second round finds the controller gone and adds none.
    for (int life = 0; life < 2; ++life) {
        post(NewsName("news"), boxed(1));
        Events::shared().dispatch("event", boxed("event "));
        pass(1.1f);
        controller = nullptr;
    }
    EXPECT_EQ(story, "nothing event tick ");
}

TEST_F(ScreenPiecesTest, ASheetStaysUntilItsLastHolderGoesAndLongerIfItWasThereBefore) {
    auto isLoaded = [] { return FrameCache::shared().isSheetLoaded("Common/Common_504.plist"); };
    CCLoadSprite::doResourceByCommonIndex(504, false);
    {
        Sheets first{Sheet::common(504)};
        // This second holder is gone at the end of its own statement. Neither that nor the release
        // after it may unload the sheet while the first still holds it.
        Sheets{Sheet::common(504)};
        CCLoadSprite::doResourceByCommonIndex(504, false);
        EXPECT_TRUE(isLoaded());
    }
    EXPECT_FALSE(isLoaded());
    CCLoadSprite::doResourceByCommonIndex(504, true);
    Sheets{Sheet::common(504)};
    EXPECT_TRUE(isLoaded());
}

TEST_F(ScreenPiecesTest, ATapCountsWhereTheNodeIsSeenAndADragOnItScrolls) {
    int taps = 0, rowTaps = 0;
    auto* list = addList();
    list->show<WideRow>(numbers(20));
    list->onRowTap([&](int) { ++rowTaps; });
    auto* window = addBox(list->rowAt(0), {0, 0, 50, 100}, CCClipNode::create(0, 0));
    auto* icon = addBox(window, {0, 0, 100, 100});
    screen->onTap(icon, [] { ADD_FAILURE() << "the second handler takes its place"; });
    screen->onTap(icon, [&] { ++taps; });

    tap({20, 650});
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(rowTaps, 0);
    tap({150, 650});
    icon->setVisible(false);
    tap({20, 650});
    EXPECT_EQ(rowTaps, 2);

    icon->setVisible(true);
    touch({20, 620}, {20, 645});
    EXPECT_GT(cornerOf(list, 1).y, 500);
    // Scrolled by 50, the first row reaches from 650 to 750. The tap at 720 would hit the icon,
    // but it lies above the list's edge at 700, where nothing of the icon is seen.
    list->setContentOffset({0, list->minContainerOffset().y + 50});
    tap({20, 720});
    EXPECT_EQ(taps, 1);
}

TEST_F(ScreenPiecesTest, ANodeWithoutASizeIsTappedWhereWhatItHoldsIsSeen) {
    int taps = 0;
    auto* holder = Node::create();
    screen->addChild(holder);
    auto* icon = addBox(holder, {100, 100, 50, 50});
    screen->onTap(holder, [&] { ++taps; });
    // At scale 1 the first place lies on the icon and gives the one tap. At scale 0 the icon
    // covers nothing, so the holder cannot be hit and the count stays 1.
    for (float scale : {1, 0}) {
        icon->setScale(scale);
        for (Vec2 place : {Vec2{110, 110}, Vec2{300, 300}}) tap(place);
        EXPECT_EQ(taps, 1) << "at scale " << scale;
    }
}

TEST_F(ScreenPiecesTest, ATipWaitsForAFingerToRestAndGoesWithIt) {
    auto *icon = addBox(screen, {100, 100, 50, 50}), *tips = addBox(screen, {});
    showTipOnPress(icon, [=] { return addBox(tips, {}); }, {.rest = 0.2f, .reach = 10});
    auto& input = EventDispatcher::shared();
    auto isShownAfter = [=](float seconds) {
        pass(seconds);
        return tips->getChildrenCount() == 1;
    };
    input.touchDown(0, {110, 110});
    EXPECT_FALSE(isShownAfter(0.1f));
    EXPECT_TRUE(isShownAfter(0.2f));
    input.touchDown(1, {120, 120});
    EXPECT_TRUE(isShownAfter(0.3f)) << "a second finger brings no second tip";
    // The finger has moved 20, farther than the reach of 10, so the tip goes and does not come
    // back when the finger rests again.
    input.touchMove(0, {130, 110});
    EXPECT_FALSE(isShownAfter(0.3f));
    for (int finger : {0, 1}) input.touchUp(finger, {120, 120});

    input.touchDown(0, {110, 110});
    EXPECT_TRUE(isShownAfter(0.3f));
    icon->removeFromParent();
    EXPECT_EQ(tips->getChildrenCount(), 0);
    input.touchUp(0, {110, 110});
    pass(0.1f);
}

TEST_F(ScreenPiecesTest, AMarkPromisesOnlyWhatCanBeSeen) {
    auto* list = addList();
    auto* more = addBox(screen, {});
    list->setScrollMarks(nullptr, more);
    // The content is 500.4 high and then 520, in a list of 500. The hidden 0.4 is too little to
    // see and brings no mark, the hidden 20 do.
    for (auto [hidden, isPromised] : {std::pair(0.4f, false), {20.f, true}}) {
        ListRows rows;
        rows.addSpace(500 + hidden);
        list->show(std::move(rows));
        EXPECT_EQ(more->isVisible(), isPromised);
    }
}

TEST_F(ScreenPiecesTest, AListUsesFewRowsAndKeepsItsPlaceWhenItGrowsOrShrinks) {
    auto* list = addList();
    auto* note = addBox(screen, {});
    list->setEmptyNote(note);
    WideRow::made = 0;
    list->show<WideRow>(numbers(500));
    list->scrollTo(300);
    auto* top = list->rowAt<WideRow>(300);
    ASSERT_TRUE(top);
    EXPECT_EQ(top->number, 300);

    list->show<WideRow>(std::views::iota(1000, 1600));
    // The row node taken before serves the new content as well: index 300 of 1000 to 1599 is 1300,
    // still at the top.
    EXPECT_EQ(top->number, 1300);
    EXPECT_EQ(cornerOf(list, 300), Vec2(0, 600));
    list->reveal(306);
    EXPECT_EQ(cornerOf(list, 306), Vec2(0, 200));
    // Ten rows cannot be scrolled as far as before, so the list stops at its end; two do not even
    // fill it and hang from the top.
    list->show<WideRow>(numbers(10));
    EXPECT_EQ(cornerOf(list, 9), Vec2(0, 200));
    list->show<WideRow>(numbers(2));
    EXPECT_EQ(cornerOf(list, 0), Vec2(0, 600));
    EXPECT_EQ(list->getContainer()->getChildrenCount(), 2u);
    // Each stop above falls on whole rows, and five rows of 100 fill the 500, so no sixth was
    // needed.
    EXPECT_EQ(WideRow::made, 5);

    EXPECT_FALSE(note->isVisible());
    list->show({});
    EXPECT_TRUE(note->isVisible());
}

TEST_F(ScreenPiecesTest, RowsOfSeveralKindsAndHeightsShareAListAndNarrowOnesMakeAGrid) {
    struct Text : ListRow {
        enum { variesInHeight = true };
        Text() { setContentSize({400, 10}); }
        void setData(const Dictionary* text, Screen*) { setHeight(float(text->integer("height"))); }
    };
    auto* text = recordOf({{"height", 35}});
    ListRows rows;
    rows.add<WideRow>(0).setHeight(40);
    rows.addAll<Tile>(numbers(4));
    auto* texts = Array::create();
    texts->add(text);
    rows.addAll<Text>(texts, screen.get());
    rows.addSpace(5);
    rows.add<WideRow>(0);
    pass(0.02f);  // the rows alone keep the text

    auto* list = addList();
    list->show(std::move(rows));
    // From the top at 700: a row of 40 at 660, then tiles of 100. Three tiles of 130 take 390 of
    // the 400, which leaves a margin of 5 on either side, and the fourth starts a new line. The
    // text of 35 lies at 425, the space of 5 at 420 and the last row at 320. The space has an
    // index too.
    std::vector<Vec2> corners, wanted{{0, 660}, {5, 560}, {135, 560}, {265, 560}, {5, 460}, {0, 425}, {0, 420}, {0, 320}};
    for (int index : numbers(list->count())) corners.push_back(cornerOf(list, index));
    EXPECT_EQ(corners, wanted);

    std::vector<int> tapped;
    list->onRowTap([&](int index) { tapped.push_back(index); });
    for (Vec2 place : {Vec2{300, 600}, {300, 500}, {50, 500}}) tap(place);
    EXPECT_THAT(tapped, ElementsAre(3, 4));

    auto* sideways = addList(ScrollDirection::Horizontal);
    sideways->show<Tile>(numbers(50));
    sideways->scrollToEnd();
    // Five tiles lie above each other in a column, so 50 make ten columns. Index 46 is the second
    // in the last one, at x 400 - 130 = 270 and y 700 - 200 = 500.
    EXPECT_EQ(cornerOf(sideways, 46), Vec2(270, 500));
}

TEST_F(ScreenPiecesTest, WhatIsReadOrPressedStaysWhenOtherRowsComeAndGo) {
    auto* list = addList();
    std::vector<Letter> letters;
    auto show = [&](std::vector<int> ids) {
        letters.clear();
        for (int id : ids) letters.push_back({id});
        list->show<LetterRow>(letters);
    };
    auto read = [&](float y) {
        for (auto& row : list->getContainer()->getChildren())
            if (Rect(row->toWorld({}), row->getContentSize()).contains({50, y}))
                return static_cast<LetterRow*>(row.get())->number;
        return -1;
    };
    std::vector<int> opened;
    list->onRowTap([&](int index) { opened.push_back(letters[size_t(index)].id); });

    show({8, 7, 6, 5, 4, 3, 2, 1});
    show({9, 8, 7, 6, 5, 4, 3, 2, 1});
    EXPECT_EQ(read(650), 9) << "whoever is at the beginning sees what comes";
    list->setContentOffset(list->getContentOffset() + Vec2{0, 220});
    EXPECT_EQ(read(650), 7);
    show({11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1});
    EXPECT_EQ(read(650), 7);
    // Letter 7 was the one read at 650 and jumps to the top. The list must not follow it there but
    // hold on to the rows that stayed, so 5 is still at 450.
    show({7, 11, 10, 9, 8, 6, 5, 4, 3, 2, 1});
    EXPECT_EQ(read(450), 5) << "only the one that has an answer goes to the top";

    const std::pair<std::vector<int>, std::vector<int>> lists[] = {{{8, 7, 6, 5, 4, 3, 2, 1}, {9, 8, 7, 6, 5, 4, 3, 2, 1}},
                                                                   {{2, 1}, {3, 2, 1}}};
    for (auto& [before, after] : lists) {
        show(before);
        list->scrollToStart();
        // In the long list letter 7 is pressed, in the short one letter 1. New letters at the
        // front must not push it from under the finger, so the tap opens what was pressed; after
        // the release the list moves to its beginning.
        int pressed = read(550);
        EventDispatcher::shared().touchDown(0, {50, 550});
        pass(0.05f);
        show(after);
        pass(0.05f);
        EXPECT_EQ(read(550), pressed);
        EventDispatcher::shared().touchUp(0, {50, 550});
        pass(1);
        EXPECT_THAT(std::exchange(opened, {}), ElementsAre(pressed));
        EXPECT_EQ(read(650), after.front()) << "it has only waited for the finger";
    }

    show({6, 5, 4, 3, 2, 1});
    list->setContentOffset(list->getContentOffset() + Vec2{0, 100});
    list->scrollTo(0, true);
    pass(0.05f);
    show({5, 4, 3, 2, 1});
    pass(1);
    EXPECT_EQ(read(650), 5) << "it goes no farther than to the first that is left";

    show({3, 2, 1});
    EventDispatcher::shared().touchDown(0, {50, 550});
    pass(0.05f);
    // Letter 1 takes the place of the pressed letter 2 under the finger, and the release must not
    // open it.
    show({3, 1});
    EventDispatcher::shared().touchUp(0, {50, 550});
    pass(0.05f);
    EXPECT_THAT(opened, ElementsAre()) << "the one that was pressed is gone";
}

TEST_F(ScreenPiecesTest, APullBeyondAnEndAsksForMore) {
    std::string pulls;
    auto* list = addList();
    list->show<WideRow>(numbers(8));
    list->onPullAtStart([&] { pulls += "start "; });
    list->onPullAtEnd([&] { pulls += "end "; });
    touch({50, 600}, {50, 400});
    for (float way : {50.f, 200.f}) {
        list->scrollToEnd();
        touch({50, 300}, {50, 300 + way});
    }
    EXPECT_EQ(pulls, "start end ");
}

TEST_F(ScreenPiecesTest, ARowMayChangeItsListOrCloseItsScreen) {
    struct Expiring : WideRow {
        // Filling a row replaces the list that is being filled. The inner show has to win, which
        // leaves 2 rows and not 3.
        void setData(int value, ListView* const* list) { (*list)->show<WideRow>(numbers(value)); }
    };
    auto* list = addList();
    list->show<Expiring>(std::array{2, 2, 2}, &list);
    pass(0.05f);
    EXPECT_EQ(list->count(), 2);

    Weak<Screen> closing = screen.get();
    // A bare pointer, so the handler does not keep the screen alive. The test lets go of it as
    // well, and yet tick is called after closeSelf, so the screen must last until the handler
    // returns.
    list->onRowTap([view = screen.get()](int) {
        view->closeSelf();
        view->tick();
    });
    screen = nullptr;
    tap({50, 650});
    EXPECT_FALSE(closing);
}

TEST_F(ScreenPiecesTest, AWheelEndsWithItsCommandHoweverThatEnds) {
    answerWith("granted", "{}");
    refuse("refused", "E000000");
    const std::pair<const char*, std::function<void()>> ends[] = {
        {"granted", [&] { pass(0.2f); }},
        {"refused", [&] { pass(0.2f); }},
        {"lost", [&] { server.loseConnection(), passUntil([] { return transport().isAtRest(); }, 12); }},
        {"cleared", [&] { transport().clearAllRequest(); }},
    };
    auto* button = addBox(screen, {100, 100, 200, 80});
    for (auto& [name, end] : ends) {
        // Two commands of one name go out one after the other, yet one wheel turns, and it must be
        // gone after each of the four ends.
        Ref<CommandBase> command = make<CommandBase>(name, CheckType::SameName),
                         twin = make<CommandBase>(name, CheckType::SameName);
        command->waitOver(button);
        command->send();
        twin->waitOver();
        twin->send();
        EXPECT_EQ(wheels(), 1) << name;
        end();
        EXPECT_EQ(wheels(), 0) << name;
    }
}

TEST_F(ScreenPiecesTest, AWheelForAControllersCommandsTurnsOnlyIfOneIsSent) {
    answerWith("granted", "{}");
    for (int commands : {0, 2}) {
        {
            Waiting waiting;
            for (int i = 0; i < commands; ++i) (new CommandBase("granted"))->sendAndRelease();
        }
        EXPECT_EQ(wheels(), commands > 0);
    }
    pass(0.2f);
    EXPECT_EQ(wheels(), 0);
}

TEST_F(ScreenPiecesTest, TheChosenTabCannotBeChosenAgain) {
    auto *left = ControlButton::create(), *right = ControlButton::create();
    addBox(screen, {0, 0, 100, 100}, left);
    addBox(screen, {100, 0, 100, 100}, right);
    screen->tabs.bind(screen.get(), {left, right}, &Screen::hearNumber);
    screen->tabs.select(0);
    for (float x : {50, 150, 150, 50}) tap({x, 50});
    EXPECT_THAT(screen->heard, ElementsAre("0", "1", "0"));
}

TEST_F(ScreenPiecesTest, ACountIsSteppedSlidAndTypedWithinItsRange) {
    constexpr int64_t most = 123'456'789;
    constexpr Vec2 minus{26, 530}, plus{434, 530}, box{535, 530};
    auto* slider = CountSlider::create(addBox(screen, {0, 500, 600, 60}));
    std::vector<int64_t> counts;
    slider->onChange([&](int64_t count) { counts.push_back(count); });
    slider->setRange(10, most);
    tap(minus);
    tap(plus);
    touch({80, 530}, {500, 530});
    tap(minus);
    // The first minus is pressed at the lowest count, changes nothing and reports nothing. The
    // slide gives the highest count, from which the last minus takes one.
    EXPECT_THAT(counts, ElementsAre(11, most, most - 1));

    slider->setCount(10);
    tap(box);
    for (int digit = 0; digit < 2; ++digit) press(Key::Backspace);
    // The typed text grows to 2, 25 and 250000000. As 2 is below the range the count is 10, though
    // the text keeps the 2, so that a 5 can make it 25; the last is above the range and becomes
    // 123456789.
    for (auto [typed, count] : {std::pair<const char*, int64_t>{"2", 10}, {"5", 25}, {"0000000", most}}) {
        type(typed);
        EXPECT_EQ(slider->getCount(), count);
    }
    EXPECT_THAT(textsOn(slider), Contains("123456789")) << "as it is typed";
    tap({300, 50});
    EXPECT_THAT(textsOn(slider), Contains("123,456,789"));
}

}  // namespace
