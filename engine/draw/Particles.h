#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/FrameCorners.h"
#include "engine/draw/ParticleSettings.h"
#include "engine/scene/Node.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Many small pictures that are born, move and fade: fire, snow, sparks, glows.
class ParticleSystem : public Node {
public:
    /// Null when the property list can't be read.
    static ParticleSystem* create(std::string_view path);
    static ParticleSystem* create(ParticleSettings settings) { return make<ParticleSystem>(std::move(settings)); }
    explicit ParticleSystem(ParticleSettings settings);

    /// May be changed at any time: particles born later follow it.
    ParticleSettings settings;

    /// Takes another picture than the settings name.
    void setFrame(SpriteFrame* frame);
    Texture* getTexture() const;

    /// Ends the emission; what lives lives on.
    void stop();
    /// Begins anew, without the particles that live.
    void restart();
    bool isEmitting() const { return m_emitting; }
    /// Sets whether the effect leaves its parent when the last particle has died after the end of the emission.
    void setRemovedWhenDone(bool removed) { m_removedWhenDone = removed; }
    size_t countParticles() const { return m_particles.size(); }

    void update(float seconds) override;

protected:
    void onEnter() override;
    void draw(Canvas& canvas, const Transform& world) override;

private:
    struct Particle {
        Vec2 position;  // from where it was born
        Vec2 velocity;  // of a circling one: angle and radius
        Vec2 pull;      // outward and sideward; of a circling one: how angle and radius change
        Vec2 birthplace;
        float age;     // 0 to 1
        float ageing;  // how much of that a second
        float startSize, endSize;
        float spin, spinning;  // in radians, and radians a second
        Color4 startColor, endColor;
    };

    void emit(float seconds);
    Particle born(Vec2 birthplace) const;
    void fly(Particle& particle, float seconds) const;
    void circle(Particle& particle, float seconds) const;
    /// Leads to the space in which particles stay when the effect moves.
    Transform toBirthSpace() const;
    /// The picture, looked up when it is first needed.
    SpriteFrame* frame() const;
    void takeFrame(SpriteFrame* frame) const;

    std::vector<Particle> m_particles;
    mutable Ref<SpriteFrame> m_frame;
    mutable bool m_frameKnown = false;
    mutable FrameCorners m_corners;  // of a picture one unit wide
    float m_emittedSeconds = 0;
    float m_due = 0;  // particles, with the fraction that waits for the next frame
    bool m_emitting = true;
    bool m_removedWhenDone = false;
};

/// Holds effects of one blend function and texture, so that they are drawn together. When they want to show more particles
/// than the limit, all of them become sparser alike.
class ParticleBatch : public Node {
public:
    static ParticleBatch* create(Texture* texture, int limit = 500) { return make<ParticleBatch>(texture, limit); }
    ParticleBatch(Texture* texture, int limit) : m_texture(texture), m_limit(limit) {}

    Texture* getTexture() const { return m_texture; }
    /// The blend of the first effect that was added.
    Blend getBlend() const { return m_blend.value_or(Blend()); }
    /// The part of its particles that each effect may show at present.
    float share() const { return m_share; }

    using Node::addChild;
    void addChild(Node* child, int z, int tag) override;
    void update(float seconds) override;

protected:
    void onEnter() override;

private:
    Ref<Texture> m_texture;
    std::optional<Blend> m_blend;
    int m_limit;
    float m_share = 1;
};

}  // namespace engine
