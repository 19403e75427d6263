/*
 * Builds a block for a list out of a heading and the reward lines stacked beneath it, so that its
 * height follows from the number of rewards. addTo reads one band of ranks, has the block made
 * from it, centres it and hands it to the rows together with that height.
 */
#include "game/events/views/ActivityRankReward.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/rewards/Reward.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

constexpr float lineHeight = 105, headingHeight = 80, roomBelow = 10;

/// One thing that the ranks win.
class RewardLine : public CCAniNode {
public:
    explicit RewardLine(const Reward& reward) {
        setLayout("ActivityRankRewardCell");
        setAnchorPoint({0, 0});
        showIcon(m_iconNode, reward.picture(), 76);
        m_nameTxt->setString(reward.name());
        m_numTxt->setString(amountText(reward.amount));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_iconNode, m_nameTxt, m_numTxt)); }

    Sheets m_sheets{Sheet::common(11), Sheet::common(105)};
    CCSafeObject<Node> m_iconNode;
    CCSafeObject<Label> m_nameTxt, m_numTxt;
};

}  // namespace

bool ActivityRankReward::init(const Array* rewards, const std::string& title, int from, int to, bool standsApart) {
    auto* heading = setLayout("ActivityRankReward");
    if (!heading) return false;
    setAnchorPoint({0, 0});
    m_ribbon->setVisible(standsApart);
    // Only a real range shows its end: ranks 4 to 10 add " - 10" to the title, while equal ends
    // leave it as it is.
    m_titleTxt->setString(to > from ? fmt::format("{} - {}", title, to) : title);
    m_titleTxt->setColor(standsApart ? Color3{250, 235, 180} : inkColor);

    auto lines = Reward::allPromised(rewards);
    // Positions count upwards from the bottom edge, so the height of all lines is also the place
    // of the heading. Three rewards in a block that stands apart give 3 * 105 + 10 = 325, and 405
    // with the heading.
    float y = lineHeight * float(lines.size()) + (standsApart ? roomBelow : 0);
    heading->setPositionY(y);
    setContentSize({getContentSize().width, y + headingHeight});
    for (auto& reward : lines) {
        auto* line = make<RewardLine>(reward);
        // The step down comes before the use: from 325 the three lines stand at 220, 115 and 10.
        line->setPositionY(y -= lineHeight);
        addChild(line);
    }
    return true;
}

void ActivityRankReward::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_ribbon, m_titleTxt)); }

void ActivityRankReward::addTo(ListRows& rows, const Dictionary* band, bool standsApart, float listWidth) {
    int from = band->integer("from");
    auto* node = create(band->array("reward"), textFor(Text::eventRank, CC_ITOA(from)), from, band->integer("to"), standsApart);
    if (!node) return;
    // Half of the spare width goes to the left: a block 500 wide in a list of 560 stands at 30.
    node->setPositionX((listWidth - node->getContentSize().width) / 2);
    rows.addNode(node, node->getTotalH());
}
