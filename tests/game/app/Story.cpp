/*
 * Lets a test play by what can be seen: it finds a text, picture or room on the running scene and
 * taps its place. A search takes the front-most visible node first; if there is none, it leafs
 * through the front-most list, which makes only the rows that show. What is found is scrolled into
 * view before the tap, and game time passes afterwards so that the tap can take effect.
 */
#include "tests/game/app/Story.h"

#include "engine/draw/SpriteFrame.h"
#include "game/castle/MainLayer.h"
#include "tests/game/ui/Reading.h"

using namespace engine;

namespace {

using Wanted = std::function<bool(Node*)>;

// Children are drawn over their parent and later ones over earlier ones, so the search runs from
// the last child to the first and tries the node itself last. A hidden node hides all beneath it.
Node* frontMost(Node* node, const Wanted& isWanted) {
    if (!node->isVisible()) return nullptr;
    auto& children = node->getChildren();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (auto* found = frontMost(*child, isWanted)) return found;
    return isWanted(node) ? node : nullptr;
}

Node* frontMost(const Wanted& isWanted) { return frontMost(Director::shared().getRunningScene(), isWanted); }

void scrollTo(ScrollView& list, Vec2 offset) {
    Vec2 least = list.minContainerOffset(), most = list.maxContainerOffset();
    auto within = [](float value, float low, float high, float present) {
        // The limits are crossed when the content is smaller than the view. `std::clamp` is
        // undefined for that, so this axis stays where it is.
        return low > high ? present : std::clamp(value, low, high);
    };
    Vec2 present = list.getContentOffset();
    list.setContentOffset({within(offset.x, least.x, most.x, present.x), within(offset.y, least.y, most.y, present.y)});
}

/// A list makes only the rows that show: leafs through the one in front, from its beginning.
Node* leafFor(const Wanted& isWanted) {
    auto* list = static_cast<ScrollView*>(frontMost([](Node* node) { return dynamic_cast<ScrollView*>(node); }));
    if (!list) return nullptr;
    bool isUpright = list->getDirection() != ScrollDirection::Horizontal;
    Vec2 halfPage = isUpright ? Vec2{0, list->getViewSize().height / 2} : Vec2{-list->getViewSize().width / 2, 0};
    // An upright list begins at its least y and is leafed by raising it, a horizontal one begins
    // at its greatest x and is leafed by lowering it. With a view 400 high and offsets from -1000
    // to 0, the stops are -1000, -800 and so on to 0.
    scrollTo(*list, {list->maxContainerOffset().x, list->minContainerOffset().y});
    while (true) {
        if (auto* found = frontMost(list, isWanted)) return found;
        Vec2 before = list->getContentOffset();
        scrollTo(*list, before + halfPage);
        // `scrollTo` stops at the limits, so an offset that no longer changes means the end of the
        // list.
        if (list->getContentOffset() == before) return nullptr;
    }
}

// Goes up through all parents, since a list may lie within another. A list moves only if the
// node's middle is outside its view: with a view 400 high and a node 250 from the middle, 250 is
// more than 200, and the list moves by 250, or as far as it can.
void bringIntoView(Node* node) {
    for (auto* parent = node->getParent(); parent; parent = parent->getParent()) {
        auto* list = dynamic_cast<ScrollView*>(parent);
        if (!list) continue;
        Vec2 way = PlayedGame::middleOf(list) - PlayedGame::middleOf(node);
        auto [width, height] = list->getViewSize();
        if (std::abs(way.x) >= width / 2 || std::abs(way.y) >= height / 2) scrollTo(*list, list->getContentOffset() + way);
    }
}

bool tapFirst(const Wanted& isWanted) {
    // The reference keeps the node alive while lists scroll, as they may drop rows that no longer
    // show.
    Ref<Node> node = frontMost(isWanted);
    if (!node) node = leafFor(isWanted);
    if (!node) return false;
    bringIntoView(node);
    PlayedGame::tap(node);
    PlayedGame::pass(0.5f);
    return true;
}

}  // namespace

Story::Story(std::string_view player, int scene) {
    // The test logs in by itself then, and `scene` is not used.
    if (player == nobody) return;
    logIn(player, scene);
    dismissGreetings();
}

std::vector<std::string> Story::screen() { return textsOn(Director::shared().getRunningScene()); }

void Story::tapText(std::string_view text) {
    auto readsSo = [text](Node* node) {
        auto* label = dynamic_cast<Label*>(node);
        // The whole text has to match, not a part of it.
        return label && label->getString() == text;
    };
    ASSERT_TRUE(tapFirst(readsSo)) << text << " is not among " << testing::PrintToString(screen());
}

void Story::tapPicture(std::string_view name) {
    auto* frame = FrameCache::shared().getFrame(name);
    auto showsIt = [frame](Node* node) {
        auto* sprite = dynamic_cast<Sprite*>(node);
        return sprite && sprite->getFrame() == frame;
    };
    // Without the check for a frame, an unknown name would match any sprite that has none.
    ASSERT_TRUE(frame && tapFirst(showsIt)) << name << " is not on the screen";
}

void Story::tapRoom(int position) {
    constexpr Vec2 middle{320, 600};
    constexpr float reach = 250;
    constexpr int mostDrags = 20;
    auto* room = MainLayer::getInstance()->getBuildById(position);
    ASSERT_TRUE(room) << position;
    // A room less than 250 from the middle on both axes is near enough. One that is 600 away takes
    // two drags, leaving 350 and then 100. The limit ends the loop where the city can be dragged
    // no further, and the tap follows all the same.
    for (int drags = 0; drags < mostDrags; ++drags) {
        Vec2 way = middle - middleOf(room);
        if (std::abs(way.x) < reach && std::abs(way.y) < reach) break;
        touch(middle, middle + Vec2{std::clamp(way.x, -reach, reach), std::clamp(way.y, -reach, reach)});
        pass(0.5f);
    }
    auto [width, height] = room->getContentSize();
    tap(room->toWorld({width / 2, height * 0.8f}));  // the offers' buttons cover the middle of the ground floor
    pass(1);
}

void Story::tapAndWait(std::string_view text) {
    tapText(text);
    settle();
}

void Story::tapAndWait(const Node* node) {
    ASSERT_TRUE(node);
    tap(node);
    settle();
}

void Story::tapAll(std::initializer_list<std::string_view> texts) {
    for (auto text : texts) tapAndWait(text);
}
