#include "game/items/rewards/RewardFlight.h"

#include "engine/scene/Actions.h"
#include "engine/widgets/Label.h"
#include "game/app/SceneController.h"
#include "game/base/WindowSize.h"
#include "game/common/texts/Names.h"
#include "game/models/State.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

constexpr int shadeTag = 250;
constexpr size_t perRow = 5;
constexpr int mostRows = 3;  // above the middle of the window, and below it
constexpr float spacing = 120, iconSize = 80, widestCaption = 110;

/// Taps pass through it, but none that is meant for the pictures closes a view below them.
struct Shade : CCModelLayerColor {
    ViewsStay stay;
};

Node* stage() { return scenes().getCurrentLayerByLevel(SceneController::PopupLevel); }

/// The dark layer on which rewards fly. Flights at the same time share it.
Node* shade() {
    if (auto* shown = stage()->getChildByTag(shadeTag)) return shown;
    auto* layer = make<Shade>();
    layer->setOpacity(125);
    layer->setTag(shadeTag);
    layer->setLocalZ(0);
    stage()->addChild(layer);
    return layer;
}

Node* createPicture(const FlyingReward& reward) {
    auto* node = Node::create();
    if (reward.itemId) CCCommonUtils::createGoodsIcon(reward.itemId, node, {iconSize, iconSize});
    else if (!reward.picture.empty()) showIcon(node, reward.picture, iconSize);

    auto* caption = Label::create(reward.caption, "pve_fnt_boss.fnt", 24);
    caption->setAnchorPoint({0.5f, 0});
    caption->setPosition(0, 5 - iconSize);
    caption->setScale(std::min(1.f, widestCaption / std::max(caption->getContentSize().width, 1.f)));
    node->addChild(caption);
    return node;
}

/// An item in its glow, marked "+ 1".
Node* createGain(int itemId) {
    auto* gain = Node::create();
    for (auto* glow : {"MallBag_1", "MallBag_2", "MallBag_3"})
        if (auto* particle = ParticleController::createParticle(glow, {0, 65})) gain->addChild(particle);
    auto* icon = CCLoadSprite::createSprite(CCCommonUtils::getIcon(itemId));
    icon->setAnchorPoint({0.5f, 0});
    CCCommonUtils::setSpriteMaxSize(icon, 130);
    gain->addChild(icon);
    auto* amount = Label::create("+ 1", 24);
    amount->setColor({0, 255, 0});
    amount->setAnchorPoint({0.5f, 0});
    gain->addChild(amount);
    return gain;
}

/// How far from the middle of its row a reward stands.
float offsetInRow(size_t index, size_t count) {
    size_t column = index % perRow, inRow = std::min(count - (index - column), perRow);
    return spacing * (float(column) - float(inRow - 1) / 2);
}

/// The tag of a picture: a row's number from the middle of the window, upwards or downwards.
int tagOf(int row, RewardFlight flight) { return flight == RewardFlight::ToResources ? row + 1 : -row - 1; }

/// The first row that no earlier rewards rest in or leave.
int firstFreeRow(RewardFlight flight) {
    auto* layer = shade();
    int row = 0;
    while (row < mostRows && layer->getChildByTag(tagOf(row, flight))) ++row;
    return row % mostRows;
}

void land(Node* picture) {
    Ref<Node> layer = picture->getParent();
    picture->removeFromParent();
    if (layer->getChildren().empty()) layer->removeFromParent();
}

TimedAction* wayTo(Vec2 end) { return actions::moveTo(float(state().goodMoveToTime2), end); }

/// A picture grows on its way to a place, rests there, and shrinks as it leaves.
Action* journeyOf(Node* picture, Vec2 place, TimedAction* wayOut) {
    using namespace actions;
    auto* arrival = parallel(
        {backOut(scaleTo(float(state().goodScaleToTime1), 1)), backOut(moveTo(float(state().goodMoveToTime1), place))});
    auto* departure = parallel({backIn(scaleTo(float(state().goodScaleToTime2), 0)), wayOut});
    return sequence({arrival, delay(float(state().goodDelayTime)), departure, call([picture] { land(picture); })});
}

Vec2 middleOfWindow() { return {windowSize().width / 2, windowSize().height / 2}; }
/// Where the bag is: below the window.
Vec2 bag() { return {windowSize().width / 2, -iconSize}; }

void launch(Node* picture, Vec2 start, Vec2 place, TimedAction* wayOut) {
    picture->setPosition(start);
    picture->setScale(0);
    shade()->addChild(picture);
    picture->runAction(journeyOf(picture, place, wayOut));
}

}  // namespace

void flyRewards(const std::vector<FlyingReward>& rewards, RewardFlight flight) {
    if (rewards.empty()) return;
    auto window = windowSize();
    bool rises = flight == RewardFlight::ToResources;
    Vec2 start{window.width / 2, window.height / 2 + (rises ? 40 : -40)};
    Vec2 end = rises ? Vec2{start.x, window.height} : bag();
    int firstRow = firstFreeRow(flight);
    for (size_t index = 0; index < rewards.size(); ++index) {
        int row = firstRow + int(index / perRow);
        Vec2 place = start + Vec2{offsetInRow(index, rewards.size()), spacing * float(rises ? row + 1 : -row)};
        auto* picture = createPicture(rewards[index]);
        picture->setTag(tagOf(row, flight));
        launch(picture, start, place, wayTo(end));
    }
}

void keepTapsUntilLanded() {
    if (auto* shown = static_cast<Shade*>(stage()->getChildByTag(shadeTag))) shown->setTouchPriority(-1);
}

void flyIntoBag(Node* picture, float rise) { launch(picture, middleOfWindow(), middleOfWindow() + Vec2{0, rise}, wayTo(bag())); }

void flyGain(int itemId) {
    constexpr float rise = 90;
    launch(createGain(itemId), middleOfWindow(), middleOfWindow() + Vec2{0, rise}, actions::backIn(wayTo(bag())));
}
