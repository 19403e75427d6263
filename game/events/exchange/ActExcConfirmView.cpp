/*
 * Shows one exchange offer with its reward and costs, and starts the exchange when the player
 * confirms. `init` looks the offer up but keeps only its activity and row, which the button passes
 * to the controller. Other views follow through news that carry the row.
 */
#include "game/events/exchange/ActExcConfirmView.h"

#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/items/rewards/Reward.h"
#include "game/net/Waiting.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

bool ActExcConfirmView::init(const std::string& activityId, int row) {
    auto* offer = events().findOffer(activityId, row);
    // Everything below relies on the offer, so a row without one fails here before the layout is
    // loaded.
    if (!offer || !setLayout("Act6ExcConfirmView")) return false;
    closeOnTapOutside(m_touchNode);
    m_activityId = activityId;
    m_row = row;

    auto reward = Reward::promised(offer->reward->dictionary(0));
    // A reward of 10 with a multiple of 3 shows as 30.
    m_numLabel->setString(CC_CMDITOA(reward.amount * offer->multiple));
    CCCommonUtils::createGoodsIcon(reward.id, m_iconNode, {100, 100}, nullptr, m_nameLabel, m_desLabel);
    showCosts(offer->costIds);
    return true;
}

void ActExcConfirmView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_iconNode, m_costNode, m_numLabel, m_nameLabel, m_desLabel));
    layout.handler("onClickConfBtn", this, &ActExcConfirmView::onClickConfBtn);
}

/// Shows what an offer costs: one piece for each time that it names an item.
void ActExcConfirmView::showCosts(const std::vector<std::string>& itemIds) {
    constexpr Size size{66, 66};
    for (auto& id : itemIds) {
        auto* slot = Node::create();
        slot->setContentSize(size);
        CCCommonUtils::createGoodsIcon(intOf(id), slot, size);
        m_costNode->addChild(slot);
    }
}

void ActExcConfirmView::onClickConfBtn() {
    post(News::exchangeConfirmed, boxed(m_row));
    Waiting waiting;
    // A refusal follows the confirmation already posted, so listeners may get both for one tap.
    // The popup closes either way.
    if (!events().startAct6Exchange(m_activityId, m_row)) post(News::exchangeRefused, boxed(m_row));
    closeSelf();
}
