/*
 * Fills bubbles and fits their size to the contents. Each bubble's `init` calls `setTitle` first,
 * which loads the layout and so binds the nodes, then hangs its contents below the origin of
 * `m_rewardList`, and calls `enclose` last, when their size is known. One bubble holds a grid of
 * reward cells, the other a single wrapped text.
 */
#include "game/items/mall/StoreMallCellTip.h"

#include "engine/draw/Sprite.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Rows.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

constexpr float margin = 20, titleHeight = 44, narrowest = 280;

struct GoodsExplanation {
    std::string title, text;
};

GoodsExplanation explain(int id) {
    auto* item = tools().findTool(id);
    auto& kinds = equipment().m_equipTable;
    // The equipment table goes before the items when both know the id. An id that neither knows
    // gives an empty title and text, not a failure.
    if (auto* kind = findIn(kinds, id)) return {textFor(kind->name), textFor(kind->description)};
    return item ? GoodsExplanation{item->getName(), item->getDescription()} : GoodsExplanation{};
}

}  // namespace

bool ItemBubble::setTitle(std::string_view title) {
    if (!setLayout("StoreMallCellTip")) return false;
    setAnchorPoint({});
    m_titleName->setString(title);
    return true;
}

// Contents of 227 by 155 are widened to 280, which makes a bubble of 320 by 239. The list's origin
// lies at (46.5, 175), so the contents end 20 above the lower edge, and the title fills the
// heights from 175 to 219.
void ItemBubble::enclose(Size contents) {
    float width = std::max(contents.width, narrowest);
    Size size{width + 2 * margin, contents.height + titleHeight + 2 * margin};
    setContentSize(size);
    m_rewardBG->setContentSize(size);
    m_titleName->setDimensions({width, titleHeight});
    m_titleName->setPosition(size.width / 2, size.height - margin - titleHeight / 2);
    m_rewardList->setPosition((size.width - contents.width) / 2, margin + contents.height);
}

void ItemBubble::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_rewardList, m_rewardBG, m_titleName)); }

bool StoreMallCellTip::init(std::string_view rewards, std::string_view title) {
    constexpr int columns = 4;
    constexpr float cellWidth = 113.5f, cellHeight = 155;
    if (!setTitle(title)) return false;
    int shown = 0;
    for (auto& [item, count] : rowsIn<int, std::optional<int64_t>>(rewards, "|;", rows::OrMore)) {
        // An item written without a count is shown as 1.
        auto* cell = StoreMallCellTipReward::create(Resource::Item, item, count.value_or(1));
        if (!cell) return false;
        // Cells are placed by their lower left corner, hence the extra row: the sixth one, with
        // `shown` at 5, goes to (113.5, -310), in the second row.
        cell->setPosition(cellWidth * float(shown % columns), -cellHeight * float(shown / columns + 1));
        m_rewardList->addChild(cell);
        ++shown;
    }
    // Rows are rounded up: five cells take 4 columns and (5 + 3) / 4 = 2 rows, so 454 by 310.
    enclose({cellWidth * float(std::min(shown, columns)), cellHeight * float((shown + columns - 1) / columns)});
    return true;
}

bool StoreMallCellTipNew::init(std::string_view itemId) {
    auto [title, text] = explain(intOf(itemId));
    if (!setTitle(title)) return false;
    auto* label = Label::create(text, 24);
    label->setColor(inkColor);
    // Wrapped at the least width of a bubble, so a long text makes it higher and not wider.
    label->setMaxLineWidth(narrowest);
    // The upper left corner is the anchor, because `enclose` expects contents that hang down from
    // the origin.
    label->setAnchorPoint({0, 1});
    m_rewardList->addChild(label);
    enclose(label->getContentSize());
    return true;
}

bool StoreMallCellTipReward::init(int type, int id, int64_t count, bool grey) {
    using namespace CCCommonUtils;
    constexpr int equipment = 8;
    constexpr Color3 dull{90, 85, 81};
    if (!setLayout("StoreMallCellRewardTip")) return false;
    setAnchorPoint({});
    bool hasId = type == Resource::Item || type == equipment;
    Node* picture = showIcon(m_picNode, hasId ? getIcon(id) : getResourceIconByType(type), 84);
    m_nameText->setString(hasId ? getNameById(std::to_string(id)) : getResourceNameByType(type));
    // `findTool` can return null, and then the name set above stays. The id of a plain resource is
    // ignored even if an item has the same one.
    if (auto* item = tools().findTool(id); item && hasId) m_nameText->setString(item->getName());
    m_numText->setString(CC_CMDITOA(count));
    if (grey)
        for (auto* part : std::initializer_list<Node*>{picture, m_nameText, m_numText}) part->setColor(dull);
    return true;
}

void StoreMallCellTipReward::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_picNode, m_nameText, m_numText)); }
