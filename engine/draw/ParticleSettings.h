#pragma once

#include "engine/draw/Canvas.h"

#include <optional>
#include <string>
#include <string_view>

namespace engine {

class Dictionary;

/// How a particle effect looks and moves. It is read from a property list with these keys, all of them optional:
///
///     maxParticles      how many particles live at once (50)
///     textureFileName   their picture: a frame of a loaded sheet, or a picture file
///     blend             "normal", or "add" for light
///     duration          seconds of emission; -1 (the default) for ever
///     emissionRate      particles a second; by default as many as keep the effect full
///     life              seconds that a particle lives (1)
///     positionType      0: particles stay where they are when the effect moves; 1: they follow what the effect stands on;
///                       2: they follow the effect itself
///     startSize, endSize      width in units (16); the end is by default as the start. The picture keeps its shape.
///     startSpin, endSpin      degrees, clockwise
///     startColor, endColor    "RED GREEN BLUE ALPHA", 0 to 255 each; the end is by default as the start
///
/// Particles fly off
///
///     direction         degrees from the right, anticlockwise: 90 is up
///     speed             units a second
///     positionSpread    "X Y": how far from the effect's place they begin
///     gravity           "X Y", units a second gained each second
///     outwardPull, sidewardPull      the same, away from the effect's place and around it
///
/// or, where `startRadius` or `endRadius` is given, circle around the effect's place:
///
///     startRadius, endRadius         distance over the particle's life
///     direction         where on the circle they begin
///     turning           degrees a second, anticlockwise
///
/// Each number and colour has a partner that ends in "Spread" (`lifeSpread`, `startColorSpread`) and says by how much single
/// particles differ, up or down.
struct ParticleSettings {
    struct Varied {
        float middle = 0;
        float spread = 0;
    };
    struct VariedColor {
        Color4 middle;
        Color4 spread{0, 0, 0, 0};
    };
    enum class PositionType { Free, Relative, Grouped };
    static constexpr float forever = -1;

    int maxParticles = 50;
    std::string picture;
    Blend blend;
    float duration = forever;
    std::optional<float> emissionRate;
    Varied life{1};
    PositionType positionType = PositionType::Free;
    Vec2 positionSpread;
    Varied startSize{16}, endSize{16};
    Varied startSpin, endSpin;
    VariedColor startColor, endColor;

    Varied direction{90};
    Varied speed;
    Vec2 gravity;
    Varied outwardPull, sidewardPull;

    bool circles = false;
    Varied startRadius, endRadius;
    Varied turning;

    static ParticleSettings read(const Dictionary& values);
    /// Each file is read once. Nothing when there is no such file or nothing in it.
    static std::optional<ParticleSettings> load(std::string_view path);
};

}  // namespace engine
