/*
 * Draws rewards as pictures, plain or framed, and describes them in a popup. A tile keeps a copy
 * of the reward it was filled with, because a later tap needs it for the description. Items and
 * equipment get extras that depend on the reward's type.
 */
#include "game/items/rewards/RewardTile.h"

#include "game/base/text/NumberTexts.h"
#include "game/common/Items.h"
#include "game/equipment/EquipmentController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

void RewardTile::setData(const Reward& reward) {
    m_reward = reward;
    showRewardIcon(m_picNode, reward, 92);
    m_numText->setString(CC_CMDITOA(reward.amount));
}

void RewardTile::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_picNode, m_numText)); }

void RewardTile::onTapped() { showRewardTip(m_reward); }

void showRewardIcon(Node* holder, const Reward& reward, float size) {
    auto* icon = showIcon(holder, reward.picture(), size);
    if (reward.type == Resource::Item) CCCommonUtils::addItemBadge(icon, reward.id);
    if (reward.type == RewardType::Equipment) equipment().addParticleByEqId(icon, reward.id);
}

void showFramedReward(Node* holder, const Reward& reward, float size) {
    // Emptying the holder first keeps pictures from piling up when the same cell is filled again.
    holder->removeAllChildren();
    if (reward.type == Resource::Item) return CCCommonUtils::createGoodsIcon(reward.id, holder, {size, size});
    if (reward.type != RewardType::Equipment) return void(showIcon(holder, reward.picture(), size));
    showIcon(holder, CCCommonUtils::getToolBgByColor(equipment().getKind(reward.id).color), size);
    auto* icon = CCLoadSprite::createSprite(reward.picture(), true, CCLoadSpriteType::Goods);
    // The picture is limited to nine tenths of the plate, so at size 76 it gets 68.4 and the plate
    // shows around it. It is added after the plate to lie on top.
    CCCommonUtils::setSpriteMaxSize(icon, size * 0.9f, true);
    holder->addChild(icon);
    equipment().addParticleByEqId(icon, reward.id);
}

void showRewardTip(const Reward& reward) {
    // A reward without a description opens no popup at all.
    if (auto text = reward.description(); !text.empty())
        openPopup(TipsNewView::create(reward.name(), text, HorizontalAlignment::Center));
}
