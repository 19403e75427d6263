/*
 * Walks a pair of pictures round a repeating path and, for a person given a talk type, keeps
 * posting requests for a bubble. Both pictures make the same moves while one at a time is visible,
 * so a turn swaps them without a jump. Talking starts at once or on later news, and each request
 * carries m_up, whose position the bubble follows even while that picture is hidden.
 */
#include "game/legacy/streets/Person.h"

#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/common/Newcomer.h"
#include "game/legacy/News.h"
#include "game/legacy/streets/TalkNoticeCell.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/pictures/Sprites.h"

using namespace engine;
using namespace engine::actions;

namespace {

constexpr int talkTag = 1;

}  // namespace

Person::Person(Vec2 place, Node* batch, int z, const std::vector<Vec2>& path, float legSeconds, Mode mode) {
    auto figure = [&](std::string_view frames) {
        auto* sprite = Sprite::create();
        CCCommonUtils::makeEffectSpr(sprite, frames, 8, 0.1f);
        sprite->setPosition(place);
        sprite->setVisible(false);
        batch->addChild(sprite, z);
        return sprite;
    };
    m_up = figure("bubing_0_%d.png");
    m_down = figure("bubing_1_%d.png");
    if (mode != HiddenSpeaker && !path.empty()) walk(path, legSeconds);
}

Person::~Person() {
    m_up->removeFromParent();
    m_down->removeFromParent();
    // The calls in these actions hold a bare `this`, so they must not run once the person is gone.
    m_up->stopAllActions();
}

void Person::onSetType(int type) {
    constexpr int firstTalkLevel = 3;
    m_talkType = type;
    if (type < 0) return;
    observe(this, News::passersByMayTalk, &Person::openTalk);
    observe(this, News::passersByMustRest, &Person::stopSendTalk);
    if (!isNewcomer() && city().getMainCityLv() >= firstTalkLevel) openTalk();
}

void Person::onPersonDelete() {
    // A bubble recognises its speaker by this very picture, so the news goes out before the
    // picture leaves the scene.
    if (std::exchange(m_talking, false)) post(News::speakerGone, m_up);
    stopObserving(this, News::passersByMayTalk);
    stopObserving(this, News::passersByMustRest);
    m_up->removeFromParent();
    m_down->removeFromParent();
}

void Person::walk(const std::vector<Vec2>& path, float legSeconds) {
    std::vector<TimedAction*> withTurns, plain;
    for (Vec2 step : path) {
        withTurns.push_back(call([=, this] { changePersonState(step); }));
        withTurns.push_back(moveBy(legSeconds, step));
        plain.push_back(moveBy(legSeconds, step));
    }
    changePersonState(path.front());
    m_up->runAction(repeatForever(sequence(withTurns)));
    m_down->runAction(repeatForever(sequence(plain)));
}

void Person::changePersonState(Vec2 step) {
    m_up->setVisible(step.y >= 0);
    m_up->setFlipX(step.x < 0);
    m_down->setVisible(step.y < 0);
    m_down->setFlipX(step.x > 0);
}

void Person::openTalk() {
    if (m_talkType < 0 || !m_canTalk || std::exchange(m_talking, true)) return;
    // Type 0 asks every 3 seconds, type 1 every 3.5. Requests made while a bubble is busy are
    // simply ignored by it.
    auto* talk = repeatForever(sequence({delay(3 + 0.5f * float(m_talkType)), call([this] { testSend(); })}));
    talk->setTag(talkTag);
    m_up->runAction(talk);
}

void Person::testSend() {
    if (GuideController::share()->isInTutorial()) return;
    post(TalkNoticeCell::requestOf(m_talkType), m_up);
}

void Person::stopSendTalk() {
    // Someone who has not begun yet may still start later. One who has is silenced for good, but
    // m_talking stays true so that his removal is still announced.
    if (!m_talking) return;
    m_canTalk = false;
    m_up->stopActionByTag(talkTag);
}
