/*
 * Fills the popup for one monster tile and watches whether the map still holds that monster there.
 * The base init runs before any subclass work: setLayout must succeed first, because the later
 * steps use the widgets that bindLayout names. Subclasses then choose between showIfGone, which
 * leaves the popup open with a message, and closeIfGone, which closes it.
 */
#include "game/world/popups/monsters/MonsterPopUp.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/common/texts/Names.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/world/Marches.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/marches/MarchTarget.h"
#include "game/world/tiles/OnlyAtHome.h"
#include "game/world/WorldController.h"

using namespace engine;

bool MonsterPopUp::init(const WorldCityInfo& tile, std::string_view layout) {
    if (!setLayout(layout)) return false;
    // monster() reads its id from m_tile, so this copy must come before the first call to
    // monster().
    m_tile = tile;
    m_text->setString(monster().anyDescription());
    auto* picture = CCLoadSprite::createSprite(monster().picture(), true, CCLoadSpriteType::MonsterCards);
    CCCommonUtils::setSpriteMaxSize(picture, 300, true);
    m_iconNode->addChild(picture);
    showRewards();
    offerAtHome(tile, {m_btn});

    // The touch nodes of the reward cells joined this list in bindLayout. The callback reads the
    // list at each tap, so nodes that a subclass adds later count too.
    m_keepOpen.emplace_back(m_btn.get());
    setModelLayerTouchCallback([this](Touch* touch) {
        if (std::ranges::none_of(m_keepOpen, [=](auto& node) { return isSeenAt(node, touch->getLocation()); })) closeSelf();
    });
    return true;
}

void MonsterPopUp::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_text, m_btn, m_iconNode, m_nameAndLvText, m_descriptionText));
    for (size_t i = 0; i < m_rewards.size(); ++i) {
        layout.member(fmt::format("m_itemPicNode{}", i + 1), m_rewards[i].picture);
        layout.member(fmt::format("m_itemText{}", i + 1), m_rewards[i].name);
        layout.member(fmt::format("m_itemTouchNode{}", i + 1), m_keepOpen.emplace_back());
    }
}

/// Shows the rewards. The last cell stands for all the rest.
void MonsterPopUp::showRewards() {
    constexpr float size = 108;
    auto ids = CCCommonUtils::splitString(monster().item()->text("reward"), ",");
    // With four cells at most three ids get one of their own: of five rewards the first three are
    // shown and the last cell covers the other two.
    for (size_t i = 0; i < std::min(ids.size(), m_rewards.size() - 1); ++i) {
        auto* icon = CCLoadSprite::createSprite(CCCommonUtils::getIcon(ids[i]), true, CCLoadSpriteType::Goods);
        CCCommonUtils::setSpriteMaxSize(icon, size);
        m_rewards[i].picture->addChild(icon);
        m_rewards[i].name->setString(CCCommonUtils::getNameById(ids[i]));
    }
    showIcon(m_rewards.back().picture, "MonsterAttack_4.png", size);
    m_rewards.back().name->setString(textFor(Text::andMoreRewards));
}

WorldCityInfo* MonsterPopUp::storedTile() const {
    auto* stored = world().findTile(m_tile.cityIndex);
    bool isSame = stored && stored->serverId == m_tile.serverId && stored->cityType == m_tile.cityType &&
                  stored->monster.id == m_tile.monster.id;
    return isSame ? stored : nullptr;
}

bool MonsterPopUp::showIfGone() {
    // Once the flag is set, the short circuit skips the question to MarchTarget.
    m_isGone = m_isGone || MarchTarget(m_tile).isGone();
    if (m_isGone) m_descriptionText->setString(textFor(Text::targetIsGone));
    return m_isGone;
}

bool MonsterPopUp::closeIfGone() {
    bool isGone = MarchTarget(m_tile).tellIfGone();
    if (isGone) closeSelf();
    return isGone;
}
