/*
 * Offers one alliance at a time from the queue in `shaking()`. `showNext` takes an alliance off
 * the queue and fills the card; `init` uses it for the first offer and `refesh` for those that
 * follow, with the card's parts flying in. Each offer also gets a random tip, which scrolls if it
 * is too wide for its window. The answer to an application may come after the next offer is on
 * show, so the click handler remembers which alliance it was about.
 */
#include "game/alliance/joining/QoAllianceShakeLayer.h"

#include "game/alliance/joining/Applying.h"
#include "game/base/CCMathUtils.h"
#include "game/base/LocalController.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/ui/effects/CCClipNode.h"
#include "game/ui/figures/QoSkeletonAnimation.h"
#include "game/ui/text/FittedText.h"
#include "game/world/ShakeController.h"

using namespace engine;

namespace {

constexpr std::array tips = {Text::joinForFasterBuilding, Text::joinForReinforcements, Text::joinForResearch,
                             Text::joinForRallies,        Text::joinForRareGoods,      Text::joinForResources,
                             Text::joinForTerritory,      Text::joinForFriends};
constexpr float tipWidth = 340;

/// Lets a node come from 250 away in a direction, a little beyond its place and back.
void flyIn(Node* node, Vec2 place, Vec2 direction) {
    node->stopAllActions();
    node->setPosition(place + direction * 250);
    node->runAction(actions::sequence({actions::moveTo(0.3f, place - direction * 60), actions::moveTo(0.1f, place)}));
}

}  // namespace

bool QoAllianceShakeLayer::init() {
    if (!setLayout("AllianceRecommendView")) return false;
    closeOnTapOutside(m_bg);
    // Read while the flag is still where the layout put it, as `refesh` moves it and needs the way
    // back.
    m_flagPlace = m_facts.flag->getPosition();

    if (auto* rays = QoSkeletonAnimation::create("Spine/Imperial/AllianceRecommendAni.json", "Common/Common_511.atlas")) {
        rays->setPosition(0, m_bg->getContentSize().height);
        m_bg->addChild(rays);
        rays->play("AllianceRecommendAni", Plays::Once);
    }
    // Four turns there and back take 0.8 seconds, followed by a rest of 5 seconds.
    auto* wobble = actions::repeat(actions::sequence({actions::rotateBy(0.1f, 60), actions::rotateBy(0.1f, -60)}), 4);
    m_shakebtn->runAction(actions::repeatForever(actions::sequence({wobble, actions::delay(5)})));

    auto* window = CCClipNode::create(m_parentClipNode->getContentSize());
    // The text has to leave its old parent before it can be added to the clipping window. `m_msg`
    // holds it meanwhile, when no parent does.
    m_msg->removeFromParent();
    window->addChild(m_msg);
    m_parentClipNode->addChild(window);
    // An empty queue makes `init` fail, and so `create` return null.
    return showNext();
}

void QoAllianceShakeLayer::bindLayout(LayoutBinder& layout) {
    m_facts.bind(layout);
    layout.members(BY_NAME(m_bg, m_msgNode, m_parentClipNode, m_msg, m_okBtn, m_shakebtn));
    layout.handler("onClickCloseBtn", this, &QoAllianceShakeLayer::onClickCloseBtn);
    layout.handler("onClickOKBtn", this, &QoAllianceShakeLayer::onClickOKBtn);
}

void QoAllianceShakeLayer::refesh() {
    if (!showNext()) return;
    flyIn(m_msgNode, {}, {1, 0});
    flyIn(m_facts.flag, m_flagPlace, {0, 1});
}

// Takes offers from the back, so the last alliance of a page comes first. An offer leaves the
// queue when it is shown, not when it is answered.
bool QoAllianceShakeLayer::showNext() {
    auto& queue = shaking().alliances;
    if (queue.empty()) return false;
    m_alliance = queue.back();
    queue.pop_back();

    m_facts.show(*m_alliance);
    // Without a known leader, the place of his name shows the line with the alliance's name.
    if (m_alliance->leaderName.empty()) showFitted(m_facts.leader, allianceNameLine(*m_alliance));
    // A `recruit` below 1 means that the player can only apply; otherwise the button offers to
    // join.
    m_okBtn->setTitle(textFor(m_alliance->recruit < 1 ? Text::applyToAlliance : Text::joinAlliance));
    showTip();
    return true;
}

// A text 300 wide leaves 40 to spare and rests at 20, in the middle. One 400 wide starts at 170
// and scrolls.
void QoAllianceShakeLayer::showTip() {
    m_msg->setString(textFor(tips[size_t(CCMathUtils::getRandomInt(0, int(tips.size()) - 1))]));
    float spare = tipWidth - m_msg->getContentSize().width;
    m_msg->setPositionX(spare < 0 ? tipWidth / 2 : spare / 2);
    // The tip before may have been scrolling. Without this, a short text would be moved too.
    unschedule(&QoAllianceShakeLayer::moveTip);
    if (spare < 0) schedule(&QoAllianceShakeLayer::moveTip, 0.1f);
}

// Moves 15 to the left every 0.1 seconds. A text 400 wide that started at 170 passes -400 on the
// 39th step and enters again from the right edge, at 340.
void QoAllianceShakeLayer::moveTip(float) {
    float x = m_msg->getPosition().x - 15;
    m_msg->setPositionX(x < -m_msg->getContentSize().width ? tipWidth : x);
}

void QoAllianceShakeLayer::onClickOKBtn() {
    // The reference keeps the layer alive until the answer comes, even if the player closes it.
    // The alliance is captured on its own because `refesh` may replace `m_alliance` by then.
    applyTo(m_alliance, [kept = Ref(this), asked = m_alliance](bool hasJoined) {
        bool hasNextOffer = kept->m_alliance != asked;  // another shake has brought it
        // Having joined, the player needs no more offers. After a mere application the layer
        // closes only if it still shows the same alliance, so that a newer offer is not taken
        // away.
        if (hasJoined || !hasNextOffer) kept->closeSelf();
        if (!hasJoined) tellOfApplication(asked->name);
    });
}
