/*
 * Plays an attack as a film of frames and lets damage numbers pop up beside it. A strong attack
 * runs its film three times, and the last run slows down if the monster dies. Both the film and
 * the numbers take their timing from the same element, strength and last-kill flag, so these must
 * be set before any method is called. If both share a stage, the film has to be started first, as
 * it clears the stage.
 */
#include "game/legacy/trial/TrialStrike.h"

#include "engine/scene/Actions.h"
#include "engine/widgets/Label.h"
#include "game/models/State.h"
#include "game/ui/pictures/Sprites.h"

using namespace engine;
using namespace actions;

namespace {

constexpr float frameTime = 0.07f, slowFrameTime = 0.5f;
/// The pictures of an attack, by element.
constexpr struct {
    // The element is the index, so the order must follow TrialRules::Element.
    const char* pattern;
    int frames;
} films[] = {{"ActTrialsAtkNormal_%d.png", 11}, {"ActTrialsAtkLighting_%d.png", 7}, {"ActTrailsAtkFire_%d.png", 7}};

int loopsOf(const TrialStrike& strike) { return strike.isStrong ? 3 : 1; }

float within(int reach) { return float(state().getRand(-reach, reach)); }

}  // namespace

float TrialStrike::duration() const {
    // Counts the steps between frames, one fewer than the frames. A plain weak attack takes 10 *
    // 0.07 = 0.7 seconds; a strong lightning attack that kills takes 6 * (0.14 + 0.5) = 3.84.
    return float(films[element].frames - 1) * (frameTime * float(loopsOf(*this) - 1) + (isLastKill ? slowFrameTime : frameTime));
}

void TrialStrike::showAtkParByType(Node* stage, std::function<void()> onEnd) const {
    auto [pattern, frames] = films[element];
    stage->removeAllChildren();
    for (int loop = 0; loop < loopsOf(*this); ++loop) {
        bool isLast = loop == loopsOf(*this) - 1;
        // Earlier runs keep the fast pace, so for seven frames the runs start at 0, 0.49 and 0.98
        // seconds, even if the last is slow.
        float start = float(frames * loop) * frameTime, pace = isLast && isLastKill ? slowFrameTime : frameTime;
        auto* sprite = Sprite::create();
        stage->addChild(sprite);
        CCCommonUtils::makeOnceEffectSpr(sprite, pattern, frames, start, pace);
        sprite->setAnchorPoint({0.5f, 0.5f});
        sprite->setScale(4);
        sprite->setVisible(false);
        if (element == TrialRules::Plain) sprite->setBlend(Blend::additive());
        if (!isLast) sprite->setPosition({within(100), within(50)});

        std::vector steps{delay(start), show(), delay(float(frames) * pace)};
        // Only the last run reports the end, so onEnd is called once, just before the fade.
        if (isLast) steps.push_back(call(onEnd));
        steps.insert(steps.end(), {fadeOut(0.1f), removeSelf()});
        sprite->runAction(sequence(steps));
    }
}

void TrialStrike::showReduceBlood(Node* stage, int harm, int chainLength, float height) const {
    for (int hit = 1; hit <= chainLength; ++hit) {
        auto* number = Label::create(fmt::format("-{}", harm), "pve_fnt_boss.fnt", 25);
        number->setAnchorPoint({0.5f, 0.5f});
        // The lower bound of 1 keeps the reach positive when the field is not higher than 60.
        number->setPosition({within(210), within(std::max(int(height - 60) / 2, 1))});
        number->setVisible(false);
        stage->addChild(number);
        // The hits are spread evenly up to the end of duration(): four hits in 0.7 seconds appear
        // at 0.175, 0.35, 0.525 and 0.7.
        number->runAction(
            sequence({delay(duration() * float(hit) / float(chainLength)), show(), delay(0.5f), fadeOut(0.5f), removeSelf()}));
    }
}
