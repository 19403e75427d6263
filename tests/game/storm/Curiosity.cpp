/*
 * Picks the next thing to touch by a weighted draw over what is on the screen. A Survey walks the
 * node tree from the running scene and lists sights with an appeal; choose() then adjusts the
 * appeals by what it remembers of earlier calls and draws one.
 */
#include "tests/game/storm/Curiosity.h"

#include "engine/draw/NineSlice.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Widget.h"
#include "tests/game/app/PlayedGame.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/ui/Reading.h"

using namespace engine;

namespace {

// How much each thing draws the player
constexpr float button = 20, picture = 1, justAppeared = 8, behindAPopup = 0.02f;

struct Sight {
    Node* node;
    Vec2 place;
    size_t look;  // the same for the same thing on the same screen, whenever that is opened
    float appeal;
};

size_t mixed(size_t hash, size_t value) { return hash * 1'000'003 + value; }

bool isButton(const Node* node) {
    auto* widget = dynamic_cast<const Widget*>(node);
    return widget && widget->isTouchEnabled() && widget->isEnabled();
}

/// Walks through all that is drawn.
class Survey {
public:
    Survey() { visit(Director::shared().getRunningScene(), {}, 0, m_popup ? behindAPopup : 1); }

    std::vector<Sight> sights;

private:
    // The look is a hash over the types and names on the path from the scene, so it holds when a
    // screen is built anew. Children inherit the appeal: all starts at 0.02 when a popup is open,
    // and returns to 1 from the popup downwards.
    void visit(Node* node, const Transform& parent, size_t look, float appeal) {
        if (!node->isVisible()) return;
        if (node == m_popup) appeal = 1;
        auto world = parent * node->localTransform();
        auto size = node->getContentSize();
        look = mixed(mixed(look, std::hash<std::string_view>{}(typeid(*node).name())), std::hash<std::string>{}(node->getName()));
        if (auto middle = world.apply({size.width / 2, size.height / 2}); size.width > 0 && m_window.contains(middle)) {
            // The difference counts the buttons found so far. Pictures that come or go therefore
            // leave the looks of buttons unchanged.
            if (isButton(node)) sights.push_back({node, middle, mixed(look, sights.size() - m_pictures), appeal * button});
            else if (dynamic_cast<Sprite*>(node) || dynamic_cast<NineSlice*>(node) || dynamic_cast<Label*>(node)) {
                // Told apart by height, not by text, so a label that counts down does not seem new
                // at each change.
                sights.push_back({node, middle, mixed(look, size_t(std::abs(size.height))), appeal * picture});
                ++m_pictures;
            }
        }
        for (auto& child : node->getChildren()) visit(child, world, look, appeal);
    }

    const Node* m_popup = PlayedGame::front();
    Rect m_window{{}, Director::shared().getWinSize()};
    size_t m_pictures = 0;
};

/// A thing is known by what it says, or by the nearest name above it.
std::string nameOf(Node* node) {
    if (auto texts = textsOn(node); !texts.empty()) return '"' + texts.front() + '"';
    while (node->getParent() && node->getName().empty()) node = node->getParent();
    return node->getName();
}

}  // namespace

std::optional<Target> Curiosity::choose(Dice& dice) {
    auto sights = Survey().sights;
    std::set<size_t> seen;
    float total = 0;
    for (auto& sight : sights) {
        seen.insert(sight.look);
        auto tries = m_tries.find(sight.look);
        // A button of appeal 20 that was tried three times falls to 20 / 4 = 5; had it not been
        // there at the last look, it would rise to 40.
        if (tries != m_tries.end()) sight.appeal /= float(1 + tries->second);
        if (!m_seenLast.contains(sight.look)) sight.appeal *= justAppeared;
        total += sight.appeal;
    }
    m_seenLast = std::move(seen);

    float lot = dice.between(0, total);
    // With appeals 20 and 1, a lot of 20.5 leaves 0.5 after the first and falls below zero at the
    // second, which is taken.
    for (auto& sight : sights) {
        if ((lot -= sight.appeal) > 0) continue;
        ++m_tries[sight.look];
        return Target{nameOf(sight.node), sight.place};
    }
    return std::nullopt;
}
