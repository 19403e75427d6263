/*
 * Fills the panel that belongs to a castle room: its level, running work, name, notice and goods.
 * init ties the parts of the layout to members, and the show and hide methods then fill and switch
 * them. They are made for repeated calls: the panel remembers the last badge and the last whole
 * second so as not to set them twice, while the shaking and the place of the name are renewed only
 * by calling again.
 */
#include "game/castle/rooms/RoomPanel.h"

#include "engine/scene/Actions.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/WindowSize.h"
#include "game/castle/rooms/RoomNotice.h"
#include "game/common/Percent.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/effects/AttentionShake.h"
#include "game/ui/layout/Layouts.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;

namespace {

/// Shakes a node again every few seconds, for as long as it is called.
void runShakeAction(Node* node) {
    constexpr int shaking = 1;
    // The tag allows one shake at a time: a call during a shake adds nothing, and a call after its
    // end starts the next.
    if (!node->getActionByTag(shaking)) node->runAction(attentionShake())->setTag(shaking);
}

void growIn(Node* node) {
    node->stopAllActions();
    node->setScale(0.1f);
    node->runAction(scaleTo(0.2f, 1));
    node->setVisible(true);
}

}  // namespace

RoomPanel* RoomPanel::create(bool ofThroneRoom) { return makeInitialised<RoomPanel>(ofThroneRoom); }

bool RoomPanel::init(bool ofThroneRoom) {
    auto* layout = CCCommonUtils::createNode(ofThroneRoom ? "roomState_1.csb" : "roomState.csb");
    // A layout that cannot be loaded becomes an empty node, and a part that is not found below
    // becomes a new one outside the layout, so the other methods can do without checks for null.
    if (!layout) layout = Node::create();
    addChild(layout);
    auto find = [layout](auto& member, const char* name) {
        member = layout->find<std::remove_reference_t<decltype(*member)>>(name);
        if (!member) member = std::remove_reference_t<decltype(*member)>::create();
    };
    find(m_levelBox, "level");
    find(m_levelBadge, "dikuang_roomLv");
    find(m_level, "Text_roomLv");
    find(m_freePlace, "icon_roomDaijianzao");
    find(m_workBox, "jindutiao_room_di");
    find(m_workBar, "jindutiao_room");
    find(m_work, "Text_Zhuangtai");
    find(m_countdown, "Text_Daojishi");
    find(m_nameBack, "Image_1");
    find(m_name, "Text_roomName");
    find(m_noticeBox, "dikuang_roomIdle");
    find(m_noticeBubble, "dikuang_idleBubble");
    find(m_notice, "Text_roomIdle");
    find(m_goodsBox, "dikuang_roomCaiji");
    find(m_goodsPlace, "item_icon");
    // Taken before the name is moved for the first time. keepNameInSight measures from here; from
    // the current place the shifts would add up.
    m_namePlace = m_name->getPosition();
    return true;
}

void RoomPanel::showLevel(int level, bool canUpgrade) {
    m_levelBox->setVisible(level > 0);
    if (level <= 0) return;
    m_level->setString(std::to_string(level));
    // The badge changes its picture only when the answer differs from the last one. Level 0
    // returns earlier, so the remembered answer still fits the badge.
    if (std::exchange(m_showsUpgrade, canUpgrade) != canUpgrade)
        m_levelBadge->setFrame(CCLoadSprite::loadResource(canUpgrade ? "dikuang_room_lvUp.png" : "dikuang_room_Lv.png"));
}

void RoomPanel::showFreePlace(bool free) { m_freePlace->setVisible(free); }

void RoomPanel::showWork(std::string_view what, float remaining, float total) {
    m_workBox->setVisible(true);
    m_work->setString(what);
    m_workBar->setPercent(percentDone(remaining, total));
    // Only whole seconds count: from 59.9 to 59.2 the text stays, at 58.9 it is set again.
    if (std::exchange(m_shownSeconds, int(remaining)) != int(remaining)) m_countdown->setString(CC_SECTOA(int(remaining)));
}

void RoomPanel::hideWork() { m_workBox->setVisible(false); }

void RoomPanel::showName(std::string_view name) {
    // Only a hidden name grows in; one on show just gets its text and place anew.
    if (!m_name->isVisible()) {
        growIn(m_name);
        growIn(m_nameBack);
    }
    m_name->setString(name);
    keepNameInSight();
}

/// Moves the name in from the window's edges and from under the HUD, but no farther than its room reaches.
void RoomPanel::keepNameInSight() {
    constexpr float aboveButtons = 310, belowOffers = 190, belowQueue = 300, besideQueue = 120, farthest = 330;
    auto* room = m_name->getParent();
    // A name that init had to create itself has no parent, and there is nothing to place it by.
    if (!room) return;
    Size window = windowSize();
    Vec2 place = room->toWorld(m_namePlace);
    auto [width, height] = m_nameBack->getContentSize();
    // Half the size as seen in the window, taken between two converted points so that the scale of
    // the room is counted in.
    Vec2 half = room->toWorld(m_namePlace + Vec2{width / 2, height / 2}) - place;
    place.y = std::min(std::max(place.y, aboveButtons), window.height - belowOffers - half.y);
    // Near the top of the window the name keeps another 120 from the left edge, beside the queue.
    float left = half.x + (place.y > window.height - belowQueue ? besideQueue : 0);
    place.x = std::min(std::max(place.x, left), window.width - half.x);
    Vec2 way = room->toNode(place) - m_namePlace;
    // The limit is in the room's own units: a shift of 500 ends at 330, so the name of a distant
    // room does not stick to the window's edge.
    Vec2 shown = m_namePlace + Vec2{std::clamp(way.x, -farthest, farthest), std::clamp(way.y, -farthest, farthest)};
    constexpr float topOfTime = 118, belowNotice = -72;
    // Decided last, so it overrides the height found above: with work on show, a name 40 high at
    // 130 reaches down to 110, below 118, and goes to -72.
    bool coversTime = m_workBox->isVisible() && shown.y - height / 2 < topOfTime;
    if (coversTime) shown.y = belowNotice;
    m_name->setPosition(shown);
    m_nameBack->setPosition(shown);
}

void RoomPanel::hideName() {
    m_name->setVisible(false);
    m_nameBack->setVisible(false);
}

void RoomPanel::showNotice(const RoomNotice& notice) {
    m_noticeBox->setVisible(!notice.text.empty());
    if (notice.text.empty()) return;
    m_notice->setString(notice.text);
    m_notice->setScale(notice.scale);
    if (notice.shakes) runShakeAction(m_noticeBox);
}

bool RoomPanel::isNoticeAt(Vec2 onScreen) const { return isSeenAt(m_noticeBubble, onScreen); }

void RoomPanel::setGoods(Sprite* goods) {
    if (m_goods) m_goods->removeFromParent();
    m_goods = goods;
    if (!goods) return;
    Size place = m_goodsPlace->getContentSize(), size = goods->getContentSize();
    // The smaller ratio keeps the proportions and fits both ways: 120 by 80 in a place of 60 by 60
    // is scaled by 0.5. A sprite without a size keeps its scale, which avoids a division by zero.
    if (size.width > 0 && size.height > 0) goods->setScale(std::min(place.width / size.width, place.height / size.height));
    goods->setPosition(m_goodsPlace->getPosition());
    m_goodsBox->addChild(goods);
}

void RoomPanel::showGoods(bool visible) {
    m_goodsBox->setVisible(visible);
    if (visible) runShakeAction(m_goodsBox);
}
