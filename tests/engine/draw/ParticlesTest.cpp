/*
 * Runs particle effects in steps of a sixtieth of a second and compares them with values worked
 * out by hand. Settings go in as text through a Dictionary, update moves time on, and drawn
 * collects the corners that a node puts on a Canvas. Counts show birth, death and limits; corners
 * show place, size and colour. Tests of motion use a single particle, so the first four corners
 * belong to it.
 */
#include "engine/base/Values.h"
#include "engine/draw/Particles.h"
#include "engine/scene/Scene.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

constexpr float frame = 1.f / 60;

SpriteFrame* pictureOf(int width, int height) {
    auto size = size_t(width) * size_t(height) * 4;
    return SpriteFrame::create(Texture::create({width, height, std::vector<uint8_t>(size, 255)}),
                               Rect(0, 0, float(width), float(height)));
}

/// An effect with these settings, as `ParticleSettings` lists them.
ParticleSystem* effect(std::initializer_list<std::pair<const char*, std::string>> settings) {
    auto* values = Dictionary::create();
    for (auto& [key, value] : settings) values->set(key, value);
    auto* particles = ParticleSystem::create(ParticleSettings::read(*values));
    particles->setFrame(pictureOf(8, 8));
    return particles;
}

void run(ParticleSystem* particles, float seconds) {
    // Adding 0.5 rounds to the nearest step: half a second gives 30 steps even if the division
    // yields slightly less than 30.
    for (int i = 0; i < int(seconds / frame + 0.5f); ++i) particles->update(frame);
}

std::vector<Vertex> drawn(Node* node) {
    Canvas canvas;
    canvas.begin({640, 960});
    node->visit(canvas, {});
    // Copies the vertices, because the canvas ends with this function.
    return std::vector<Vertex>(canvas.vertices().begin(), canvas.vertices().end());
}

// Corners 0 and 3 lie diagonally opposite each other, so their mean is the middle of the quad.
Vec2 centre(const std::vector<Vertex>& corners) { return {(corners[0].x + corners[3].x) / 2, (corners[0].y + corners[3].y) / 2}; }

TEST(Particles, FillUpLiveAndLeaveWhenDone) {
    auto* parent = Node::create();
    // No emission rate is given; the counts below expect 30 particles over a life of 1 second,
    // thus 30 per second and 15 after half a second.
    auto* particles = effect({{"maxParticles", "30"}, {"life", "1"}, {"duration", "2"}});
    particles->setRemovedWhenDone(true);
    parent->addChild(particles);

    run(particles, 0.5f);
    EXPECT_NEAR(double(particles->countParticles()), 15, 1);
    run(particles, 1.4f);
    EXPECT_NEAR(double(particles->countParticles()), 30, 1);
    // Now at 2.5 seconds. Emission stopped at 2, so those born between 1.5 and 2 are left, about
    // 15, and the effect must stay until they are gone.
    run(particles, 0.6f);
    EXPECT_FALSE(particles->isEmitting());
    EXPECT_NEAR(double(particles->countParticles()), 15, 2);
    EXPECT_EQ(particles->getParent(), parent);
    run(particles, 0.6f);
    EXPECT_EQ(particles->getParent(), nullptr);

    particles->restart();
    particles->settings.duration = ParticleSettings::forever;
    run(particles, 10);
    EXPECT_NEAR(double(particles->countParticles()), 30, 1);
}

TEST(Particles, AnExplosionShowsAllItsParticlesAtOnce) {
    // At 3000 per second the first step alone asks for 50, more than the 40 allowed. Three steps
    // last 0.05 seconds, past the duration of 0.03.
    auto* particles = effect({{"maxParticles", "40"}, {"emissionRate", "3000"}, {"duration", "0.03"}});
    run(particles, 3 * frame);
    EXPECT_EQ(particles->countParticles(), 40u);
}

TEST(Particles, ChangeSizeAndColourOverTheirLife) {
    auto* particles = effect({{"maxParticles", "1"},
                              {"emissionRate", "60"},
                              {"life", "1"},
                              {"speed", "60"},
                              {"direction", "0"},
                              {"gravity", "0 -120"},
                              {"startSize", "10"},
                              {"endSize", "30"},
                              {"startColor", "255 0 0 255"},
                              {"endColor", "255 0 0 0"}});
    particles->setPosition(100, 100);
    // The first step emits the particle at 60 per second; the rest brings it to half its life. Its
    // size is then midway between 10 and 30, and its x is 100 + 60 * 0.5 = 130.
    run(particles, frame + 0.5f);
    auto corners = drawn(particles);
    ASSERT_EQ(corners.size(), 4u);
    EXPECT_NEAR(corners[3].x - corners[0].x, 20, 0.1);
    EXPECT_NEAR(centre(corners).x, 130, 0.5);
    // Gravity has pulled it down by 120 * 0.5 * 0.5 / 2 = 15.
    EXPECT_NEAR(centre(corners).y, 100 - 15, 1);
    EXPECT_NEAR(corners[0].color.a, 127, 2);
    EXPECT_NEAR(corners[0].color.r, 127, 3);  // premultiplied
    EXPECT_EQ(corners[0].color.g, 0);
}

TEST(Particles, CircleAroundTheirEffect) {
    auto* particles = effect({{"maxParticles", "1"},
                              {"emissionRate", "60"},
                              {"life", "2"},
                              {"direction", "0"},
                              {"startRadius", "50"},
                              {"endRadius", "100"},
                              {"turning", "90"}});
    // One second is half the life: the radius is midway between 50 and 100, and 90 degrees of
    // turning from direction 0 point straight up.
    run(particles, frame + 1);
    Vec2 place = centre(drawn(particles));
    EXPECT_NEAR(place.x, 0, 0.5);
    EXPECT_NEAR(place.y, 75, 0.5);
}

TEST(Particles, FollowWhatTheirPositionTypeSays) {
    // The effect moves by (10, 0) on a map that moves by (0, 7), both at twice their size.
    for (auto [type, moved] : {std::pair{0, Vec2{0, 0}}, {1, Vec2{0, 7}}, {2, Vec2{20, 7}}}) {
        auto* map = Node::create();
        map->setScale(2);
        auto* particles = effect(
            {{"maxParticles", "1"}, {"emissionRate", "60"}, {"life", "9"}, {"positionType", std::to_string(type)}});
        particles->setPosition(200, 200);
        map->addChild(particles);
        run(particles, frame);
        // No update runs between the two drawings, so the difference comes from moving the nodes
        // alone. Type 0 stays put on the screen, type 1 goes along with the map, and type 2 also
        // follows the effect, whose 10 become 20 at the map's scale.
        Vec2 before = centre(drawn(map));
        EXPECT_NEAR(before.x, 400, 0.01);
        particles->setPosition(210, 200);
        map->setPosition(0, 7);
        Vec2 by = centre(drawn(map)) - before;
        EXPECT_NEAR(by.x, moved.x, 0.01) << type;
        EXPECT_NEAR(by.y, moved.y, 0.01) << type;
    }
}

TEST(Particles, ABatchKeepsWithinItsLimitWithoutHidingAnyEffect) {
    auto* batch = ParticleBatch::create(nullptr, 50);
    std::vector<ParticleSystem*> effects;
    for (int i = 0; i < 4; ++i) {
        effects.push_back(effect({{"maxParticles", "100"}, {"blend", "add"}}));
        batch->addChild(effects.back());
    }
    // The batch was given no texture or blend, so this has to come from the effects added to it.
    EXPECT_EQ(batch->getBlend(), Blend::additive());
    batch->update(frame);
    size_t total = 0;
    for (auto* one : effects) {
        run(one, 3);
        EXPECT_GT(one->countParticles(), 8u);
        total += one->countParticles();
    }
    // Together the effects ask for 400 particles. Fifty split four ways is 12.5, and 13 for each
    // comes to 52, so the bound leaves room for rounding up.
    EXPECT_LE(total, 52u);

    Canvas canvas;
    canvas.begin({640, 960});
    // An effect without a picture must not keep the others in the batch from being drawn.
    effects[1]->setFrame(nullptr);
    batch->visit(canvas, {});
    EXPECT_FALSE(canvas.calls().empty());
}

TEST(Particles, AMissingFileMakesNoEffect) { EXPECT_EQ(ParticleSystem::create("particle/nothing.plist"), nullptr); }

}  // namespace
