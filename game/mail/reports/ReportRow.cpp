/*
 * Fills the parts that rows of reports have in common: a head with the place and the time, and a
 * column of lines for what was gained. Both write into nodes that the layout binds, so a derived
 * row sets its layout before it calls showHead or showGains.
 */
#include "game/mail/reports/ReportRow.h"

#include "game/base/text/TimeTexts.h"
#include "game/common/Items.h"
#include "game/items/ToolController.h"
#include "game/texts/mail/MailThreads.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

namespace {

class GainLine : public CCAniNode {
public:
    GainLine(const ReportedGain& gain, float pictureSize) {
        constexpr Size wholeLine{476, 50};
        setLayout("MailRewardLine");
        if (gain.amount.empty()) m_nameText->setDimensions(wholeLine);  // a sentence
        m_nameText->setString(gain.name);
        m_amountText->setString(gain.amount);
        // An item that is found goes before the picture. Without one the picture is shown, and
        // with neither the line has text only.
        if (auto* item = tools().findTool(gain.itemId)) {
            showIcon(m_frameNode, CCCommonUtils::getToolBgByColor(item->color), pictureSize);
            CCCommonUtils::createGoodsIcon(gain.itemId, m_iconNode, {pictureSize, pictureSize});
        } else if (!gain.picture.empty()) {
            showIcon(m_iconNode, gain.picture, pictureSize);
        }
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_frameNode, m_iconNode, m_nameText, m_amountText)); }

    CCSafeObject<Node> m_frameNode, m_iconNode;
    CCSafeObject<Label> m_nameText, m_amountText;
};

}  // namespace

void ReportRow::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_rewardBG, m_posBG, m_posTxt, m_timeText)); }

void ReportRow::showHead(float height, const ReportedPlace& tile, int64_t time) {
    constexpr float gap = 8;
    setHeight(height);
    // The ground is 8 lower than the row, which keeps neighbouring rows apart: a row of 145 has a
    // ground of 137.
    m_rewardBG->setContentSize({getContentSize().width, height - gap});
    m_posTxt->setString(tile.in(Text::reportRowCoordinates));
    m_timeText->setString(CCCommonUtils::timeStampToDate(time));
    // The tile is captured by value, because the tap comes long after the reference has ended.
    onTap(m_posBG, [tile] { tile.goThere(); });
}

void ReportRow::showGains(Node* holder, const std::vector<ReportedGain>& gains, float step) {
    constexpr float gap = 8;
    holder->removeAllChildren();
    for (float y = 0; auto& gain : gains) {
        // A step of 55 gives pictures of 47, and the lines stand at 0, -55 and -110, downwards
        // from the holder's origin.
        auto* line = make<GainLine>(gain, step - gap);
        line->setPositionY(y);
        holder->addChild(line);
        y -= step;
    }
}
