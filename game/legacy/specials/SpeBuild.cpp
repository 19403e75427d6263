/*
 * Builds a special building from its id and hands what is particular about it to a role. The
 * constructor looks the id up in a table for a layout and a role, and takes an unknown id for a
 * big tile to be cleared. `setNamePos` then places the building, its pictures and its floating
 * nodes, and tells the role. Taps go to the role as well, which must therefore live as long as the
 * building.
 */
#include "game/legacy/specials/SpeBuild.h"

#include "game/legacy/dragon_battle/DragonBattleJoinView.h"
#include "game/legacy/specials/PortShip.h"
#include "game/legacy/specials/RewardPosts.h"
#include "game/legacy/specials/SmallRoles.h"
#include "game/legacy/specials/TavernBoard.h"
#include "game/legacy/specials/Wasteland.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/unopened/settings/invitations/InviteForGiftView.h"

using namespace engine;

namespace {

struct SpecialKind {
    int id;
    const char* layout;
    SpeBuildRole* (*makeRole)(SpeBuild&);
};

// Gives every role's construction the same signature, so that the table can hold it as a plain
// function pointer.
template <class Role>
SpeBuildRole* role(SpeBuild& building) {
    return make<Role>(building);
}

constexpr SpecialKind kinds[] = {
    {SpeBuild::Flag, "military_flag", role<MilitaryFlag>},
    {SpeBuild::ActivityBoard, "pichd_2", role<NoticeBoard>},
    {SpeBuild::GoldMine, "piclongdong_2", role<FriendsMine>},
    {SpeBuild::Mail, "Mail", role<SpeBuildRole>},
    {SpeBuild::Tavern, "picjiuguan_2", role<TavernBoard>},
    {SpeBuild::ChristmasTree, "ChristmasTree", role<SpeBuildRole>},
    {SpeBuild::ComingSoon, "CityBuild_Open", role<ClosedSite>},
    {SpeBuild::Merchant, "picMerchante", role<MerchantStall>},
    {SpeBuild::Ship, "pichuochuan", role<PortShip>},
    {SpeBuild::Lottery, "piclotteryBuild_2", role<SpeBuildRole>},
    {SpeBuild::Cargo, "picCargo", role<CargoPost>},
    {SpeBuild::Brotherhood, "picxiongdihui", role<Hall<InviteForGiftView>>},
    {SpeBuild::SignInTent, "picZhangpeng", role<SignInPost>},
    {SpeBuild::DragonHall, "picxiongdihui", role<Hall<DragonBattleJoinView>>},
};

}  // namespace

SpeBuild::SpeBuild(int id) : m_id(id) {
    // The table is searched by id, so its order doesn't matter. An id that is not in it, such as a
    // tile's, leads to `Wasteland`, and only such a building can be open.
    auto kind = std::ranges::find(kinds, id, &SpecialKind::id);
    bool isGround = kind == std::end(kinds);
    m_open = isGround && Wasteland::isOpen(id);
    loadPictures(isGround ? Wasteland::layoutOf(id) : kind->layout);
    sizeAround(m_touchNode);
    // The role comes last, because its constructor may already need the loaded parts and the size,
    // as `PortShip` does for its hull and effects.
    m_role = isGround ? role<Wasteland>(*this) : kind->makeRole(*this);
    addChild(m_role);
}

SpeBuild::~SpeBuild() = default;

void SpeBuild::setNamePos(int x, int y, Node* layer, Node* batch, int z, SpriteBatch* blendBatch) {
    standAt(x, y, layer);
    Size size = getContentSize();
    // Halves are cut to whole numbers: a size of 201 x 101 has its middle at (100, 50) from the
    // origin.
    Vec2 middle = origin() + Vec2{std::trunc(size.width / 2), std::trunc(size.height / 2)};
    // The wide gaps between the heights keep the names above the state nodes, and the bubbles
    // above the names, across all buildings in the layer.
    for (auto [node, height] : {std::pair{stateNode(), 0}, {nameNode(), 10'000'000}, {bubbleNode(), 100'000'000}}) {
        node->setPosition(middle);
        layer->addChild(node, height);
    }
    movePictures(batch, z * ordersPerPlace, blendBatch);
    m_role->onPlaced();
}

void SpeBuild::onBuildDelete() {
    // These nodes are children of the layer and not of the building, so they would stay behind if
    // they weren't removed here.
    for (auto* node : {stateNode(), nameNode(), bubbleNode()}) node->removeFromParent();
    MapDecor::onBuildDelete();
}

void SpeBuild::onPlayUnlock() {
    m_role->onUnlocked();
    playUnlock();
}

void SpeBuild::updateShipState(const std::string& state) {
    // The cast gives null for any other role, and the call then does nothing.
    if (auto* ship = dynamic_cast<PortShip*>(m_role.get())) ship->updateShipState(state);
}

// The role must be asked first, because `takesTouch` may also note which part was hit, as the
// ship's does for the click that follows.
bool SpeBuild::onTouchBegan(const Touch* touch) { return m_role->takesTouch(touch) || isTouchInside(m_touchNode, touch); }

void SpeBuild::onTouchEnded(const Touch*) {
    bool accepted = acceptTap([this] {
        setWhite();
        m_role->onClickThis();
    });
    // A refused tap changes nothing: neither the colour nor the role's `onPressed` is touched.
    if (!accepted) return;
    setGary();
    m_role->onPressed();
}

void SpeBuild::play(std::string_view timeline) {
    if (auto* animation = getAnimationManager()) animation->play(timeline);
}

void SpeBuild::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode));
    layout.optionalMembers(BY_NAME(m_signNode, m_guideNode));
}

// Both branches draw on the same rising `z`, which keeps the order of the pictures. With the
// origin at (500, 300), a piece in a shared batch is moved by that much, one in a batch of its own
// by nothing, and one in a blend batch at (100, 50) by (400, 250).
void SpeBuild::movePictures(Node* batch, int z, SpriteBatch* blendBatch) {
    // The tavern and the ship have batches of their own, which move instead: so their timelines can move the pictures.
    bool ownsBatch = m_id == Tavern || m_id == Ship;
    if (ownsBatch) batch->setPosition(origin());
    for (auto& sprite : looseSprites()) {
        if (blendBatch && blendBatch->getBlend() == sprite->getBlend()) {
            movePiece(sprite, blendBatch, origin() - blendBatch->getPosition(), z++, false);
        } else {
            bool isWave = m_id == Ship && (sprite->getTag() == 4 || sprite->getTag() == 5);
            movePiece(sprite, batch, ownsBatch ? Vec2{} : origin(), z++, !isWave);
        }
    }
}
