// The land of the viewed kingdom and of its neighbours, and the way to them.

#include "engine/draw/FrameAnimation.h"
#include "engine/draw/SpriteFrame.h"
#include "game/base/CCMathUtils.h"
#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/base/WindowSize.h"
#include "game/models/State.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/world/navigation/MinimapView.h"
#include "game/world/WorldController.h"

using namespace engine;
using namespace engine::actions;

namespace {

// The land is twice as wide as high, 1920 by 960, to match the diamond that
// MinimapMarkers::placeOf makes of the tiles.
constexpr Size kingdomSize{MinimapMarkers::kingdomWidth, MinimapMarkers::kingdomWidth / 2};

/// How far the middle of a kingdom lies from that of the viewed one. The pictures overlap a little, so that no gap shows.
Vec2 wayAcross(Vec2 cells) { return {(cells.x - cells.y) * 957, (cells.x + cells.y) * 477}; }

/// Points to a neighbouring kingdom, and names it.
class NeighbourArrow : public CCAniNode {
public:
    // The layout has to be set first, as it supplies the arrow and plate that are placed below.
    NeighbourArrow(Vec2 cells, std::function<void()> onClick) : cells(cells), m_onClick(std::move(onClick)) {
        setLayout("MinimapArrow");
        Vec2 way = wayAcross(cells);
        bool isUp = way.y > 0;
        // Only the signs of the way count, so each arrow sits in a corner: cells (1, 0) give (957,
        // 477) and so the upper right at (452, 309), while (0, 1) gives (-957, 477) and the upper
        // left.
        setPosition(std::copysign(452.f, way.x), std::copysign(309.f, way.y));
        m_arrow->setFrame(CCLoadSprite::getSF(isUp ? "minimap_arrow1.png" : "minimap_arrow2.png"));
        m_arrow->setFlipX(way.x < 0);
        m_plate->setPosition(std::copysign(45.f, way.x), isUp ? 70 : -70);  // comes into view with the arrow, not before
    }

    /// Names a kingdom. Null for one that is not in the list.
    void showName(const ServerListInfo* kingdom) {
        m_plate->setVisible(kingdom != nullptr);
        if (!kingdom) return;
        showFitted(m_name, kingdom->name);
        m_flag->setFrame(flagOfKingdom(*kingdom));
        // Follows setFrame, so that this size is the one that stands, whatever the picture's own.
        m_flag->setContentSize({42, 28});
    }

    // showNeighbours reads it to find which kingdom the arrow leads to from the one now viewed.
    const Vec2 cells;

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_arrow, m_plate, m_name, m_flag));
        layout.handler("onClick", this, &NeighbourArrow::onClick);
    }
    void onClick() { m_onClick(); }

    std::function<void()> m_onClick;
    CCSafeObject<Sprite> m_arrow, m_flag;
    CCSafeObject<Node> m_plate;
    CCSafeObject<Label> m_name;
};

}  // namespace

/// Adds two rings of neighbours: the second comes into view on the way to the first.
void MinimapView::addKingdomPictures() {
    for (float x = -2; x <= 2; ++x) {
        for (float y = -2; y <= 2; ++y) {
            // Leaves out only the four corners, such as (2, 2), so 21 of the 25 cells get a
            // picture. Cell (0, 0), the viewed kingdom itself, is among them.
            if (std::abs(x) + std::abs(y) > 3) continue;
            auto* picture = CCLoadSprite::createSprite("minimap_1.png");
            picture->setContentSize(kingdomSize);
            picture->setPosition(wayAcross({x, y}));
            m_land->addChild(picture);
            m_pictures.emplace_back(Vec2{x, y}, picture);
        }
    }
}

void MinimapView::addEdgeGlow() {
    constexpr int frameCount = 7, piecesOfSide = 8;
    constexpr float across = kingdomSize.width / 2, up = kingdomSize.height / 2;
    // Left, bottom, right and top, with the first repeated so that side + 1 is valid for the last
    // side too.
    constexpr Vec2 corners[] = {{-across, 0}, {0, -up}, {across, 0}, {0, up}, {-across, 0}};
    std::vector<Ref<SpriteFrame>> frames;
    for (int frame = 0; frame < frameCount; ++frame)
        frames.emplace_back(CCLoadSprite::getSF(CCCommonUtils::numbered("edge_light_%d.png", frame)));
    // Each of the 7 frames lasts a seventh of a second, so the glow repeats once a second.
    auto* flicker = FrameAnimation::create(frames, 1.f / frameCount);
    if (!frames.front()) return;

    for (int side = 0; side < 4; ++side) {
        // One piece's share of a side. The first side runs from (-960, 0) to (0, -480), so a piece
        // spans (120, -60), about 134 long.
        Vec2 way = (corners[side + 1] - corners[side]) / piecesOfSide;
        for (int number = 0; number < piecesOfSide; ++number) {
            auto* piece = Sprite::create(frames.front().get());
            // With the anchor in its lower left corner a piece turns about its starting point, so
            // the pieces line up end to end along the side.
            piece->setAnchorPoint({});
            piece->setScale(way.length() / piece->getContentSize().width, 0.4f);
            piece->setPosition(corners[side] + way * float(number));
            piece->setRotation(-CCMathUtils::getAngle({}, way));
            piece->runAction(repeatForever(animate(flicker)));
            m_land->addChild(piece);
        }
    }
}

void MinimapView::addArrows() {
    for (Vec2 cells : {Vec2{1, 0}, {0, -1}, {0, 1}, {-1, 0}})
        m_arrows->addChild(make<NeighbourArrow>(cells, [this, cells] { askToBrowse(cells); }));
}

void MinimapView::showNeighbours() {
    constexpr Color3 lit{255, 255, 255}, dimmed{153, 153, 153};
    // Only the player's own kingdom is drawn at full brightness.
    for (auto& [cells, picture] : m_pictures) picture->setColor(WorldGeometry::isInSelfServer(kingdomAt(cells)) ? lit : dimmed);
    for (auto& node : m_arrows->getChildren()) {
        // The cast is unchecked, so m_arrows may hold nothing but NeighbourArrow nodes.
        auto& arrow = static_cast<NeighbourArrow&>(*node);
        int neighbour = kingdomAt(arrow.cells);
        // The arrow depends on the kingdom being open, its name plate on the kingdom being in the
        // list. Until the list has come, an arrow can therefore show without a name.
        arrow.setVisible(neighbour != 0);
        arrow.showName(world().findKingdom(neighbour));
    }
}

// Goes from the viewed kingdom's id to its cell, adds the offset and goes back to an id. Ids above
// serverMax count as not open and give 0.
int MinimapView::kingdomAt(Vec2 cells) const {
    int kingdom = WorldGeometry::getServerIdByServerPoint(WorldGeometry::getServerPosById(m_kingdom) + cells);
    return kingdom <= state().serverMax ? kingdom : 0;
}

void MinimapView::askToBrowse(Vec2 cells) {
    playSoundEffect("currency");
    // The neighbour may be missing from the list; the question is then asked with an empty name.
    auto* neighbour = world().findKingdom(kingdomAt(cells));
    YesNoDialog::show(textFor(Text::askToVisitKingdom, neighbour ? neighbour->name : ""),
                      Callback::create(this, [this, cells](Object*) { browse(cells); }));
}

void MinimapView::browse(Vec2 cells) {
    constexpr float seconds = 0.5f;
    // The hold is twice as long as the slide, so the land rests for half a second before arriveIn
    // swaps the kingdom. The target is worked out now and kept by value.
    holdStill(2 * seconds, [this, kingdom = kingdomAt(cells)] { arriveIn(kingdom); });
    // Stops only what moves the content. The timer of holdStill runs on the view itself and goes
    // on.
    m_content->stopAllActions();
    // The content moves against the way: for cells (1, 0) it ends 957 further left and 477 further
    // down than when the viewed kingdom is centred.
    m_content->runAction(moveTo(seconds, windowMiddle() - m_middle->getPosition() - wayAcross(cells)));
}

/// Arrives in another kingdom. The viewed one always lies in the middle, so all shifts back.
void MinimapView::arriveIn(int kingdom) {
    // With 0 the viewed kingdom stays, and the land just returns to it.
    if (kingdom != 0) m_kingdom = kingdom;
    // Jumps without a slide. All cells use the same land picture, so the neighbour's land is
    // replaced by the like in the middle.
    m_viewport->centOnPoint(m_middle->getPosition(), false);
    // The pointer marks the own city here, which has a place only in the player's own kingdom.
    m_pointer->setVisible(WorldGeometry::isInSelfServer(m_kingdom));
    m_pointer->setPosition(MinimapMarkers::placeOf(world().ownCityPoint));
    refresh();
}
