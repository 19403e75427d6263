#include "game/items/rewards/RewardTile.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/equipment/EquipmentController.h"
#include "game/items/rewards/RewardController.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/items/RewardInfo.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

void RewardTile::setData(int type, int id, int64_t count) {
    m_type = type;
    m_id = id;
    showRewardIcon(m_picNode, type, id, 92);
    m_numText->setString(CC_CMDITOA(count));
}

void RewardTile::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_picNode, m_numText)); }

void RewardTile::setData(const Dictionary* reward) {
    int type = reward->integer("type");
    if (type != Resource::Item) return setData(type, 0, reward->integer64("value"));
    auto* item = reward->dictionary("value");
    setData(type, item->integer("id"), item->integer64("num"));
}

void RewardTile::onTapped() { showRewardTip(m_type, m_id); }

void showRewardIcon(Node* holder, int type, int id, float size) {
    auto* icon = showIcon(holder, rewardKeeper().getPicByType(type, id), size);
    if (type == Resource::Item) CCCommonUtils::addItemBadge(icon, id);
    if (type == RewardType::Equipment) equipment().addParticleByEqId(icon, id);
}

std::string descriptionOfReward(int type, int id) {
    if (type == Resource::Item) return tools().getToolInfoById(id).getDescription();
    auto key = type == RewardType::Equipment ? itemFor(id)->text("description") : "";
    return key.empty() ? "" : textFor(key);
}

void showRewardTip(int type, int id) {
    if (auto text = descriptionOfReward(type, id); !text.empty())
        openPopup(TipsNewView::create(rewardKeeper().getNameByType(type, id), text, HorizontalAlignment::Center));
}
