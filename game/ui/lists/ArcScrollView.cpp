/*
 * Shows entries as rows that scroll up and down while their buttons follow an arc, either as a
 * menu to tap or as a picker whose middle row is the choice. The view makes its list at once but
 * its cells on first entering the scene, since they need the arc's centre in world coordinates.
 * Before each drawing a cell puts itself on the arc. A tap is posted as news, which the view
 * observes to set the selection and call back; a picker also selects by scrolling.
 */
#include "game/ui/lists/ArcScrollView.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Actions.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/News.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"

#include <cstdlib>

using namespace engine;

namespace {

constexpr int rowHeight = 122;
constexpr float arcRadius = 400;
constexpr Size cellSize{250, 132};
constexpr float halfButton = 66;
constexpr float paleAt = 310;  // away from the middle, where rows can't be seen any more
constexpr Vec2 arcCentre{-283, 0};

}  // namespace

ArcScrollCell* ArcScrollCell::create(ArcInfo* entry, Node* frame, Vec2 centre, ArcScrollType type) {
    auto* cell = make<ArcScrollCell>();
    cell->m_type = type;
    if (!CCBLoadFile("ArcScrollCell", cell, cell)) return nullptr;
    // setData and the drawing use these parts without asking, so a layout that lacks one gives no
    // cell. m_txtBg may be missing.
    if (!cell->m_button || !cell->m_buttonNode || !cell->m_txtNode || !cell->m_showArea || !cell->m_buttonTxt) return nullptr;
    cell->setData(entry, frame, centre);
    return cell;
}

ArcScrollCell::ArcScrollCell() {
    setContentSize(cellSize);
    auto* listener = TouchListener::create();
    listener->onBegan = [this](Touch* touch) { return isNodeVisible(this) && isTouchInside(m_button, touch); };
    listener->onEnded = [this](Touch* touch) { onTap(touch); };
    EventDispatcher::shared().addListener(listener, this);
}

void ArcScrollCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_buttonTxt, m_button, m_buttonNode, m_txtNode, m_txtBg, m_showArea));
}

void ArcScrollCell::setData(ArcInfo* entry, Node* frame, Vec2 centre) {
    m_entry = entry;
    m_frame = frame;
    m_arcCentre = centre;
    m_buttonTxt->setString(entry->name);
    // The pictures of an earlier entry go first, so a cell can be filled again.
    for (auto& picture : m_pictures) picture->removeFromParent();
    m_pictures.clear();

    if (entry->sheet != -1) CCLoadSprite::doResourceByCommonIndex(entry->sheet, true);
    addPicture(CCLoadSprite::createSprite(entry->picture), {halfButton, halfButton}, float(entry->iconSize));
    if (entry->locked) addPicture(CCLoadSprite::createSprite("iron_lock.png"), {halfButton, halfButton}, 40);
    if (!entry->level.empty()) {
        // Only the last two characters count, and the numeral is one higher: "113" gives 13 and
        // shows 14. A single character is taken whole.
        auto lastTwo = entry->level.substr(entry->level.size() - std::min<size_t>(2, entry->level.size()));
        addPicture(CCCommonUtils::getRomanSprite(std::atoi(lastTwo.c_str()) + 1), {halfButton, 22}, 0);
    }
}

// A size of 0 leaves the picture as large as it is. All pictures of a locked entry turn grey, the
// lock among them.
void ArcScrollCell::addPicture(Sprite* picture, Vec2 place, float size) {
    if (size > 0) CCCommonUtils::setSpriteMaxSize(picture, size, true);
    CCCommonUtils::setSpriteGray(picture, m_entry->locked);
    picture->setPosition(place);
    m_button->addChild(picture);
    m_pictures.emplace_back(picture);
}

Vec2 ArcScrollCell::middle() const { return m_buttonNode->toWorld({152, 64}); }
int ArcScrollCell::getWorldGapY() const { return std::abs(int(m_arcCentre.y - middle().y)); }
// Rows are 122 apart and this reaches 66 to either side, so two neighbours can both pass, such as
// one 60 above and one 62 below.
bool ArcScrollCell::checkValide() const { return std::abs(m_arcCentre.y - middle().y) <= halfButton; }
Vec2 ArcScrollCell::getBottomPoint() const { return m_buttonNode->toWorld(m_button->getPosition() - Vec2{0, halfButton}); }
Vec2 ArcScrollCell::getUpPoint() const { return m_buttonNode->toWorld(m_button->getPosition() + Vec2{0, halfButton}); }

void ArcScrollCell::visit(Canvas& canvas, const Transform& parent) {
    // Scrolling moves the whole row, so its place on the arc is worked out afresh before it is
    // drawn.
    followArc();
    Node::visit(canvas, parent);
}

void ArcScrollCell::followArc() {
    Vec2 onArc = middle();
    float above = onArc.y - m_arcCentre.y;
    // The circle's equation gives x from the height: 400 right of the centre at its level, 320 at
    // 240 above it. Beyond the radius the root would be of a negative number, so x stays at the
    // centre.
    onArc.x = m_arcCentre.x + std::sqrt(std::max(0.f, arcRadius * arcRadius - above * above));
    // The point was found in the world and has to return to the button node's own coordinates.
    Vec2 place = m_buttonNode->toNode(onArc);
    for (Node* part : {static_cast<Node*>(m_button), m_txtNode.get(), m_showArea.get()}) part->setPosition(place);
    if (m_type == ArcScrollType::Menu) return;
    // Full in the middle, then paler with the distance: 155 away gives a shade of 0.5 and an
    // opacity of 127, and from 310 on nothing is seen.
    float shade = checkValide() ? 0 : std::min(1.f, float(getWorldGapY()) / paleAt);
    m_buttonNode->setOpacity(int((1 - shade) * 255));
}

void ArcScrollCell::onTap(const Touch* touch) {
    if (!touch->isTap(ScrollView::deadZone) || !isTouchInside(m_button, touch)) return;
    bool picker = m_type == ArcScrollType::Picker;
    // A picker's rows answer only inside the frame. Menus have none, so the type is asked first.
    if (picker && !isTouchInside(m_frame, touch)) return;
    if (picker) {
        for (auto* name : {"UIGlow_1", "UIGlow_2", "UIGlow_3"})
            if (auto* glow = ParticleController::createParticle(name, {halfButton, halfButton})) m_button->addChild(glow, 10000);
    }
    post(News::arcRowTapped, IntValue::create(m_entry->id));
}

ArcScrollView* ArcScrollView::create(Entries entries, ArcScrollType type, int startIndex) {
    auto* view = make<ArcScrollView>();
    view->m_entries = std::move(entries);
    // Row 0 is the lowest, so the order is reversed to bring the first entry to the top.
    std::ranges::reverse(view->m_entries);
    view->m_type = type;
    view->m_showRow = view->rowOf(startIndex);
    // addList needs the entries and the type, so both are set before it.
    view->addList();
    observe(view, News::arcRowTapped, &ArcScrollView::onCellClick);
    observe(view, News::arcTouched, &ArcScrollView::onTouchArcView);
    // The circle comes by callback when its sheets have loaded; the rows don't wait for it.
    CCLoadSprite::doLoadResourceAsync("Common/Common_%d.plist", Callback::create(view, &ArcScrollView::addCircle), 4);
    return view;
}

// Turns a caller's index into a row of the reversed list: of 5 entries, index 0 is row 4. An index
// out of range gets the nearest row, and an empty list gives 0.
int ArcScrollView::rowOf(int index) const {
    int last = int(m_entries.size()) - 1;
    return std::clamp(last - index, 0, std::max(0, last));
}

void ArcScrollView::addList() {
    int count = int(m_entries.size());
    float height = float(std::max(852, count * rowHeight));  // at least the design's
    m_list = ScrollTableView::create({640, height}, rowHeight, count);
    // Puts a row's middle at 0, not a gap between two: both 5 and 4 rows start at -305, where row
    // 2, from 244 to 366, is centred.
    m_list->setPosition(-170, float(-rowHeight / 2 * (count % 2 ? count : count + 1)));
    m_list->setClipsToBounds(false);  // rows pale before they reach the end
    m_list->setDelegate(this);
    m_list->setTouchEnabled(m_type == ArcScrollType::Picker && count > 1);
    addChild(m_list);

    auto* area = Node::create();
    area->setContentSize({450, 600});
    area->setPosition(70, 0);
    addChild(area);
    m_list->touchArea = area;

    if (m_type == ArcScrollType::Menu) return;
    m_frame = CCLoadSprite::createScale9Sprite("Tile_frame.png");
    m_frame->setContentSize({350, float(rowHeight)});
    m_frame->setPosition(160, 0);
    m_frame->setOpacity(35);
    addChild(m_frame, -1);
    m_list->centreArea = m_frame;
    auto* arrow = CCLoadSprite::createSprite("arrow.png");
    arrow->setPosition(24, 0);
    arrow->setScale(0.7f);
    addChild(arrow);
}

void ArcScrollView::addCircle() {
    constexpr float strokeRadius = 0.43f;  // as a share of the picture's width
    constexpr int opacity = 70;
    auto* circle = CCLoadSprite::createSprite("arc_bg_circle.png");
    // The picture is about 930 wide, so that its stroke lies at the radius of 400 that the rows
    // follow.
    CCCommonUtils::setSpriteMaxSize(circle, arcRadius / strokeRadius, true);
    circle->setPosition(arcCentre);
    circle->setOpacity(0);
    addChild(circle, -1000);
    circle->runAction(actions::fadeTo(m_type == ArcScrollType::Menu ? 0.25f : 0.08f, opacity));
}

void ArcScrollView::onEnter() {
    // Cells outlast an exit, so entering again neither builds nor animates them anew.
    if (m_cells.empty()) buildCells();
}

// A touch under way when the view leaves must not still count when it returns.
void ArcScrollView::onExit() { m_touchInside = false; }

void ArcScrollView::buildCells() {
    m_list->arcCentre = toWorld(arcCentre);
    m_list->showRow(m_showRow);
    for (int row = 0; row < int(m_entries.size()); ++row) {
        auto* cell = ArcScrollCell::create(m_entries[size_t(row)], m_frame, m_list->arcCentre, m_type);
        // Building ends at the first cell that fails; the earlier ones stay, but no first
        // selection is made.
        if (!cell) return;
        // The starting row lies above the others, which come out from behind it.
        m_list->addChild(cell, row == m_showRow ? 100 : 0);
        m_cells.emplace_back(cell);
        animateIn(cell, row);
    }
    if (m_type == ArcScrollType::Picker && !m_entries.empty()) select(m_entries[size_t(m_showRow)]->id);
}

// Menu rows grow where they belong. In a picker the starting row grows first, within 0.1 seconds;
// the others appear on it after 0.15 and slide to their places, done after 0.33.
void ArcScrollView::animateIn(ArcScrollCell* cell, int row) {
    using namespace actions;
    Vec2 place{0, float(rowHeight * row)}, middle{0, float(rowHeight * m_showRow)};
    if (m_type == ArcScrollType::Menu) {
        cell->setPosition(place);
        cell->setScale(0.001f);
        cell->runAction(elasticIn(scaleTo(0.2f, 1), 0.3f));
    } else if (row == m_showRow) {
        cell->setPosition(place);
        cell->setScale(0.1f);
        cell->runAction(scaleTo(0.1f, 1));
    } else {
        cell->setPosition(middle);
        cell->setScale(0.001f);
        cell->runAction(sequence({delay(0.15f), scaleTo(0.03f, 1), moveTo(0.15f, place)}));
    }
}

void ArcScrollView::setShowPos(int index) {
    m_showRow = rowOf(index);
    m_list->showRow(m_showRow);
}

// Searches by the entry's id, not by its row. Null before the cells are built, or when no entry
// has the id.
Node* ArcScrollView::getShowAreaByPos(int id) const {
    for (auto& cell : m_cells)
        if (cell->getEntry()->id == id) return cell->getShowArea();
    return nullptr;
}

void ArcScrollView::select(int id) {
    // Scrolling reports the same row many times, and only a change calls back.
    if (id == m_selectedId) return;
    m_selectedId = id;
    // The copy keeps the function alive if the call replaces the stored one.
    if (auto callback = m_callback) callback();
}

void ArcScrollView::scrollViewDidScroll(ScrollView*) {
    if (m_type == ArcScrollType::Menu || m_list->isDragging()) return;
    // When two neighbours are both near enough, the lower row wins, as it comes first.
    auto chosen = std::ranges::find_if(m_cells, [](auto& cell) { return cell->checkValide(); });
    if (chosen != m_cells.end()) select((*chosen)->getEntry()->id);
}

// Unlike select, this calls back even when the tapped row is selected already.
void ArcScrollView::onCellClick(int id) {
    m_selectedId = id;
    if (auto callback = m_callback) callback();
}

void ArcScrollView::onTouchArcView(Value* inside) { m_touchInside = inside && inside->flag(); }
