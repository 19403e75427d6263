/*
 * Shows one category's research as a scrolling tree. `init` prepares the scroll view and the
 * observers, then `fill` either asks the server for the data or builds from what is loaded;
 * `News::researchRead` leads to the same `updateInfo`. That discards the old tree, finds the last
 * row and places lines and cells from it, since rows count downwards while y grows upwards.
 * `m_cells` ties research to its cell, for the guide and for scrolling.
 */
#include "game/research/ScienceView.h"

#include "game/base/CCMathUtils.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/research/News.h"
#include "game/research/ScienceCommands.h"
#include "game/research/ScienceController.h"
#include "game/research/ScienceListView.h"
#include "game/ui/animations/Torches.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using CCCommonUtils::splitString;

namespace {

constexpr float columnWidth = 80, rowHeight = 260;

// Columns count from 1, and the last row stands at the bottom. With `lastRow` 4, row 1 in column 3
// gets x = 80 * 2 = 160 and y = 10 + 260 * 3 = 790, while row 4 gets y = 10.
Vec2 cornerOfCell(int row, int column, int lastRow) {
    return {columnWidth * float(column - 1), 10 + rowHeight * float(lastRow - row)};
}

/// Where lines meet, behind a cell's picture.
Vec2 jointOfCell(int row, int column, int lastRow) { return cornerOfCell(row, column, lastRow) + Vec2(columnWidth, 170); }

// Keeps the order of the "science" list and leaves out ids that `ScienceController` doesn't know,
// so no caller meets a null.
std::vector<const ScienceItemInfo*> researchOf(int categoryId) {
    std::vector<const ScienceItemInfo*> all;
    for (int id : numbersIn<int>(rowFor(categoryId)->text("science"), ";"))
        if (auto* research = ScienceController::findScience(id)) all.push_back(research);
    return all;
}

}  // namespace

bool ScienceView::init(int categoryId) {
    if (!setLayout("ScienceTreeView")) return false;
    m_categoryId = categoryId;
    setTitleName(CCCommonUtils::getNameById(std::to_string(categoryId)));
    for (auto& bowl : {m_fireNode1, m_fireNode2}) lightTorch(bowl);

    m_scrollView = ScrollView::create(m_infoList->getContentSize());
    m_scrollView->setDirection(ScrollDirection::Vertical);
    m_infoList->addChild(m_scrollView);

    // The observers and the scroll view must stand before `fillBy`: `fill` may build into the view
    // at once, or send the request whose result is awaited here.
    observe(News::researchRead, &ScienceView::updateInfo);
    observe(News::researchOrdered, [this] { m_hasOrdered = true; });
    fillBy(&ScienceView::fill);
    return true;
}

void ScienceView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_fireNode1, m_fireNode2, m_infoList)); }

Node* ScienceView::getGuideNode(int researchId) const {
    auto cell = m_cells.find(researchId);
    return cell == m_cells.end() ? nullptr : cell->second.get();
}

/// Leaves the categories, too, when the player has ordered research: he has nothing left to do there either.
void ScienceView::goBack() {
    // Copied first, so that no member is read after the base class has closed this view.
    bool leavesCategories = m_hasOrdered;
    PopupBaseView::goBack();
    if (!leavesCategories) return;
    if (auto* categories = dynamic_cast<ScienceListView*>(popups().getCurrentPopupView())) leaveView(categories);
}

void ScienceView::onEnter() { hud().showCloseBtn(true); }

void ScienceView::onExit() {
    if (state().isHudCreated) hud().showCloseBtn(false);
}

/// Builds the tree, which keeps itself right once it stands.
void ScienceView::fill() {
    // An empty `m_cells` marks a tree not yet built. Without that test, each further `fill` would
    // rebuild it and lose the player's scroll position.
    if (!state().scienceInfo.serverLoaded) (new ScienceDataInitCommand)->sendAndRelease();
    else if (m_cells.empty()) updateInfo();
}

void ScienceView::updateInfo() {
    auto all = researchOf(m_categoryId);
    int lastRow = 0;  // `posX` is the row in the tree
    for (auto* research : all) lastRow = std::max(lastRow, research->posX);

    m_cells.clear();
    m_scrollView->removeAllChildren();
    // With `lastRow` 4 the height is 50 + 260 * 4 = 1090, which leaves 300 above the corner of row
    // 1 for its cell.
    m_scrollView->setContainerSize({m_infoList->getContentSize().width, 50 + rowHeight * float(lastRow)});
    // All lines go in before the first cell, so that the cells are drawn over the line ends that
    // meet behind their pictures.
    for (auto* research : all) newAddLine(*research, lastRow);
    for (auto* research : all) {
        auto* cell = ScienceCell::create(research->scienceId);
        if (!cell) continue;
        cell->setAnchorPoint({});
        cell->setPosition(cornerOfCell(research->posX, research->posY, lastRow));
        m_scrollView->getContainer()->addChild(cell);
        m_cells[research->scienceId] = cell;
    }
    scrollToRunningResearch();
}

// `relation` lists places, not ids: "2;3|2;5" draws two lines, to row 2, column 3 and to row 2,
// column 5.
void ScienceView::newAddLine(const ScienceItemInfo& research, int lastRow) {
    Vec2 start = jointOfCell(research.posX, research.posY, lastRow);
    for (auto& relation : splitString(research.relation, "|")) {
        Vec2 place = CCCommonUtils::getPointByString(relation, ";");
        Vec2 end = jointOfCell(int(place.x), int(place.y), lastRow);
        auto* line = CCLoadSprite::createSprite("kji_line.png");
        // The sprite hangs on the middle of its lower edge, so it turns about `start` and
        // stretches from there to `end`. An angle of 90 leaves it upright, with rotation 0.
        line->setAnchorPoint({0.5f, 0});
        line->setPosition(start);
        line->setRotation(90 - CCMathUtils::getAngle(start, end));
        line->setScaleY(std::hypot(end.x - start.x, end.y - start.y) / line->getContentSize().height);
        m_scrollView->getContainer()->addChild(line);
    }
}

/// Scrolls to the top when no research runs.
void ScienceView::scrollToRunningResearch() {
    constexpr float belowTop = 500;
    float height = m_scrollView->getViewSize().height, top = height - m_scrollView->getContainer()->getContentSize().height,
          offset = top;
    // Puts the cell's corner 500 below the upper edge, kept between `top` and 0. In a view of 800
    // over a tree of 1090, `top` is -290: a cell at 530 gives -230, one at 270 would give 30 and
    // is held at 0. A tree lower than the view has a positive `top` and hangs from the upper edge.
    for (auto& [id, cell] : m_cells) {
        if (cell->isResearching()) offset = std::max(top, std::min(height - cell->getPositionY() - belowTop, 0.f));
    }
    m_scrollView->setContentOffset({0, offset});
}
