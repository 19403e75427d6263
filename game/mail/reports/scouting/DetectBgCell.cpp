/*
 * Lays out a section that grows downwards as lines are added. `m_filled` is the height already
 * taken, measured from the upper edge; each line goes below it, and `resize` then fits the cell,
 * its background and its frame. `addBlocks` measures the sections it is given, so they have to be
 * filled before they are put on the page.
 */
#include "game/mail/reports/scouting/DetectBgCell.h"

#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

constexpr float margin = 10;

}  // namespace

DetectBgCell::DetectBgCell(const std::string& title) {
    setLayout("DetectMailView");
    m_title->setString(title);
    m_filled = m_titleBG->getContentSize().height + margin;
}

void DetectBgCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_kuangbg, m_bg, m_lines, m_head, m_titleBG, m_title, m_title1, m_title2));
}

void DetectBgCell::setNumTitle(const std::string& title, const std::string& count) {
    setTitle({}, title, count);
    m_title1->setVisible(true);
    m_title2->setVisible(true);
}

void DetectBgCell::setTitle(const std::string& title, const std::string& left, const std::string& right) {
    m_title->setString(title);
    m_title1->setString(left);
    m_title2->setString(right);
}

void DetectBgCell::hideHead() {
    m_head->setVisible(false);
    // This starts the filling anew, so a line added earlier would be covered by the next one.
    m_filled = margin;
}

void DetectBgCell::addLine(Node* line) {
    m_filled += line->getContentSize().height;
    line->setAnchorPoint({0.5f, 0});
    line->setPosition(0, -m_filled);
    m_lines->addChild(line);
    resize(m_filled + margin);
}

void DetectBgCell::addTiles(const std::vector<Node*>& tiles) {
    for (size_t first = 0; first < tiles.size(); first += 2) {
        auto size = tiles[first]->getContentSize();
        auto* line = Node::create();
        // `addLine` centres the line, so a lone tile needs a line of its own width to stand in the
        // middle. Of three tiles, the last stands at the left of a line two tiles wide.
        line->setContentSize({size.width * (tiles.size() == 1 ? 1.f : 2.f), size.height});
        for (size_t i = first; i < std::min(first + 2, tiles.size()); ++i) {
            tiles[i]->setAnchorPoint({0, 0});
            tiles[i]->setPositionX(size.width * float(i - first));
            line->addChild(tiles[i]);
        }
        addLine(line);
    }
}

void DetectBgCell::addMessage(const std::string& text) {
    auto* label = Label::create(text, 22);
    label->setColor(inkColor);
    label->setAlignment(HorizontalAlignment::Center);
    // The width has to be set before `addLine` measures the label's height.
    label->setDimensions({getContentSize().width - 4 * margin, 0});
    m_filled += margin / 2;
    addLine(label);
    m_filled += margin / 2;
    // `addLine` has fitted the section before the extra half margin was added, so it is fitted
    // once more.
    resize(m_filled + margin);
}

void DetectBgCell::collapse() {
    resize(m_titleBG->getContentSize().height);
    hideFrame();
}

void DetectBgCell::resize(float height) {
    for (Node* node : std::initializer_list<Node*>{this, m_bg, m_kuangbg})
        node->setContentSize({node->getContentSize().width, height});
    // Positions count from the lower edge, so the head and the lines' holder move up with the new
    // height; the lines keep their distance from the top.
    m_head->setPositionY(height);
    m_lines->setPositionY(height);
}

void addBlocks(ListRows& rows, Node* left, Node* right) {
    constexpr float edge = 4, middle = 300;
    if (!left && !right) return;
    auto heightOf = [](Node* block) { return block ? block->getContentSize().height : 0; };
    // The higher block decides: with 100 and 60 the line is 108 high, and both blocks hang from
    // 104.
    float height = std::max(heightOf(left), heightOf(right)) + 2 * edge;
    auto* line = Node::create();
    for (auto [block, x] : {std::pair{left, edge}, {right, middle + edge}}) {
        if (!block) continue;
        block->setAnchorPoint({0, 1});
        block->setPosition(x, height - edge);
        line->addChild(block);
    }
    rows.addNode(line, height);
}

// Nothing in the game calls these.

void DetectBgCell::setBgHeight(float height) {
    if (height > m_bg->getContentSize().height) resize(height);
}
