/*
 * Draws a tree of cells joined by lines into a scroll view and scrolls to single cells. layOutTree
 * clears the board, has placeOn turn the steps into points and size the container, then adds lines
 * and cells. The cells' tags are the numbers of their ids, and by these treeCell and scrollTreeTo
 * find them later, so the tree must be laid out first.
 */
#include "game/ui/lists/TreeBoard.h"

#include "game/base/text/Strings.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <numbers>

using namespace engine;
using CCCommonUtils::split, CCCommonUtils::splitString;

namespace {

constexpr float margin = 95;

Node* lineBetween(Vec2 from, Vec2 to) {
    auto* line = CCLoadSprite::createSprite("UI_Skill_line_03.png");
    Vec2 way = to - from;
    line->setPosition(from + way * 0.5f);
    // The picture is stretched from its middle to span the whole distance, so its thickness stays
    // the same.
    line->setScaleX(std::hypot(way.x, way.y) / line->getContentSize().width);
    // atan2 gives radians counterclockwise; the sprite takes degrees the other way round.
    line->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>);
    return line;
}

/// In steps. A damaged place is the tree's first.
Vec2 placeOf(const std::string& text) {
    constexpr float farthest = 1000;
    Vec2 place = CCCommonUtils::getPointByString(text, ";");
    bool isPossible = std::abs(place.x) <= farthest && std::abs(place.y) <= farthest;
    return isPossible ? place : Vec2();
}

/// Makes the board as large as the tree, which stands in the middle of its width.
std::map<std::string, Vec2> placeOn(ScrollView* board, const Dictionary* tree, const std::vector<std::string>& ids) {
    auto places = splitString(tree->text("position"), "|");
    std::map<std::string, Vec2> points;
    float left = 0, right = 0, depth = 0, width = board->getViewSize().width;
    for (size_t i = 0; i < ids.size(); ++i) {
        // An id without a position goes to the first place, like one whose position is damaged.
        Vec2 place = i < places.size() ? placeOf(places[i]) : Vec2();
        // Steps count downwards while points count upwards, hence the minus.
        Vec2 point = points[ids[i]] = {tree->integer("gapX") * place.x, -tree->integer("gapY") * place.y};
        left = std::min(left, point.x);
        right = std::max(right, point.x);
        depth = std::max(depth, -point.y);
    }
    // With a width of 600 and points from -100 to 300 all move right by 200, which leaves 100 free
    // on either side. Upwards they move until the deepest one stands at the margin.
    for (auto& [id, point] : points) point = point + Vec2{(width - left - right) / 2, depth + margin};
    board->setContainerSize({width, depth + 2 * margin});
    return points;
}

}  // namespace

void layOutTree(ScrollView* board, const Dictionary* tree, std::string_view idsKey,
                const std::function<Node*(const std::string& id)>& createCell) {
    board->removeAllChildren();
    auto ids = splitString(tree->text(idsKey), "|"), relations = split(tree->text("relation"), "|");
    // Gives ids beyond the end of the list an empty relation, so that the loop can index both
    // lists alike.
    relations.resize(ids.size());
    auto points = placeOn(board, tree, ids);
    for (size_t i = 0; i < ids.size(); ++i) {
        // Relations to ids outside this tree get no line. Lines lie at 1, below the cells at 2.
        for (auto& next : splitString(relations[i], ";"))
            if (points.contains(next)) board->addChild(lineBetween(points[ids[i]], points[next]), 1);
        auto* cell = createCell(ids[i]);
        cell->setAnchorPoint({0.5f, 0.5f});
        cell->setPosition(points[ids[i]]);
        board->addChild(cell, 2, intOf(ids[i]));
    }
}

Node* treeCell(ScrollView* board, std::string_view id) { return board->getContainer()->getChildByTag(intOf(id)); }

void scrollTreeTo(ScrollView* board, std::string_view id) {
    float top = board->minContainerOffset().y;
    auto* cell = treeCell(board, id);
    // In a view 400 high a cell at 700 asks for -500, and one at 100 asks for 100 but gets 0. The
    // top is applied last, so it wins even when it lies above 0.
    board->setContentOffset(
        {0, cell ? std::max(top, std::min(board->getViewSize().height / 2 - cell->getPositionY(), 0.f)) : top});
}
