#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"
#include "game/ui/lists/ListRows.h"

/// A titled section of a report, which is as high as what it holds.
///
///     auto* section = DetectBgCell::create(textFor(Text::mailRewards));
///     section->add<ExploreRewardPreviewCell>(type, itemId, amount);
///     addBlocks(rows, section);
class DetectBgCell : public CCAniNode {
public:
    static DetectBgCell* create(const std::string& title) { return engine::make<DetectBgCell>(title); }
    explicit DetectBgCell(const std::string& title);

    /// Shows a title at the left and a count at the right, in place of the one in the middle.
    void setNumTitle(const std::string& title, const std::string& count);
    /// Writes all three titles; those at the sides are seen once `setNumTitle` has shown them.
    void setTitle(const std::string& title, const std::string& left, const std::string& right);
    /// Leaves out the title, before the section has its first line.
    void hideHead();
    /// Leaves out the frame, for lines that have their own.
    void hideFrame() { m_kuangbg->setVisible(false); }

    // Each goes below the last, and the section is then just as high as it has to be.
    void addLine(engine::Node* line);
    template <class Row>
    void add(const auto&... data) {
        auto* row = engine::make<Row>();
        row->setData(data...);
        addLine(row);
    }
    /// Adds tiles, two to a line; a single one stands in the middle.
    void addTiles(const std::vector<engine::Node*>& tiles);
    void addMessage(const std::string& text);
    /// Leaves only the title bar of a section that has nothing to list.
    void collapse();

    // Nothing in the game calls these.
    int getBgCellHeight() const { return int(m_bg->getContentSize().height); }
    /// Makes the section higher, never lower.
    void setBgHeight(float height);
    /// The section's frame, for those who place their lines themselves, from its lower left corner.
    engine::Node* background() const { return m_bg; }

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void resize(float height);

    float m_filled = 0;  // from the upper edge
    CCSafeObject<engine::NineSlice> m_kuangbg, m_titleBG;
    CCSafeObject<engine::Node> m_bg, m_lines, m_head;
    CCSafeObject<engine::Label> m_title, m_title1, m_title2;
};

/// Gives a block of a report a line of its page, or two of half the width side by side. Either may be null.
void addBlocks(ListRows& rows, engine::Node* left, engine::Node* right = nullptr);
