/*
 * Builds curves as function objects that map progress to a share of the change. A few basic curves
 * run from slow to fast; `mirrored` turns them round and `both` joins a curve with its mirror
 * image, which yields most of the others. `named` picks one of them by text and hands it its
 * number, if it takes one.
 */
#include "engine/scene/Easings.h"

#include "engine/base/Values.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numbers>

namespace engine::easings {

namespace {

/// Half the way in, half the way out.
Easing both(Easing easing) {
    // Each half runs the whole easing at double speed and half height. With `in(2)`, progress 0.25
    // gives 0.5 * 0.5 / 2 = 0.125, and 0.75 gives 1 - 0.125 = 0.875.
    return [easing = std::move(easing)](float progress) {
        return progress < 0.5f ? easing(progress * 2) / 2 : 1 - easing(2 - progress * 2) / 2;
    };
}

// Other easings may ask for progress outside 0 to 1, where a power of a fraction has no value.
float power(float progress, float rate) { return progress <= 0 ? 0 : std::pow(progress, std::max(rate, 0.f)); }

Easing back(float overshoot) {
    return [=](float progress) { return progress * progress * ((overshoot + 1) * progress - overshoot); };
}

constexpr float backOvershoot = 1.70158f;

}  // namespace

Easing mirrored(Easing easing) {
    return [easing = std::move(easing)](float progress) { return 1 - easing(1 - progress); };
}

Easing in(float rate) {
    return [=](float progress) { return power(progress, rate); };
}

// The inverse function of `in`, not its mirror image: `out(2)` is a square root and gives 0.5 at
// 0.25, where `mirrored(in(2))` would give 0.4375.
Easing out(float rate) {
    // A rate of 0 stands still until the end.
    return [=](float progress) { return rate > 0 ? power(progress, 1 / rate) : 0; };
}

Easing inOut(float rate) { return both(in(rate)); }

Easing sineIn() {
    return [](float progress) { return 1 - std::cos(progress * std::numbers::pi_v<float> / 2); };
}

Easing sineOut() { return mirrored(sineIn()); }

Easing sineInOut() { return both(sineIn()); }

Easing exponentialIn() {
    // At 0 the formula would give 2 to the power of -10, about 0.001, so the start needs a case of
    // its own.
    return [](float progress) { return progress <= 0 ? 0 : std::exp2(10 * (progress - 1)); };
}

Easing exponentialOut() { return mirrored(exponentialIn()); }

Easing exponentialInOut() { return both(exponentialIn()); }

Easing elasticIn(float period) {
    // The period is a divisor below, so 0 must not get through.
    if (period <= 0) period = 0.3f;
    return [=](float progress) {
        // The wave does not begin at exactly 0, so both ends are pinned, and progress beyond them
        // is held there.
        if (progress <= 0 || progress >= 1) return std::clamp(progress, 0.f, 1.f);
        return -std::exp2(10 * (progress - 1)) * std::sin((progress - 1 - period / 4) * 2 * std::numbers::pi_v<float> / period);
    };
}

Easing elasticOut(float period) { return mirrored(elasticIn(period)); }

Easing elasticInOut(float period) { return both(elasticIn(period)); }

Easing bounceOut() {
    return [](float progress) {
        struct Arc {
            float end, middle, height;
        };
        // Parabolas that open upwards, each with its lowest point `height` at `middle`. They meet
        // at 1, where the bounce touches the end: at time 2 both 0.5 * 0.5 + 0.75 and 0.25 * 0.25
        // + 0.9375 are 1. Progress 0.5 is time 1.375, in the second arc, and gives about 0.766.
        constexpr Arc arcs[]{{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {HUGE_VALF, 2.625f, 0.984375f}};
        float time = progress * 2.75f;
        // The search leaves out the last arc, so that its end result is that arc and can be read
        // in any case.
        auto& arc = *std::find_if(std::begin(arcs), std::end(arcs) - 1, [=](auto& one) { return time < one.end; });
        return (time - arc.middle) * (time - arc.middle) + arc.height;
    };
}

Easing backIn() { return back(backOvershoot); }

Easing backOut() { return mirrored(back(backOvershoot)); }

// `both` halves the dip below 0, so the overshoot is raised: the curve alone then falls to about
// -0.2, and half of that matches `backIn`.
Easing backInOut() { return both(back(backOvershoot * 1.525f)); }

Easing named(std::string_view text) {
    static const std::map<std::string_view, Easing (*)()> plain{
        {"sineIn", sineIn},
        {"sineOut", sineOut},
        {"sineInOut", sineInOut},
        {"exponentialIn", exponentialIn},
        {"exponentialOut", exponentialOut},
        {"exponentialInOut", exponentialInOut},
        {"bounceOut", bounceOut},
        {"backIn", backIn},
        {"backOut", backOut},
        {"backInOut", backInOut},
    };
    struct Adjustable {
        Easing (*make)(float);
        float usual;
    };
    static const std::map<std::string_view, Adjustable> adjustable{
        {"in", {in, 2}},
        {"out", {out, 2}},
        {"inOut", {inOut, 2}},
        {"elasticIn", {elasticIn, 0.3f}},
        {"elasticOut", {elasticOut, 0.3f}},
        {"elasticInOut", {elasticInOut, 0.3f}},
    };
    // The name ends at the first digit or point: "elasticOut0.4" splits into "elasticOut" and
    // "0.4", while "in" has no number and takes its usual 2.
    std::string_view name = text.substr(0, text.find_first_of("0123456789."));
    std::string_view number = text.substr(name.size());
    if (auto found = adjustable.find(name); found != adjustable.end())
        return found->second.make(number.empty() ? found->second.usual : float(numberOf(number)));
    // Looks for the whole text, so a plain easing with a number after it, such as "sineIn2", is
    // unknown.
    auto found = plain.find(text);
    return found == plain.end() ? Easing() : found->second();
}

}  // namespace engine::easings
