/*
 * Builds what stands on a place, puts its parts into the scene's layers and takes them out again.
 * `setUp` makes the parts for a key, then `setTileBatch` or `setNamePos` positions them, since
 * only then are the tile's corner and the layers known. What is placed is also listed in
 * `m_placed`, which `onBuildDelete` empties; the preview of another type has a list of its own.
 * News about a key reaches the node through observers set once in the constructor.
 */
#include "game/legacy/buildings/BuildingNode.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/News.h"
#include "game/castle/CrazyParam.h"
#include "game/items/News.h"
#include "game/legacy/News.h"
#include "game/models/State.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

// The order matters: 52 to 54 lie within the wall and are caught first. Of the fields, 49 gets
// res_tile_1, 44 res_tile_2, 30 and 40 res_tile_4, and 20 the plain res_tile.
const char* tilePicture(int place) {
    if (isWithinWall(place)) return "build_tile.png";
    if (place >= 47 && place <= 51) return "res_tile_1.png";
    if (place >= 42 && place <= 46) return "res_tile_2.png";
    if ((place >= 37 && place <= 41) || (place >= 27 && place <= 31)) return "res_tile_4.png";
    return "res_tile.png";
}

/// A building without a layout of its own for that look takes the plain one, with its type's picture in it.
Node* loadLook(int type, int stage, Node* parent, LayoutOwner* owner) {
    // The name joins picture, city style and stage: "x", 2 and 3 give "x_2_3".
    auto name = fmt::format("{}_{}_{}", rowFor(type)->text("pic"), state().cityStyle, stage);
    if (layoutExists("ccbi/" + name + ".ccbi")) return CCBLoadFile(name, parent, owner);
    auto* layout = CCBLoadFile("PlainBuilding", parent, owner);
    if (auto* picture = layout ? layout->find<Sprite>("m_spr") : nullptr)
        picture->setFrame(CCLoadSprite::getSF(CrazyParam::housePictureOf(type)));
    return layout;
}

/// The pictures are the sprites in the layout's first node.
std::vector<CCSafeObject<Sprite>> takePictures(Node* layout) {
    std::vector<CCSafeObject<Sprite>> pictures;
    if (!layout || layout->getChildren().empty()) return pictures;
    for (auto& child : layout->getChildren().front()->getChildren())
        if (auto* picture = dynamic_cast<Sprite*>(child.get())) pictures.emplace_back(picture);
    // Detached in a second pass, because detaching changes the list of children that the first one
    // walks. The vector keeps the sprites alive without a parent.
    for (auto& picture : pictures) picture->detachFromParent();
    return pictures;
}

/// A preview is a building without level and arrow.
struct PreviewParts : LayoutOwner {
    void bindLayout(LayoutBinder& layout) override {
        layout.member("m_arrSpr", arrow);
        layout.member("m_lvBG", levelPlate);
    }

    CCSafeObject<Sprite> arrow, levelPlate;
};

}  // namespace

// Each threshold is the last level of its stage. With 5, 10, 15, level 5 gives 1, level 7 gives 2,
// and level 16, past them all, gives 5 rather than 4.
int BuildingNode::artStage(const std::vector<std::string>& thresholds, int level) {
    constexpr int last = 5;
    if (thresholds.empty()) return 1;
    auto reached = std::ranges::find_if(thresholds, [=](auto& threshold) { return integerOf(threshold) >= level; });
    return reached == thresholds.end() ? last : std::min(int(reached - thresholds.begin()) + 1, last);
}

BuildingNode::BuildingNode(const BuildingGround& ground) : m_ground(ground) {
    setAnchorPoint({0, 0});
    observeNews();
}

void BuildingNode::observeNews() {
    // The key is compared when the news arrives, not when the observer is set, so the handlers
    // still fit after `setUp` has given the node another key.
    auto observeOwn = [this](NewsName news, void (BuildingNode::*handler)()) {
        observe(news, [=, this](int key) {
            if (key == m_buildKey && !isTile()) (this->*handler)();
        });
    };
    observeOwn(News::productsTaken, &BuildingNode::onCollected);
    observeOwn(News::buildingWorkBegan, &BuildingNode::addBuildState);
    observeOwn(News::buildingBoosted, &BuildingNode::checkIncreasedStatus);
    observeOwn(News::workshopUnlit, &BuildingNode::stopShadow);
    observe(News::workshopLit, [this](int key) {
        if (key == m_buildKey) pulse({107, 205, 26});
    });
    // These three are not filtered by key here; `unLockTile` compares the place itself.
    observe(News::groundOpened, &BuildingNode::unLockTile);
    observe(News::workFinishedAtOnce, &BuildingNode::quickProduceTroop);
    observe(News::skillHarvested, &BuildingNode::showHarvestAni);
}

void BuildingNode::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_touchNode, m_lvNode, m_spr, m_arrSpr, m_lvBG)); }

// The old parts go first, while the key is still the old one. The new key must be set before the
// move mark is made, because `hasLargeFrame` reads it.
void BuildingNode::setUp(int key, CCLabelBatchNode* levelLabels) {
    onBuildDelete();
    if (m_layout) m_layout->removeFromParent();
    m_tileSprite = nullptr;
    m_buildKey = key;
    m_upEffectNode = Node::create();
    m_particleNode = Node::create();
    m_moveMark = make<MoveMark>(*this, m_ground, hasLargeFrame());
    if (isTile()) setUpTile();
    else if (isDrawn()) setUpBuilding(levelLabels);
}

void BuildingNode::setUpTile() {
    m_tileSprite = CCLoadSprite::createSprite(tilePicture(m_buildKey));
    m_tileSprite->setAnchorPoint({0, 0});
    setContentSize(m_tileSprite->getContentSize());
    m_tileSprite->setVisible(m_ground.isOpenGround(m_buildKey));
}

void BuildingNode::setUpBuilding(CCLabelBatchNode* levelLabels) {
    auto& record = building();
    m_layout = loadLook(type(), artStage(record.picOrder, record.level), this, this);
    if (!m_layout) return;
    // The margin before the touch area is repeated behind it: a corner at 10 and a width of 100 at
    // scale 1 give a width of 120.
    Vec2 corner = m_touchNode->getPosition();
    Size area = m_touchNode->getContentSize();
    setContentSize({std::trunc(2 * corner.x + area.width * m_touchNode->getScaleX()),
                    std::trunc(2 * corner.y + area.height * m_touchNode->getScaleY())});

    m_lvLabel = CCLabelBatch::create();
    m_lvLabel->initWithBatchNode(std::to_string(record.level), levelLabels);
    m_lvLabel->setScale(0.6f);
    m_lvLabel->setAnchorPoint({0.5f, 0.5f});
    m_lvLabel->setColor({255, 255, 0});
    m_lvLabel->setSkew(0, 22.5f);
    m_placed.emplace_back(m_lvLabel.get());

    // Locked while the main building is below the level at which this one opens. The level stays
    // hidden until `playOpenLock` shows it.
    if (canBeLocked() && m_ground.getMainCityLv() < record.open) {
        m_lockSprite = CCLoadSprite::createSprite("build_lock.png");
        showLevel(false);
    }
    playSequence("Default Timeline");
}

// Place, batch and order must be stored before `addToBatch`, which computes with them. The move
// frame lies one order above the tile.
void BuildingNode::setTileBatch(Vec2 place, Node* batch, int zOrder) {
    if (!m_tileSprite) return;
    m_tile = place;
    m_mainBatch = batch;
    m_zOrder = zOrder;
    addToBatch(m_tileSprite, 0);
    addToBatch(m_moveMark->frame(), 1);
}

// Needs a `setUp` before it. The fields come first because `onMap`, `addToBatch` and the effects
// started at the end use them.
void BuildingNode::setNamePos(Vec2 place, const Layers& layers, int zOrder) {
    if (isTile() || !m_layout) return;
    m_tile = place;
    m_parLayer = layers.particles;
    m_stateLayer = layers.bubbles;
    m_mainBatch = layers.batch;
    m_secondBatch = layers.secondBatch;
    m_zOrder = zOrder;
    m_particles.setParent(layers.particles);
    m_speParticles.setParent(layers.particles);

    Vec2 centre = onMap({middle(), std::trunc(getContentSize().height / 2)});
    auto put = [this](Node* node, Node* layer, Vec2 at) {
        node->setPosition(at);
        layer->addChild(node);
        m_placed.emplace_back(node);
    };
    m_lvLabel->setPosition(onMap(m_lvNode->getPosition()));
    if (m_lockSprite) put(m_lockSprite, layers.locks ? layers.locks : layers.bubbles, centre);
    put(m_upEffectNode, layers.particles, place);
    put(m_particleNode, layers.particles, centre);

    // The frame takes order 0 and the pictures follow as in the layout: with three of them they
    // get 1 to 3, and `onPlaced` receives 4.
    int z = 0;
    addToBatch(m_moveMark->frame(), z++);
    for (auto& picture : takePictures(m_layout)) placePicture(picture, z++);
    // Read only now, since placing has moved the arrow from its position in the layout to the one
    // in the scene.
    m_arrowY = m_arrSpr->getPositionY();
    onPlaced(z);
    // A building may enter the scene with goods waiting or work under way, so both looks are
    // restored here without waiting for news.
    if (isCanRecState()) showCollectable();
    if (building().state == BuildingState::Constructing) showUping();
}

// A batch draws all its sprites with one blend mode, so a picture with another blend than the
// second batch goes to the main one.
void BuildingNode::placePicture(Sprite* picture, int z) {
    if (!m_secondBatch || m_secondBatch->getBlend() != picture->getBlend()) return addToBatch(picture, z);
    picture->setPosition(onMap(picture->getPosition()));
    m_secondBatch->addChild(picture, m_zOrder * ordersPerPlace + z);
    m_placed.emplace_back(picture);
}

// Each place has its own block of orders, so the pictures of a place with a higher `m_zOrder`
// cover those of a lower one as long as `z` stays below `ordersPerPlace`.
void BuildingNode::addToBatch(Node* picture, int z) {
    picture->setPosition(inBatch(picture->getPosition()));
    m_mainBatch->addChild(picture, m_zOrder * ordersPerPlace + z);
    m_placed.emplace_back(picture);
}

// Also runs on a node that has placed nothing yet, as `setUp` begins with it. The list is emptied
// before its nodes are removed, so a second call finds nothing left to take out.
void BuildingNode::onBuildDelete() {
    hideUping();
    removeBuildState();
    hideTmpBuild();
    m_particles.clear();
    m_speParticles.clear();
    onDeleted();
    for (auto& node : std::exchange(m_placed, {})) node->removeFromParent();
    m_gainSprite = m_lockSprite = nullptr;
    m_isUping = m_lockCanOpen = false;
}

// Replaces an earlier preview, and does nothing before the node has a batch. The pictures start at
// order 10, above the tile and its frame at 0 and 1; arrow and level plate are recognised by
// pointer and left out.
void BuildingNode::showTmpBuild(int type) {
    hideTmpBuild();
    if (!m_mainBatch) return;
    PreviewParts parts;
    m_preview = takePictures(loadLook(type, 1, nullptr, &parts));
    int z = m_zOrder * ordersPerPlace + 10;
    for (auto& picture : m_preview) {
        if (picture == parts.arrow || picture == parts.levelPlate) continue;
        picture->setPosition(inBatch(picture->getPosition()));
        m_mainBatch->addChild(picture, z++);
    }
}

void BuildingNode::hideTmpBuild() {
    for (auto& picture : std::exchange(m_preview, {})) picture->removeFromParent();
}

void BuildingNode::playSequence(std::string_view name) {
    if (auto* animation = getAnimationManager()) animation->play(name);
}

// The label is made only with a building's layout, so without it there is no arrow or plate to
// switch either.
void BuildingNode::showLevel(bool shown) {
    if (!m_lvLabel) return;
    m_lvLabel->setVisible(shown);
    m_arrSpr->setVisible(shown);
    m_lvBG->setVisible(shown);
}

// Made transparent before it becomes visible, so that it does not flash up. It is fully there
// after 2.6 seconds, but `onTouchBegan` accepts it from the start because it tests visibility
// alone.
void BuildingNode::unLockTile(int place) {
    if (place != m_buildKey || !m_tileSprite) return;
    m_tileSprite->setOpacity(0);
    m_tileSprite->setVisible(true);
    m_tileSprite->runAction(actions::sequence({actions::delay(1.6f), actions::fadeIn(1)}));
}
