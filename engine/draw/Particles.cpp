/*
 * Simulates particle effects and turns them into textured quads. An update ages and moves the
 * living particles before it emits new ones, whose start values are drawn at random around the
 * settings. A particle moves relative to its birthplace, and the space in which that birthplace is
 * kept decides whether the particle stays behind when the effect moves. Drawing adds both together
 * and builds four vertices for each particle. An effect directly inside a batch scales its rate
 * and its maximum by the share that the batch's own update last worked out.
 */
#include "engine/draw/Particles.h"

#include <random>

namespace engine {

namespace {

constexpr int mostParticles = 100000;  // whatever a file asks for

using Settings = ParticleSettings;

/// From -1 to 1. Repeatable from one run to the next.
float vary() {
    // One generator serves all effects, so an extra draw anywhere shifts the values of every
    // particle born later.
    static std::minstd_rand random;
    return float(random()) * (2.f / float(std::minstd_rand::max())) - 1;
}

float oneOf(const Settings::Varied& value) { return value.spread == 0 ? value.middle : value.middle + value.spread * vary(); }

Color4 oneOf(const Settings::VariedColor& color) {
    auto channel = [](uint8_t middle, uint8_t spread) {
        // Clamped before the conversion, since a float outside 0 to 255 has no defined uint8_t:
        // 250 with a spread of 20 can reach 270 and becomes 255.
        return spread == 0 ? middle : uint8_t(std::clamp(float(middle) + float(spread) * vary(), 0.f, 255.f));
    };
    return {channel(color.middle.r, color.spread.r), channel(color.middle.g, color.spread.g),
            channel(color.middle.b, color.spread.b), channel(color.middle.a, color.spread.a)};
}

/// The colour at `age` (0 to 256) between two others, tinted and premultiplied.
Color4 colorAt(Color4 start, Color4 end, int age, Color4 tint) {
    // Fixed point with 256 as the whole: from 200 to 100 at age 128 gives 200 + (-12800 >> 8) =
    // 150.
    auto between = [age](int from, int to) { return from + ((to - from) * age >> 8); };
    // The + 1 lets a full tint change nothing: 255 * 256 >> 8 is 255 again, where a factor of 255
    // would give 254.
    int alpha = between(start.a, end.a) * (tint.a + 1) >> 8;
    auto channel = [&](int from, int to, int tinting) {
        return uint8_t((between(from, to) * (tinting + 1) >> 8) * (alpha + 1) >> 8);
    };
    return {channel(start.r, end.r, tint.r), channel(start.g, end.g, tint.g), channel(start.b, end.b, tint.b), uint8_t(alpha)};
}

}  // namespace

ParticleSystem* ParticleSystem::create(std::string_view path) {
    auto settings = ParticleSettings::load(path);
    return settings ? create(std::move(*settings)) : nullptr;
}

ParticleSystem::ParticleSystem(ParticleSettings settings) : settings(std::move(settings)) {}

void ParticleSystem::onEnter() { scheduleUpdate(); }

void ParticleSystem::setFrame(SpriteFrame* frame) {
    takeFrame(frame);
    markChanged();
}

void ParticleSystem::takeFrame(SpriteFrame* frame) const {
    // Set even for a null frame, so that a picture that was not found is not searched for again at
    // every draw.
    m_frameKnown = true;
    m_frame = frame;
    if (!frame) return;
    m_corners = FrameCorners(*frame);
    // Both axes are divided by the width, so a particle's size is its width and the proportions
    // stay: 64 by 32 becomes 1 by 0.5.
    for (Vec2& place : m_corners.place) place = place / std::max(frame->sourceSize.width, 1.f);
}

SpriteFrame* ParticleSystem::frame() const {
    if (!m_frameKnown) takeFrame(SpriteFrame::find(settings.picture));
    return m_frame;
}

Texture* ParticleSystem::getTexture() const { return frame() ? m_frame->texture.get() : nullptr; }

void ParticleSystem::stop() { m_emitting = false; }

void ParticleSystem::restart() {
    m_particles.clear();
    m_emittedSeconds = m_due = 0;
    m_emitting = true;
    markChanged();
}

Transform ParticleSystem::toBirthSpace() const {
    // Free keeps birthplaces in world coordinates and Relative in the parent's. Grouped leaves
    // them at zero, so its particles move along with the effect.
    switch (settings.positionType) {
        case Settings::PositionType::Free: return worldTransform();
        case Settings::PositionType::Relative: return localTransform();
        case Settings::PositionType::Grouped: break;
    }
    return {};
}

void ParticleSystem::update(float seconds) {
    bool hadParticles = !m_particles.empty();
    for (size_t i = 0; i < m_particles.size();) {
        auto& particle = m_particles[i];
        particle.age += particle.ageing * seconds;
        if (particle.age >= 1) {
            // The last particle fills the gap, and `i` stays where it is so that this one is aged
            // and moved in the same pass.
            particle = m_particles.back();
            m_particles.pop_back();
            continue;
        }
        settings.circles ? circle(particle, seconds) : fly(particle, seconds);
        particle.spin += particle.spinning * seconds;
        ++i;
    }
    if (m_emitting) emit(seconds);
    // The frame in which the last particle dies must be drawn anew too, or that particle would
    // stay visible.
    if (hadParticles || !m_particles.empty()) markChanged();
    if (!m_emitting && m_particles.empty() && m_removedWhenDone) removeFromParent();
}

void ParticleSystem::fly(Particle& particle, float seconds) const {
    Vec2 gain = settings.gravity;
    if (particle.pull != Vec2{}) {
        float distance = particle.position.length();
        // At the birthplace itself there is no outward direction; zero avoids a division by zero
        // and leaves only gravity.
        Vec2 outward = distance > 0 ? particle.position / distance : Vec2{};
        gain += outward * particle.pull.x + Vec2{-outward.y, outward.x} * particle.pull.y;
    }
    particle.velocity += gain * seconds;
    particle.position += particle.velocity * seconds;
}

void ParticleSystem::circle(Particle& particle, float seconds) const {
    particle.velocity += particle.pull * seconds;
    auto [angle, radius] = particle.velocity;
    particle.position = Vec2{std::cos(angle), std::sin(angle)} * radius;
}

void ParticleSystem::emit(float seconds) {
    if (settings.duration >= 0) {
        // The last step is cut to what remains: with a duration of 1 and 0.95 emitted, a step of
        // 0.1 counts as 0.05. A negative duration never ends.
        seconds = std::min(seconds, settings.duration - m_emittedSeconds);
        if (seconds <= 0) return stop();
    }
    m_emittedSeconds += seconds;

    auto* batch = dynamic_cast<ParticleBatch*>(getParent());
    float share = batch ? batch->share() : 1;
    auto most = size_t(std::ceil(float(std::clamp(settings.maxParticles, 0, mostParticles)) * share));
    // Without a rate of its own, an effect emits just enough to stay full: 100 particles that live
    // 2 seconds make 50 a second.
    float rate = settings.emissionRate.value_or(float(settings.maxParticles) / std::max(settings.life.middle, 0.01f)) * share;
    m_due += rate * seconds;
    // Small steps add up here: 30 a second over 1/60 second is 0.5, so a particle comes every
    // second frame. A NaN returns here as well and never reaches the conversion below.
    if (!(m_due >= 1)) return;

    // The inner minimum keeps the unsigned subtraction from wrapping when more particles live than
    // are now allowed, as after the batch's share has shrunk. Particles that find no room are
    // dropped, not made up for later.
    auto count = std::min(size_t(std::min(m_due, float(mostParticles))), most - std::min(most, m_particles.size()));
    m_due -= std::floor(m_due);
    m_particles.reserve(most);
    Transform toBirth = toBirthSpace();
    for (size_t i = 0; i < count; ++i) m_particles.push_back(born({toBirth.tx, toBirth.ty}));
}

ParticleSystem::Particle ParticleSystem::born(Vec2 birthplace) const {
    Particle particle{};
    float life = std::max(oneOf(settings.life), 0.01f);
    particle.ageing = 1 / life;
    particle.birthplace = birthplace;
    particle.startSize = std::max(oneOf(settings.startSize), 0.f);
    particle.endSize = std::max(oneOf(settings.endSize), 0.f);
    particle.spin = oneOf(settings.startSpin) * radiansPerDegree;
    particle.spinning = (oneOf(settings.endSpin) * radiansPerDegree - particle.spin) / life;
    particle.startColor = oneOf(settings.startColor);
    particle.endColor = oneOf(settings.endColor);

    float angle = oneOf(settings.direction) * radiansPerDegree;
    if (settings.circles) {
        float radius = oneOf(settings.startRadius);
        particle.velocity = {angle, radius};
        particle.pull = {oneOf(settings.turning) * radiansPerDegree, (oneOf(settings.endRadius) - radius) / life};
        // A step of no time only derives the position from angle and radius.
        circle(particle, 0);
    } else {
        particle.position = {settings.positionSpread.x * vary(), settings.positionSpread.y * vary()};
        particle.velocity = Vec2{std::cos(angle), std::sin(angle)} * oneOf(settings.speed);
        particle.pull = {oneOf(settings.outwardPull), oneOf(settings.sidewardPull)};
    }
    return particle;
}

void ParticleSystem::draw(Canvas& canvas, const Transform& world) {
    if (m_particles.empty() || !frame()) return;
    Color4 tint = displayedColor();

    // What lies between the effect's place now and a particle's birthplace is turned and scaled, but never moved: large
    // coordinates would lose their fractions.
    Transform toBirth = toBirthSpace();
    Vec2 birthplaceNow{toBirth.tx, toBirth.ty};
    toBirth.tx = toBirth.ty = 0;
    Transform fromBirth = world * toBirth.inverted();
    fromBirth.tx = fromBirth.ty = 0;

    Vertex* corner = canvas.quads({m_frame->texture, nullptr, settings.blend}, m_particles.size());
    for (auto& particle : m_particles) {
        // For an effect that went from x 100 to 130 in an unturned, unscaled space, the second
        // term is -30 for a particle born at 100, which therefore stays in place.
        Vec2 center = world.apply(particle.position) + fromBirth.apply(particle.birthplace - birthplaceNow);
        float size = particle.startSize + (particle.endSize - particle.startSize) * particle.age;
        float along = size, across = 0;
        if (particle.spin != 0) {
            along = size * std::cos(particle.spin);
            across = size * std::sin(particle.spin);
        }
        // The picture's axes after spin, size and the effect's own transform. A positive spin
        // turns clockwise where y points up: at 90 degrees `right` points down.
        Vec2 right{world.a * along - world.c * across, world.b * along - world.d * across};
        Vec2 up{world.a * across + world.c * along, world.b * across + world.d * along};
        Color4 color = colorAt(particle.startColor, particle.endColor, int(particle.age * 256), tint);
        for (int i = 0; i < 4; ++i, ++corner) {
            Vec2 place = m_corners.place[i];
            *corner = {center.x + right.x * place.x + up.x * place.y, center.y + right.y * place.x + up.y * place.y,
                       m_corners.texture[i].x, m_corners.texture[i].y, color};
        }
    }
}

void ParticleBatch::onEnter() { scheduleUpdate(-1); }

void ParticleBatch::addChild(Node* child, int z, int tag) {
    auto* effect = dynamic_cast<ParticleSystem*>(child);
    if (effect && !m_blend) m_blend = effect->settings.blend;
    Node::addChild(child, z, tag);
}

void ParticleBatch::update(float) {
    float wanted = 0;
    for (auto& child : getChildren())
        if (auto* effect = dynamic_cast<ParticleSystem*>(child.get())) wanted += float(effect->settings.maxParticles);
    // With a limit of 500, effects of 400 and 600 get a share of 0.5 and thus 200 and 300. A
    // smaller share removes no living particle; it only holds back new ones.
    m_share = wanted > float(m_limit) ? float(m_limit) / wanted : 1;
}

}  // namespace engine
