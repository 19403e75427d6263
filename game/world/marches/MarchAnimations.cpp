/*
 * Turns a kind of map animation into an action that a sprite can run. The type picks a row of a
 * table, the row's pattern gives the names of the frames, and those that are loaded become an
 * animation that loops or ends. `playFrames` takes its pattern from the caller instead of the
 * table, but gathers its frames in the same way.
 */
#include "game/world/marches/MarchAnimations.h"

#include "engine/draw/FrameAnimation.h"
#include "game/models/State.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using enum MarchAniType;

namespace {

using Frames = std::vector<Ref<SpriteFrame>>;

constexpr unsigned endless = 0;

struct Series {
    std::string_view pattern;  // {0} is the frame's number, {1} the direction, {2} the monster
    int first, last;
    unsigned loops = endless;
};

// The type's number is the index, so a row must stand where its type stands in the enum: `JyBody`
// is 6 and finds the seventh row. The last frame counts too: 0 to 7 makes eight.
constexpr Series allSeries[] = {
    // By `MarchAniType`
    {"Protect_B_{0}.png", 1, 7},
    {"Protect_Y_{0}.png", 1, 7},
    {"CJ_body_{1}_{0}.png", 0, 7},
    {"CJ_yifu_{1}_{0}.png", 0, 7},
    {"ZC_body_{1}_{0}.png", 0, 6},
    {"ZC_yifu_{1}_{0}.png", 0, 6},
    {"JY_body_{1}_{0}.png", 0, 7},
    {"JY_yifu_{1}_{0}.png", 0, 7},
    {"edge_light_{0}.png", 0, 6},
    {"{2}_gj_{1}_{0}.png", 0, 8, 6},
    {"{2}_sw_0_{0}.png", 0, 8, 1},
    {"{2}_dj_0_{0}.png", 0, 7},
    {"dj_{0}.png", 0, 7},
    {"gj_{1}_{0}.png", 0, 7, 1},
    {"AllianceTerritory_{0}.png", 1, 11},
    {"JY_body_{1}_{0}.png", 0, 6},
    {"ZC_yifu_{1}_{0}.png", 0, 6},
    {"buyu_xingjun_0{0}.png", 1, 7},
};

/// Not all monsters have equally many frames. Nothing in the game plays their series.
Series seriesOf(MarchAniType type, std::string_view monster) {
    constexpr std::tuple<MarchAniType, std::string_view, int> otherLastFrames[] = {
        {MonsterGj, "rock", 9},    {MonsterGj, "Kulou", 7}, {MonsterGj, "Shixianggui", 7}, {MonsterGj, "Yeren", 7},
        {MonsterSw, "Griffin", 9}, {MonsterSw, "Kulou", 7}, {MonsterSw, "Shixianggui", 7}, {MonsterSw, "Yeren", 7},
        {MonsterDj, "rock", 15},   {MonsterDj, "Lion", 8}};
    Series series = allSeries[int(type)];
    for (auto [ofType, ofMonster, last] : otherLastFrames)
        if (ofType == type && ofMonster == monster) series.last = last;
    return series;
}

Frames framesOf(const Series& series, int direction = 0, std::string_view monster = {}) {
    Frames frames;
    // Numbers whose frame isn't loaded are left out, so a gap shortens the series but does not end
    // it. Direction 0 and number 3 turn "JY_body_{1}_{0}.png" into "JY_body_0_3.png".
    for (int number = series.first; number <= series.last; ++number)
        if (auto* frame = CCLoadSprite::getSF(fmt::format(fmt::runtime(series.pattern), number, direction, monster)))
            frames.emplace_back(frame);
    return frames;
}

/// Lets a figure rest where its series begins or ends. Nothing in the game plays the series that do.
void arrangeAtRest(MarchAniType type, Frames& frames) {
    constexpr size_t heldFor = 10;  // more showings of the frame
    if (type == MonsterSw) frames.insert(frames.end(), heldFor, Ref(frames.back()));
    if (type == Dj) frames.insert(frames.begin(), heldFor, Ref(frames.front()));
    if (type == MonsterDj) {
        int first = state().getRand(0, int(frames.size()));  // neighbours don't breathe in step
        std::ranges::rotate(frames, frames.begin() + first);
    }
}

}  // namespace

Action* createMarchAni(MarchAniType type, int direction, float seconds, std::string_view monster) {
    // The cast makes a negative type huge, so one comparison guards both ends of the table.
    if (size_t(type) >= std::size(allSeries)) return nullptr;
    auto series = seriesOf(type, monster);
    auto frames = framesOf(series, direction, monster);
    if (frames.empty()) return nullptr;

    // Needs at least one frame, for it takes the first or the last. Frames held here share
    // `seconds` with the rest: eight and ten more make 18, each shown for an 18th of it.
    arrangeAtRest(type, frames);
    if (type == MonsterDj && monster != "rock") seconds = 0.8f;
    // An endless series plays once here, and the action around it repeats it.
    auto* play = actions::animate(FrameAnimation::create(frames, seconds / float(frames.size()), std::max(series.loops, 1u)));
    return series.loops == endless ? actions::repeatForever(play) : play;
}

TimedAction* playFrames(std::string_view pattern, int first, int last, float secondsPerFrame) {
    auto frames = framesOf({pattern, first, last});
    return frames.empty() ? nullptr : actions::animate(FrameAnimation::create(std::move(frames), secondsPerFrame));
}
