/*
 * Draws the kingdoms as cells scattered over a tiled ground, joined by lines, and leaves for the
 * one that is tapped. `arrangeKingdoms` sizes the ground and queues the kingdoms by their distance
 * from home; `update` then takes a few from the queue in each frame and hides what is out of
 * sight. It runs at once if the list is there, or else when the news of its coming arrives.
 * `m_occupied` remembers the grid cells in use, so that lines join only cells that are drawn.
 */
#include "game/world/navigation/ServerListPopUpView.h"

#include "game/base/CCMathUtils.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/effects/CCFlagWaveSprite.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/FittedText.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

// One block holds three by three cells of the grid; the positions in `getRealPt` are measured
// within it.
constexpr float blockSide = 1000;

std::vector<ServerListInfo>& kingdoms() { return world().kingdoms; }

/// A kingdom's picture with its name, its king and its flag.
class KingdomCell : public CCAniNode {
public:
    explicit KingdomCell(const ServerListInfo& kingdom) {
        setLayout("KingdomMapCell");
        m_picture->setFrame(CCLoadSprite::getSF(kingdom.picture()));
        showFitted(m_name, kingdom.name);
        m_king->setString(kingdom.kingName.empty() ? textFor(Text::kingdomHasNoKing)
                                                   : textFor(Text::kingOfKingdom, kingdom.kingName));
        m_homeMark->setVisible(WorldGeometry::isInSelfServer(kingdom.id));
        m_newBadge->setVisible(kingdom.hot);
        // A flag needs a king as well as a banner; without either the pole is hidden and no flag
        // is made.
        m_pole->setVisible(!kingdom.banner.empty() && !kingdom.kingName.empty());
        if (m_pole->isVisible()) hoist(flagOfKingdom(kingdom));
    }

    // The picture's box is measured from the cell's origin, so `place` is shifted there first. It
    // must be given in the coordinates of the cell's parent.
    bool covers(Vec2 place) const { return m_picture->getBoundingBox().contains(place - getPosition()); }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_picture, m_name, m_king, m_homeMark, m_newBadge, m_pole));
    }

    void hoist(SpriteFrame* frame) {
        constexpr float flagWidth = 56;
        auto* flag = CCFlagWaveSprite::create(frame);
        if (!flag) return;
        flag->setAnchorPoint({0, 1});
        // Brings flags of any size to one width: a flag 112 wide is scaled by 0.5, and its height
        // shrinks alike.
        flag->setScale(flagWidth / flag->getContentSize().width);
        m_pole->addChild(flag);
    }

    CCSafeObject<Sprite> m_picture;
    CCSafeObject<Label> m_name, m_king;
    CCSafeObject<Node> m_homeMark, m_newBadge, m_pole;
};

}  // namespace

bool ServerListPopUpView::init() {
    constexpr int blocksOfEmptyMap = 5;
    if (!initOverview("ServerListPopUpView")) return false;
    m_viewport->setZoomLimitationMin(0.5f);
    m_viewport->setZoomLimitationMax(1.25f);
    // Listens before the list is asked for below, so that the answer finds its listener.
    observe(News::kingdomsCame, &ServerListPopUpView::arrangeKingdoms);
    scheduleUpdate();
    if (kingdoms().empty()) {
        layGround(blocksOfEmptyMap);
        KingdomList::getServerList();
    } else {
        arrangeKingdoms();
    }
    return true;
}

void ServerListPopUpView::bindLayout(LayoutBinder& layout) {
    KingdomOverview::bindLayout(layout);
    layout.members(BY_NAME(m_ground, m_paths, m_cells));
}

Vec2 ServerListPopUpView::getRealPt(int x, int y) {
    constexpr Vec2 inBlock[] = {{190, 22},  {486, 74},  {880, 164}, {76, 446}, {590, 376},
                                {866, 358}, {202, 694}, {538, 794}, {918, 668}};
    x = std::max(x, 0), y = std::max(y, 0);
    // Example: x = 4, y = 2 lies in block (1, 0) at index 1 + 2 * 3 = 7, which gives (1000 + 538,
    // 794). Negative indices count as 0.
    return Vec2{float(x / 3), float(y / 3)} * blockSide + inBlock[x % 3 + y % 3 * 3];
}

void ServerListPopUpView::layGround(int blocks) {
    constexpr float pieceSide = blockSide / 2;
    setSceneSize({float(blocks) * blockSide, float(blocks) * blockSide});
    m_ground->removeAllChildren();
    for (int column = 0; column < 2 * blocks; ++column) {
        for (int row = 0; row < 2 * blocks; ++row) {
            auto* piece = CCLoadSprite::createSprite("BD_1.png");
            piece->setAnchorPoint({});
            piece->setContentSize({pieceSide + 4, pieceSide + 4});  // no seams at any zoom
            piece->setPosition(Vec2{float(column), float(row)} * pieceSide);
            m_ground->addChild(piece);
        }
    }
}

void ServerListPopUpView::arrangeKingdoms() {
    double blocksNeeded = std::ceil(double(kingdoms().size()) / 9);
    // Leaves room around the kingdoms. For 100 of them 12 blocks are needed; the root of 48,
    // rounded up, is 7, and (7 + 5) / 2 gives a ground of 6 by 6 blocks.
    layGround((int(std::ceil(std::sqrt(blocksNeeded * 4))) + 5) / 2);

    auto* home = world().findKingdom(player().selfServerId);
    int homeX = home ? home->gridX : 0, homeY = home ? home->gridY : 0;
    // A multimap, because many kingdoms lie equally far from home and a map would keep only one of
    // each distance. From (4, 2) to (6, 1) the distance is 2 + 1 = 3.
    std::multimap<int, int> byDistance;
    for (auto& kingdom : kingdoms())
        byDistance.emplace(std::abs(kingdom.gridX - homeX) + std::abs(kingdom.gridY - homeY), kingdom.id);
    m_pending.clear();
    for (auto [distance, id] : byDistance) m_pending.push_back(id);
    update(0);
}

void ServerListPopUpView::update(float) {
    // Spreads the work of making cells over frames: 100 kingdoms take 12 of them.
    constexpr int mostInAFrame = 9;
    for (int added = 0; added < mostInAFrame && !m_pending.empty(); ++added) {
        // The queue holds ids, not pointers, so a kingdom that has left the list meanwhile is
        // skipped. It is still popped, or it would block those behind it.
        if (auto* kingdom = world().findKingdom(m_pending.front())) addServerCell(*kingdom);
        m_pending.pop_front();
    }
    hideFarCells();
}

void ServerListPopUpView::addServerCell(const ServerListInfo& kingdom) {
    // The tag is the kingdom's id. When the list comes again, kingdoms that are drawn already are
    // passed over.
    if (m_cells->getChildByTag(kingdom.id)) return;
    auto* cell = make<KingdomCell>(kingdom);
    cell->setPosition(getRealPt(kingdom.gridX, kingdom.gridY));
    m_cells->addChild(cell, 0, kingdom.id);
    if (WorldGeometry::isInSelfServer(kingdom.id)) m_viewport->centOnPoint(cell->getPosition(), false);
    if (m_occupied.emplace(kingdom.gridX, kingdom.gridY).second) addLines(kingdom.gridX, kingdom.gridY);
}

/// Draws lines from a new cell to its neighbours that are there already.
void ServerListPopUpView::addLines(int x, int y) {
    // Only the later of two neighbours finds the other in `m_occupied`, so each pair gets a single
    // line.
    for (auto neighbour : {std::pair{x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}}) {
        if (!m_occupied.contains(neighbour)) continue;
        Vec2 from = getRealPt(x, y), way = getRealPt(neighbour.first, neighbour.second) - from;
        auto* path = CCLoadSprite::createSprite("path_1.png");
        path->setContentSize({way.length(), path->getContentSize().height});
        path->setPosition(from + way / 2);
        path->setRotation(-CCMathUtils::getAngle({}, way));
        m_paths->addChild(path);
    }
}

void ServerListPopUpView::hideFarCells() {
    constexpr float margin = 300;
    auto [width, height] = getContentSize();
    // Only a cell's position is tested, not its extent; the margin keeps cells visible whose
    // picture still reaches into the window.
    Rect inSight{-margin, -margin, width + 2 * margin, height + 2 * margin};
    for (auto& cell : m_cells->getChildren())
        cell->setVisible(inSight.contains(m_content->localTransform().apply(cell->getPosition())));
}

void ServerListPopUpView::onSingleTouchEnd(Vec2 place) {
    for (auto& cell : m_cells->getChildren()) {
        if (!static_cast<KingdomCell&>(*cell).covers(place)) continue;
        // The callback holds the kingdom's id rather than the cell, so it doesn't depend on the
        // cell's life.
        holdStill(0.4f, [kingdom = cell->getTag()] { leaveTo(kingdom); });
        return m_viewport->centOnPoint(cell->getPosition(), true);
    }
}
