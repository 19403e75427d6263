#include "game/events/exchange/ActExcConfirmView.h"

#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/ActivityController.h"
#include "game/items/rewards/Reward.h"
#include "game/net/Waiting.h"
#include "game/ui/pictures/ItemIcons.h"

using namespace engine;

bool ActExcConfirmView::init(const std::string& activityId, int row) {
    auto* offer = events().findOffer(activityId, row);
    if (!offer || !setLayout("Act6ExcConfirmView")) return false;
    closeOnTapOutside(m_touchNode);
    m_activityId = activityId;
    m_row = row;

    auto reward = Reward::promised(offer->reward->dictionary(0));
    m_numLabel->setString(CC_CMDITOA(reward.amount * offer->multiple));
    CCCommonUtils::createGoodsIcon(reward.id, m_iconNode, {100, 100}, nullptr, m_nameLabel, m_desLabel);
    showCosts(offer->costIds);
    return true;
}

void ActExcConfirmView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_iconNode, m_costNode, m_numLabel, m_nameLabel, m_desLabel));
    layout.handler("onClickConfBtn", this, &ActExcConfirmView::onClickConfBtn);
}

/// One of each.
void ActExcConfirmView::showCosts(const std::vector<std::string>& itemIds) {
    constexpr float size = 66, spacing = 78, room = 500;
    for (size_t index = 0; index < itemIds.size(); ++index) {
        auto* slot = Node::create();
        slot->setPositionX((float(index) - float(itemIds.size() - 1) / 2) * spacing);
        ActivityController::createGoodsIcon(slot, itemIds[index], size);
        m_costNode->addChild(slot);
    }
    m_costNode->setScale(std::min(1.f, room / (spacing * float(std::max<size_t>(itemIds.size(), 1)))));
}

void ActExcConfirmView::onClickConfBtn() {
    post("msg.start.exc.process", boxed(m_row));
    Waiting waiting;
    if (!events().startAct6Exchange(m_activityId, m_row)) post("msg.act6.exc.fail", boxed(m_row));
    closeSelf();
}
