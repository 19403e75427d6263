/*
 * Gives city buildings their moving parts: particles, traders, walking people and the skin of the
 * main building. The building's type picks the effects, and onShowParticleByType handles the
 * workshop and the armoury before it falls back on BuildingNode. Effects live in separate groups
 * so that each can be cleared alone: m_particles for the general ones, m_speParticles for the
 * workshop's sparks, and m_forgeParticles for the fire that a timer renews. The skin's sprite has
 * to be placed before its particles, which take their positions from it.
 */
#include "game/base/News.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/buildings/News.h"
#include "game/common/Bonuses.h"
#include "game/items/ToolController.h"
#include "game/legacy/buildings/BuildingScene.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/login/DynamicResourceController.h"
#include "game/models/State.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/effects/ParticleController.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

/// An effect for a skin: one of the game's own, or one that has come with the skin's pack.
ParticleSystem* createSkinParticles(const std::string& name, bool isInPack) {
    // Either way the result can be null, so callers test it before placing the effect.
    if (!isInPack) return ParticleController::createParticle(name);
    return ParticleController::createParticleForLua(DynamicResourceController::getDownloadPath() + "skinparticle/" + name);
}

}  // namespace

void FunBuild::drowEffectSpr(int z) {
    switch (type()) {
        case BuildingKind::Temple:
        // These two types have particles but no sprite here, so z goes unused for them.
        case BuildingType::MaterialWorkshop: return onShowParticle();
        case BuildingType::TradingPost: {
            auto* traders = CCLoadSprite::createSprite("tanhua_1.png");
            CCCommonUtils::makeTwoAnimatSpr(traders, "tanhua_%d.png", 7, 1, 0.2f);
            traders->setPosition(30, -10);
            return addToBatch(traders, z);
        }
        case BuildingType::WishingPool: {
            // The counter pairs each height with a numbered effect: Wish_Pool_0 sits at 150,
            // Wish_Pool_1 at 140, and so on to Wish_Pool_4 at 70.
            int number = 0;
            for (float height : {150.f, 140.f, 110.f, 70.f, 70.f})
                m_particles.add(fmt::format("Wish_Pool_{}", number++), onMap({135, height}));
        }
    }
}

void FunBuild::drowPersonSpr(int z) {
    // Captures z by reference and raises it with each person, so people added later get a higher
    // drawing order. The four guards of the wall take z to z + 3.
    auto addPerson = [&, this](Vec2 place, const std::vector<Vec2>& path, float legSeconds) {
        // Each place owns a band of ordersPerPlace drawing orders. z must stay below that width,
        // or the person would be drawn among the sprites of the next place.
        auto* person = Person::create(int(inBatch(place).x), int(inBatch(place).y), m_mainBatch, m_zOrder * ordersPerPlace + z++,
                                      path, legSeconds);
        m_persons.emplace_back(person);
        return person;
    };
    if (type() == BuildingType::WarHall) addPerson({-30, 20}, {{100, -50}, {100, 50}, {-100, -50}, {-100, 50}}, 3);
    if (type() != BuildingType::Wall) return;
    constexpr int seldomGossip = 2;  // the higher the kind, the longer the pauses; the bubbles take it for plain gossip
    for (int number = 0; number < 4; ++number) {
        // The guards start in a slanting row at (120, 0), (140, -10), (160, -20) and (180, -30),
        // and all walk the same path.
        auto* guard = addPerson({float(120 + number * 20), float(-number * 10)}, {{200, -100}, {-200, 100}}, 10);
        if (number == 1) guard->onSetType(seldomGossip);
    }
}

// Adds to m_particles without clearing it, so a caller that may come twice has to check or clear
// first, as showFire does.
void FunBuild::onShowParticle() {
    switch (type()) {
        case BuildingType::Main:
            for (Vec2 place : std::vector<Vec2>{{270, 210}, {20, 180}, {180, 200}, {120, 80}, {360, 200}, {220, 300}})
                m_particles.addSeries("CityFire", 4, onMap(place));
            // Posted after the flames have been added, so that listeners find the new fire in
            // place.
            return post(News::cityFireChanged);
        case BuildingType::Research: return m_particles.addSeries("Research", 2, onMap({145, 210}));
        case BuildingKind::Temple:
            m_particles.addSeries("Temple", 8, onMap({100, 130}));
            for (float x : {50.f, 150.f}) m_particles.add("TempleStar", onMap({x, 130}));
            return;
        case BuildingType::Armoury:
            for (Vec2 place : {Vec2{215, 135}, Vec2{60, 170}, Vec2{115, 190}}) m_particles.addSeries("Smoke", 2, onMap(place));
            // The direct call lights the fire at once, and the schedule then renews it at an
            // interval of 6 until stopForgeFire ends it.
            showForgeFire(0);
            return schedule(&FunBuild::showForgeFire, 6);
        case BuildingType::MaterialWorkshop: return m_particles.addSeries("ArmySpray", 3, onMap({190, 35}));
    }
}

void FunBuild::onShowParticleByType(Effect effect) {
    bool isArmoury = type() == BuildingType::Armoury, isWorkshop = type() == BuildingType::MaterialWorkshop;
    // Whatever effect comes next, the workshop drops its old sparks first, so the sign for
    // finished materials does not outlast its state.
    if (isWorkshop) m_speParticles.clear();
    if (effect == Effect::Ready && isWorkshop) return showMaterialsReady();
    if (effect == Effect::Ready && isArmoury) {
        // The fire has its own timer, so clearing m_particles alone would leave it burning. Both
        // must go before the ready effect is added, since that effect lives in m_particles too.
        stopForgeFire();
        m_particles.clear();
        return m_particles.addSeries("Smithy", 3, onMap({middle(), 100}));
    }
    // Once its goods are taken, the workshop goes back to its usual particles, while the armoury
    // adds nothing. Neither reaches the marching troops below.
    if (effect == Effect::TroopsLeave && isWorkshop) return onShowParticle();
    if (effect == Effect::TroopsLeave && isArmoury) return;
    BuildingNode::onShowParticleByType(effect);
    // Only a departure of troops goes on to the scene, and the forts are left out because their
    // products are traps.
    if (effect != Effect::TroopsLeave || type() == BuildingType::Forts) return;
    if (auto* scene = BuildingScene::shown()) scene->onPlayMoveTroops(m_buildKey);
}

/// Shows the workshop's sparks, in green.
void FunBuild::showMaterialsReady() { m_speParticles.addSeries("ManualWorkshopReady", 3, onMap({93, 48})); }

void FunBuild::lightForge() {
    if (!m_parLayer) return;
    // The node is made once and then reused. Later calls only change its children, so m_placed
    // receives it a single time.
    if (!m_forgeNode) {
        m_forgeNode = Node::create();
        m_forgeNode->setPosition(m_particleNode->getPosition());
        m_parLayer->addChild(m_forgeNode);
        m_placed.push_back(m_forgeNode);
    }
    // Removing the old glow first makes a repeated call replace it instead of stacking a second
    // one on top.
    m_forgeNode->removeAllChildren();
    if (auto* glow = ParticleController::createParticle("SmithyFireLoop_2", {10, -20})) m_forgeNode->addChild(glow);
}

void FunBuild::showForgeFire(float) {
    // Each run replaces the previous fire, so the timer does not pile up particles.
    m_forgeParticles.clear();
    m_forgeParticles.addSeries("SmithyFire", 4, {0, -20});
}

void FunBuild::stopForgeFire() {
    // The timer has to stop as well, or its next run would light the fire again.
    unschedule(&FunBuild::showForgeFire);
    m_forgeParticles.clear();
}

/// Lets the traps that the lord's skill has brought come down from the sky.
void FunBuild::playFortSkillEffect(float) {
    // The text holds the trap's id and a count, so "7|20" gives the id 7 and the count 20. If it
    // cannot be read that way, there is no gift and nothing plays.
    auto gift = fieldsIn<std::string, int>(state().skillEffectName, "|");
    if (type() != BuildingType::Forts || !gift) return;
    auto& [trapId, count] = *gift;
    // The text is shared state, so emptying it makes the effect play once. This happens after the
    // type check, which keeps other buildings from using up the gift.
    state().skillEffectName.clear();

    if (auto* scene = BuildingScene::shown()) scene->setUnMoveScence(false);
    BuildingScene::lookAt(m_buildKey);
    auto add = [this](const std::string& name, Vec2 place) {
        if (auto* particles = ParticleController::createParticle(name, place)) m_particleNode->addChild(particles);
    };
    addParticles(m_particleNode, "Light", 2, {-10, 460});
    for (int number : {1, 2, 3, 6, 7, 8, 9}) add(fmt::format("CollectionOut_{}", number), {0, -30});
    add("Harvest_10", {-5, -55});

    Sheets pictures{Sheet::common(504)};
    auto* trap = CCLoadSprite::createSprite("ico" + trapId + ".png");
    trap->setOpacity(0);
    trap->setPosition(0, 350);
    // The trap starts unseen at height 350, fades in, drops 250 units and fades out. The steps add
    // up to 0.15 + 0.2 + 0.4 + 0.25 = 1 second, after which the sprite removes itself.
    trap->runAction(actions::sequence({actions::delay(0.15f), actions::fadeIn(0.2f), actions::moveTo(0.4f, {0, 100}),
                                       actions::fadeOut(0.25f), actions::removeSelf()}));
    m_particleNode->addChild(trap);
    flyAmount(count, {130, 120}, 28);
}

// The city's own look

bool FunBuild::putOnSkin(int z) {
    auto* scene = BuildingScene::shown();
    // The batch stays null without a shown scene or when skins cannot be changed. The method then
    // returns false and has placed nothing.
    auto* batch = scene && tools().canChangeSkin() ? scene->createCustomBatchLayer(tools().getMaincitySkin()) : nullptr;
    if (!batch) return false;
    m_skinSprite = CCLoadSprite::createSprite(tools().getMaincitySkin() + ".png");
    // With the anchor in the lower left corner, the sprite's position is that corner, and the
    // particle offsets of the pack count from it.
    m_skinSprite->setAnchorPoint({0, 0});
    m_skinSprite->setPosition(onMap({-124.7f, -71}));
    batch->addChild(m_skinSprite, m_zOrder * ordersPerPlace + z);
    m_placed.emplace_back(m_skinSprite.get());
    addCustomSkinParticle();
    return true;
}

/// Adds a skin's particles. Its pack names their picture ("bpt"), and lists in each group ("p1" and on) those of one place.
void FunBuild::addCustomSkinParticle() {
    std::map<std::string, std::string> config;
    resourcePacks().initMainCityConfig(tools().getMaincitySkin(), config);
    // The entry has two parts, as in "0|fire.png": a leading 0 says that the effects come with the
    // pack, and the second part names the picture. Any other number of parts ends the method
    // without particles.
    auto source = CCCommonUtils::splitString(config["bpt"], "|");
    auto* frame = source.size() == 2 ? CCLoadSprite::getSF(source[1]) : nullptr;
    // The stated count is capped by the number of entries, so a count of 1000 in a pack with
    // twelve entries does not run the loop 1000 times.
    int groups = int(std::min<int64_t>(integerOf(config["pcnt"]), std::ssize(config)));
    if (!frame || groups < 1) return;

    // The batch draws with one texture, so the effects of all groups must use the picture named in
    // "bpt".
    Node* batch = ParticleBatch::create(frame->texture);
    m_parLayer->addChild(batch);
    m_placed.emplace_back(batch);
    for (int group = 1; group <= groups; ++group) {
        auto parts = CCCommonUtils::splitString(config[fmt::format("p{}", group)], ",");
        // A group needs at least one name and two numbers. From "a,b,10,20" come the offset (10,
        // 20) and the effects a and b.
        if (parts.size() < 3) continue;
        Vec2 offset{float(numberOf(parts[parts.size() - 2])), float(numberOf(parts.back()))};
        parts.resize(parts.size() - 2);
        for (auto& name : parts) {
            auto* particles = createSkinParticles(name, source[0] == "0");
            if (!particles) continue;
            particles->setPosition(m_skinSprite->getPosition() + offset);
            batch->addChild(particles);
        }
    }
}
