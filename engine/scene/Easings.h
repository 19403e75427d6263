#pragma once

#include <functional>
#include <string_view>

namespace engine {

/// How far a change has come when a share of its time has passed. Both begin at 0 and end at 1.
using Easing = std::function<float(float progress)>;

namespace easings {

// Rates below 1 and even 0 are valid.
Easing in(float rate);
Easing out(float rate);
Easing inOut(float rate);
Easing sineIn();
Easing sineOut();
Easing sineInOut();
Easing exponentialIn();
Easing exponentialOut();
Easing exponentialInOut();
Easing elasticIn(float period);
Easing elasticOut(float period);
Easing elasticInOut(float period);
Easing bounceOut();
Easing backIn();
Easing backOut();
Easing backInOut();

/// An easing's curve from its other end: what came at the beginning comes at the end.
Easing mirrored(Easing easing);

/// The easing that a text names, as "sineOut", or with its rate or period as "in2" and "elasticOut0.4"; empty for an unknown one.
Easing named(std::string_view text);

}  // namespace easings
}  // namespace engine
