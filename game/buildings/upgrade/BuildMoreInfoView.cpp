/*
 * Builds a popup with a table of a building's levels. At each fill updateInfo looks the building
 * up by its key and gives it to a LevelTable, whose constructor turns the description, a caption
 * and the "information" into rows; these are then moved into the list. A row is made in a fixed
 * order: its labels are added, fitToTexts measures and places them, and only then does a
 * background of the resulting height go behind them.
 */
#include "game/buildings/upgrade/BuildMoreInfoView.h"

#include "engine/draw/ColorLayer.h"
#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/base/text/Strings.h"
#include "game/buildings/BuildingTitle.h"
#include "game/buildings/BuildingWork.h"
#include "game/common/texts/LevelTexts.h"
#include "game/models/GlobalData.h"
#include "game/texts/army/Care.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/text/TextColors.h"

using namespace engine;
using CCCommonUtils::splitString;

namespace {

constexpr float padding = 5;

/// Adds a label that is as high as its text and hangs from its upper left corner.
Label* addText(Node* parent, std::string_view text, float fontSize, float left, float width) {
    auto* label = Label::create(text, fontSize);
    label->setColor(inkColor);
    // Only the width is fixed; with a height of 0 a long text wraps and grows, and fitToTexts can
    // measure how high it became.
    label->setDimensions({width, 0});
    label->setAnchorPoint({0, 1});
    label->setPositionX(left);
    parent->addChild(label);
    return label;
}

// To be called after fitToTexts, as addStripe is: that goes over all children of the row and would
// measure and move the background as well.
void addBehind(Node* parent, std::string_view picture, Size size) {
    auto* shape = CCLoadSprite::createScale9Sprite(picture);
    shape->setContentSize(size);
    shape->setAnchorPoint({0, 0});
    shape->setOpacity(150);
    parent->addChild(shape, -1);
}

void addStripe(Node* parent, Size size) { parent->addChild(ColorLayer::create({inkColor, 30}, size), -1); }

/// Lets a row's texts hang from its upper edge, and returns its height.
float fitToTexts(Node* row) {
    // Two passes are needed, as no label can be placed before the highest is known. With texts 20
    // and 44 high both hang from 49 and the row is 54 high, which leaves 5 above and below the
    // higher one.
    float height = 0;
    for (auto& label : row->getChildren()) height = std::max(height, label->getContentSize().height);
    for (auto& label : row->getChildren()) label->setPositionY(height + padding);
    return height + 2 * padding;
}

/// The lines of a cell are parted by "*".
std::string textOfCell(std::string_view cell) {
    std::vector<std::string> lines;
    for (auto& line : splitString(cell, "*")) lines.push_back(textOfLevelLine(line));
    return joined(lines, "\n");
}

/// A building's description, a caption, and its "information": rows parted by "|", the headings first, and cells by ";".
class LevelTable {
public:
    LevelTable(const FunBuildInfo& building, float width) : m_building(building), m_width(width) {
        if (!building.description.empty()) addDescription();
        addCaption();
        int level = 0;
        // The headings take number 0, so the number of each later row is the level it tells of.
        for (auto& row : splitString(building.information, "|")) addLevel(level++, splitString(row, ";"));
    }

    ListRows rows;

private:
    void addDescription() {
        constexpr float spaceBelow = 10;
        auto* row = Node::create();
        addText(row, textFor(m_building.description), 20, 2 * padding, m_width - 4 * padding);
        rows.addNode(row, fitToTexts(row));
        rows.addSpace(spaceBelow);
    }
    void addCaption() {
        auto* row = Node::create();
        addText(row, textFor(m_building.name) + " " + textFor(Text::buildingByLevel), 26, 0, m_width)
            ->setAlignment(HorizontalAlignment::Center);
        float height = fitToTexts(row);
        addBehind(row, "brown_bar_bg.png", {m_width, height});
        rows.addNode(row, height);
    }
    void addLevel(int level, const std::vector<std::string>& cells) {
        auto* row = Node::create();
        auto edges = edgesOfColumns(cells.size());
        // Headings get smaller letters when more than three columns have to share the width.
        float fontSize = level > 0 ? 22 : cells.size() > 3 ? 16 : 20;
        for (size_t column = 0; column < cells.size(); ++column) {
            // Between edges at 100 and 300 a text starts at 110 and is 185 wide, so it ends 5
            // before the next column.
            float left = edges[column] + 2 * padding;
            addText(row, textOfCell(cells[column]), fontSize, left, edges[column + 1] - padding - left);
        }
        float height = fitToTexts(row);
        // The test for a level above 0 keeps the headings from being marked for a building of
        // level 0. The present level gets the bar instead of a stripe, never both.
        if (level > 0 && level == m_building.level) addBehind(row, "orange_bar_bg.png", {m_width, height});
        else if (level % 2 == 1) addStripe(row, {m_width, height});
        rows.addNode(row, height);
    }

    /// The level's column is narrow, and the others share the rest; a watchtower tells in whole sentences what it sees.
    std::vector<float> edgesOfColumns(size_t count) const {
        constexpr float first = 100;
        // Returns one edge more than there are columns, as addLevel also reads the edge to the
        // right of the last. For three columns in a width of 500 the edges are 0, 100, 300 and
        // 500; for a watchtower they are 0, 100, 200 and 500. A single column skips the loop, and
        // with it the division by zero.
        std::vector<float> edges{0};
        for (size_t column = 1; column < count; ++column)
            edges.push_back(first + std::floor(float(column - 1) * (m_width - first) / float(count - 1)));
        if (m_building.type == BuildingType::Watchtower && count == 3) edges[2] = 2 * first;
        edges.push_back(m_width);
        return edges;
    }

    // Only a reference, so the building must outlive the table; updateInfo uses the table up
    // within one statement.
    const FunBuildInfo& m_building;
    float m_width;
};

}  // namespace

bool BuildMoreInfoView::init(int buildingKey) {
    m_buildingKey = buildingKey;
    // Asked before the layout is loaded, so that an unknown key ends here.
    if (!BuildingWork::findAnywhere(buildingKey) || !setLayout("BuildMoreInfoView")) return false;
    m_list = ListView::create(m_infoList);
    closeOnTapOutside(m_buildBG);
    fillBy(&BuildMoreInfoView::updateInfo);
    return true;
}

void BuildMoreInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_buildBG, m_infoList, m_titleText));
    layout.handler("onCloseClick", this, &BuildMoreInfoView::closeSelf);
}

void BuildMoreInfoView::updateInfo() {
    auto* building = BuildingWork::findAnywhere(m_buildingKey);
    // A later fill may find the building gone; the title and the list then stay as they were.
    if (!building) return;
    m_titleText->setString(titleOfBuilding(m_buildingKey));
    m_list->show(std::move(LevelTable(*building, m_infoList->getContentSize().width).rows));
}
