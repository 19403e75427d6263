/*
 * Chooses and builds the figure that stands for a march. The march's type decides first, then its
 * target, and what is left becomes an army. A walker plays one series and takes its mud along as
 * it moves; a knight rides until its first fight switches it to the attack. Both use `onExit` to
 * end what they have started, since a figure can leave the map in the middle of it.
 */
#include "game/world/marches/MarchFigure.h"

#include "game/base/LocalController.h"
#include "game/common/texts/Names.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/effects/ParticleController.h"
#include "game/world/drawing/MapPieces.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/marches/MarchAnimations.h"
#include "game/world/marches/MarchArmy.h"
#include "game/world/marches/QoHeiqishiNode.h"
#include "game/world/model/MarchRoutes.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// A scout, a gatherer, a cart or a boat.
class Walker : public MarchFigure {
public:
    // Slowed scouts and village gatherers throw up mud, and a boat can't be tapped. The mud's key
    // is the march's tag times 1000, so tag 7 uses 7000.
    Walker(const MarchInfo& march, MarchAniType animation)
        : m_isTappable(march.marchType != MethodFishing),
          m_isInMud(march.slowDown && (march.marchType == MethodScout || march.marchType == MethodVillageCollect)),
          m_mud(march.marchTag * 1000) {
        auto* body = Sprite::create();
        // Puts the march's place near the feet, a tenth of the way up the picture.
        body->setAnchorPoint({0.5f, 0.1f});
        // Angles up to 67.5 degrees either side of 0 are mirrored: 45 is, 90 is not.
        body->setFlipX(std::abs(march.angle) <= 67.5f);  // the pictures face left
        // Without loaded frames the walker is still made, but nothing is played on it.
        if (auto* walking = createMarchAni(animation)) body->runAction(walking);
        addChild(body);
    }

    void moveTo(Vec2 place) override {
        setPosition(place);
        if (m_isInMud) m_mud.moveTo(place);
    }
    /// A walker does not fight, but does its errand for two seconds.
    float fight(const MarchInfo&) override { return 2; }
    bool isTappedAt(Vec2 place) const override { return m_isTappable && isSeenAt(this, place); }

private:
    // The mud is handed to the map's batch rather than added under this node, so it has to be
    // taken away separately.
    void onExit() override { m_mud.remove(); }

    bool m_isTappable, m_isInMud;
    WalkMud m_mud;
};

class BlackKnight : public MarchFigure {
public:
    BlackKnight(const MarchInfo& march, std::string skeleton)
        : m_skeleton(std::move(skeleton)), m_knight(QoHeiqishiNode::create(march)) {
        int heading = MarchRoutes::getArmyDirectionByInfo(march);
        bool hasTurned = march.displayState == MarchDisplay::Fighting && march.stateType != MarchState::Outbound;
        // The record already leads home while the fight is shown, so the knight is turned by half
        // a circle to face the enemy: 6 becomes (6 + 4) % 8 = 2.
        if (hasTurned) heading = (heading + 4) % 8;
        float scale = m_skeleton == "heiqishi_3" ? 1.1f : 0.8f;
        m_knight->setScale(heading >= 3 && heading <= 5 ? -scale : scale, scale);
        show(QoHeiqishiNode::Ride, QoHeiqishiNode::getExchangeDir(heading));

        addChild(MapPieces::picture("shadow.png", {0, -30}));
        addChild(m_knight.get());
        auto* name = Label::create(CCCommonUtils::getNameById(march.ouid), "Arial_Bold_Border.fnt", 17);
        name->setColor({225, 174, 101});
        name->setAnchorPoint({0, 0.5f});
        name->setPosition(-20, -60);
        // The plate is made once the label has its text and place, and is added first so that it
        // lies beneath.
        addChild(MapPieces::plateBehind(name, 15));
        addChild(name);
        addChild(MapPieces::picture("world_lv_bg.png", {-45, -55}));
        addChild(MapPieces::text(std::to_string(march.monsterLevel), {-45, -55}, 17));
    }

    float fight(const MarchInfo&) override {
        constexpr int blows = 5;  // of a second each
        // A fight may be shown again when losses arrive, and the attack must not start over then.
        if (m_knight->getState() != QoHeiqishiNode::Attack) {
            m_knight->onStartCityAttack();
            show(QoHeiqishiNode::Attack, m_knight->getDirection());
        }
        return blows;
    }
    bool isTappedAt(Vec2 place) const override { return isSeenAt(m_knight.get(), place); }

private:
    void onExit() override { m_knight->onStopCityAttack(); }

    /// Until the next state: nobody waits for an end.
    void show(QoHeiqishiNode::State state, int direction) {
        constexpr bool loops = true;
        Callback* onEnd = nullptr;
        int repeatCount = 0;
        m_knight->setSpineState(m_skeleton, state, direction, loops, onEnd, repeatCount);
    }

    std::string m_skeleton;
    Ref<QoHeiqishiNode> m_knight;
};

MarchFigure* createHeiqishiSoldier(const MarchInfo& march) {
    std::string skeleton = rowFor(march.ouid)->text("monster");
    if (skeleton.empty()) skeleton = "heiqishi_1";
    return QoHeiqishiNode::isSkeExit(skeleton) ? make<BlackKnight>(march, skeleton) : nullptr;
}

}  // namespace

MarchFigure* MarchFigure::createMarchSprite(const MarchInfo& march) {
    // Types above `MethodFishing` have no figure, so a new type that is to be seen must not come
    // after it unless this changes.
    if (march.marchType == MethodUnseen || march.marchType > MethodFishing) return nullptr;
    switch (march.marchType) {
        case MethodType8: return createHeiqishiSoldier(march);
        case MethodScout: return make<Walker>(march, MarchAniType::ZcBody);
        case MethodResourceHelp:
        case MethodWarehouse: return make<Walker>(march, MarchAniType::JyBody);
        case MethodVillageCollect: return make<Walker>(march, MarchAniType::JyBodyShort);
        case MethodFishing: return make<Walker>(march, MarchAniType::FishingMarch);
        default: break;
    }
    // Comes after the types, so a scout sent to a mine still looks like a scout.
    if (march.targetType == WorldCityType::AllianceSuperMine) return make<Walker>(march, MarchAniType::CjBody);
    return MarchArmy::create(march);
}

void WalkMud::moveTo(Vec2 place) {
    auto* view = WorldMapView::instance();
    if (!view || !WorldMapView::isInWinsize(view->getMap()->toWorld(place), 0)) return remove();
    if (m_particles.empty()) {
        for (auto* name : {"ArmyMud_1", "ArmyMud_2"}) {
            auto* particle = ParticleController::createParticle(name);
            if (!particle) continue;
            particle->settings.positionType = ParticleSettings::PositionType::Relative;
            view->tileItems().addWalkParticleToBatch(particle, m_key);
            m_particles.emplace_back(particle);
        }
    }
    for (auto& particle : m_particles) particle->setPosition(place);
}

void WalkMud::remove() {
    auto* view = WorldMapView::instance();
    // The list is emptied first, so a second call finds nothing and leaves the map alone. The
    // particles are released even when the map view is gone.
    if (!std::exchange(m_particles, {}).empty() && view) view->tileItems().removeWalkParticle(m_key);
}
