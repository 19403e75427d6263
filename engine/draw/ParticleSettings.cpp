/*
 * Turns a property list into particle settings and remembers the result for each file. Small
 * overloaded readers handle vectors, colours and values with a spread, and leave a variable as it
 * was when its key is absent, so the struct's initial values serve as defaults. The order of
 * reading matters where an end value falls back to its start. Loading finds the full path, looks
 * among the known files and parses only what isn't there.
 */
#include "engine/draw/ParticleSettings.h"

#include "engine/base/Values.h"
#include "engine/system/Files.h"
#include "engine/system/PropertyList.h"

#include <array>
#include <sstream>
#include <unordered_map>

namespace engine {

namespace {

using Settings = ParticleSettings;

// Returns whether the key is there, not whether the text held enough numbers. Where the text runs
// out early, the rest keep what the caller put in.
template <size_t count>
bool readNumbers(const Dictionary& values, const std::string& key, std::array<float, count>& numbers) {
    if (!values.has(key)) return false;
    std::istringstream text(values.text(key));
    for (float& number : numbers) text >> number;
    return true;
}

void read(const Dictionary& values, const std::string& key, Vec2& variable) {
    std::array<float, 2> numbers{};
    if (readNumbers(values, key, numbers)) variable = {numbers[0], numbers[1]};
}

void read(const Dictionary& values, const std::string& key, Color4& variable) {
    // Starts out opaque, so that "255 0 0" without a fourth number has alpha 255.
    std::array<float, 4> numbers{0, 0, 0, 255};
    if (!readNumbers(values, key, numbers)) return;
    // The limits come before the conversion, since a float outside a byte's range has no defined
    // result: 300 becomes 255.
    auto channel = [](float number) { return uint8_t(std::clamp(number, 0.f, 255.f)); };
    variable = {channel(numbers[0]), channel(numbers[1]), channel(numbers[2]), channel(numbers[3])};
}

// Middle and spread are looked up separately, so a file may give either one alone.
void read(const Dictionary& values, const std::string& key, Settings::Varied& variable) {
    values.readIfPresent(key, variable.middle);
    values.readIfPresent(key + "Spread", variable.spread);
}

void read(const Dictionary& values, const std::string& key, Settings::VariedColor& variable) {
    read(values, key, variable.middle);
    read(values, key + "Spread", variable.spread);
}

}  // namespace

// The member's own name would hide the readers above, hence the using declaration.
ParticleSettings ParticleSettings::read(const Dictionary& values) {
    using engine::read;
    ParticleSettings settings;
    values.readIfPresent("maxParticles", settings.maxParticles);
    values.readIfPresent("textureFileName", settings.picture);
    if (values.text("blend") == "add") settings.blend = Blend::additive();
    values.readIfPresent("duration", settings.duration);
    // Stays empty without the key, which keeps "not given" apart from a rate of 0.
    if (values.has("emissionRate")) settings.emissionRate = float(values.number("emissionRate"));
    read(values, "life", settings.life);
    // Held within the enum's three values: 7 becomes Grouped, -1 becomes Free.
    settings.positionType = PositionType(std::clamp(values.integer("positionType"), 0, 2));
    read(values, "positionSpread", settings.positionSpread);

    read(values, "startSize", settings.startSize);
    // Must stand between the two reads: a startSize of 20 with a spread of 4 then also holds for
    // the end, unless the file says otherwise. Spin and colour follow the same pattern.
    settings.endSize = settings.startSize;
    read(values, "endSize", settings.endSize);
    read(values, "startSpin", settings.startSpin);
    settings.endSpin = settings.startSpin;
    read(values, "endSpin", settings.endSpin);
    read(values, "startColor", settings.startColor);
    settings.endColor = settings.startColor;
    read(values, "endColor", settings.endColor);

    read(values, "direction", settings.direction);
    read(values, "speed", settings.speed);
    read(values, "gravity", settings.gravity);
    read(values, "outwardPull", settings.outwardPull);
    read(values, "sidewardPull", settings.sidewardPull);

    // The presence of a key decides, not its value: a startRadius of 0 also makes the particles
    // circle.
    settings.circles = values.has("startRadius") || values.has("endRadius");
    read(values, "startRadius", settings.startRadius);
    read(values, "endRadius", settings.endRadius);
    read(values, "turning", settings.turning);
    return settings;
}

std::optional<ParticleSettings> ParticleSettings::load(std::string_view path) {
    // Keyed by full path, so that different ways to write a path share one entry if they lead to
    // the same file.
    static std::unordered_map<std::string, ParticleSettings> known;
    auto fullPath = Files::shared().fullPath(path);
    if (auto found = known.find(fullPath); found != known.end()) return found->second;
    auto* values = readPropertyList(path);
    // An empty result is not remembered, so the next call tries the file again.
    if (values->empty()) return std::nullopt;
    // Callers get a copy and may change it without touching the remembered settings.
    return known.emplace(fullPath, read(*values)).first->second;
}

}  // namespace engine
