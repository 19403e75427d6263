#include "game/items/rewards/RewardFlight.h"

#include "engine/draw/text/Label.h"
#include "engine/scene/Actions.h"
#include "game/app/SceneController.h"
#include "game/base/WindowSize.h"
#include "game/models/State.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/ItemIcons.h"
#include "game/ui/popups/ModelLayer.h"

using namespace engine;

namespace {

constexpr int shadeTag = 250;
constexpr size_t perRow = 5;
constexpr float spacing = 120, iconSize = 80;

/// The dark layer on which rewards fly. Flights at the same time share it.
Node* shade() {
    auto* stage = scenes().getCurrentLayerByLevel(SceneController::PopupLevel);
    if (auto* shown = stage->getChildByTag(shadeTag)) return shown;
    auto* layer = CCModelLayerColor::create();
    layer->setOpacity(125);
    layer->setTag(shadeTag);
    layer->setTouchPriority(-1);
    layer->setLocalZ(0);
    stage->addChild(layer);
    return layer;
}

Node* createPicture(const FlyingReward& reward) {
    auto* node = Node::create();
    if (reward.itemId) CCCommonUtils::createGoodsIcon(reward.itemId, node, {iconSize, iconSize});
    else if (!reward.picture.empty()) showIcon(node, reward.picture, iconSize);

    auto* caption = Label::create(reward.caption, "pve_fnt_boss.fnt", 24);
    caption->setAnchorPoint({0.5f, 0});
    caption->setPosition(0, 5 - iconSize);
    node->addChild(caption);
    return node;
}

/// How far from the middle of its row a reward stands.
float offsetInRow(size_t index, size_t count) {
    size_t column = index % perRow, inRow = std::min(count - (index - column), perRow);
    return spacing * (float(column) - float(inRow - 1) / 2);
}

void land(Node* picture) {
    Ref<Node> layer = picture->getParent();
    picture->removeFromParent();
    if (layer->getChildren().empty()) layer->removeFromParent();
}

Action* journeyOf(Node* picture, Vec2 place, Vec2 end) {
    using namespace actions;
    auto* arrival = parallel(
        {backOut(scaleTo(float(state().goodScaleToTime1), 1)), backOut(moveTo(float(state().goodMoveToTime1), place))});
    auto* departure = parallel(
        {backIn(scaleTo(float(state().goodScaleToTime2), 0)), moveTo(float(state().goodMoveToTime2), end)});
    return sequence({arrival, delay(float(state().goodDelayTime)), departure, call([picture] { land(picture); })});
}

void launch(Node* picture, Vec2 start, Vec2 place, Vec2 end) {
    picture->setPosition(start);
    picture->setScale(0);
    shade()->addChild(picture);
    picture->runAction(journeyOf(picture, place, end));
}

}  // namespace

void flyRewards(const std::vector<FlyingReward>& rewards, RewardFlight flight) {
    auto window = windowSize();
    bool rises = flight == RewardFlight::ToResources;
    Vec2 start{window.width / 2, window.height / 2 + (rises ? 40 : -40)};
    Vec2 end{start.x, rises ? window.height : -iconSize};
    for (size_t index = 0; index < rewards.size(); ++index) {
        auto row = float(index / perRow);
        Vec2 place = start + Vec2{offsetInRow(index, rewards.size()), spacing * (rises ? row + 1 : -row)};
        launch(createPicture(rewards[index]), start, place, end);
    }
}

void flyIntoBag(Node* picture, float rise) {
    auto window = windowSize();
    Vec2 middle{window.width / 2, window.height / 2};
    launch(picture, middle, middle + Vec2{0, rise}, {middle.x, -iconSize});
}
