/*
 * Animates the sprite of one soldier, walks it along a path and lets the shooting kinds send
 * missiles. The sprite hangs in the batch given to the constructor, not under this node.
 * playAnimation stores status, callback and loops, and delayPlayAnimation reads them when the
 * animation starts. That start stops all actions of the sprite, so a movement has to be begun
 * after it. moveOnePoint is called again at the end of each stretch until the path is used up.
 */
#include "game/legacy/siege/BattleSoldier2.h"

#include "engine/draw/FrameAnimation.h"
#include "game/base/CCMathUtils.h"
#include "game/base/News.h"
#include "game/battle/BattleManager.h"
#include "game/legacy/News.h"
#include "game/legacy/siege/GongJian2.h"
#include "game/models/State.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;

namespace {

// The ranges are plain distances and heading gives them their signs: a defending archer's arrow
// goes 450 to 600 along x and -300 to -400 along y.
struct Shot {
    int type;
    const char* missile;
    int nearX, farX, nearY, farY;
    Vec2 heading;
};

// Null means that the kind does not shoot. delayPlayAnimation tests for this before it calls
// playAttack, which relies on finding an entry.
const Shot* shotOf(int type) {
    constexpr Vec2 fromTheCity{1, -1}, atTheCity{-1, 1};
    static constexpr Shot shots[] = {
        {SiegeUnit::DefendingArchers, "jian_0.png", 450, 600, 300, 400, fromTheCity},
        {SiegeUnit::DefendingChariot, "stone_che.png", 600, 700, 400, 500, fromTheCity},
        {SiegeUnit::Chariot, "stone_che.png", 600, 700, 400, 500, atTheCity},
        {SiegeUnit::Archers, "jian_0.png", 450, 600, 300, 400, atTheCity},
    };
    auto shot = std::ranges::find(shots, type, &Shot::type);
    return shot == std::end(shots) ? nullptr : shot;
}

float secondsPerFrame(ActionStatus status) {
    // Indexed by the number of the status, so the table must follow the order of ActionStatus.
    // battleSpeed multiplies the seconds, so a smaller value plays faster; walking is exempt.
    constexpr float byStatus[] = {0.2f, 0.07f, 0.07f, 0.1f, 0.13f};
    return byStatus[size_t(status)] * (status == ActionStatus::Move ? 1 : state().battleSpeed);
}

}  // namespace

BattleSoldier2::BattleSoldier2(Node* batch, Node* arrowNode, int type, int level, const std::string& name,
                               const std::string& direction, bool big)
    : m_type(type), m_level(level), m_figure(name), m_arrowNode(arrowNode) {
    batch->addChild(m_sprite);
    changeDirect(direction, false);
    setSprScale(big ? 2 : 0.5f);
}

// The batch can keep the sprite alive longer than this node, and the sprite's pending calls hold
// this node's pointer.
BattleSoldier2::~BattleSoldier2() { m_sprite->stopAllActions(); }

std::string BattleSoldier2::getDirection(Vec2 from, Vec2 to) {
    static constexpr const char* directions[] = {"E", "NE", "N", "NW", "W", "SW", "S", "SE"};
    // Adding 360 lifts negative angles above zero, and 22 centres each sector of 45 degrees on its
    // direction. An angle of -45 gives 337 / 45 = 7, SE; one of -20 gives 362 % 360 / 45 = 0, E.
    int degrees = int(CCMathUtils::getAngle(from, to)) + 360;
    return directions[(degrees + 22) % 360 / 45];
}

void BattleSoldier2::changeDirect(const std::string& direction, bool replay) {
    m_sheetDirection = BattleManager::getWalkDirect(direction);
    // Where the sheet has another direction than the one wanted, its pictures are shown mirrored.
    m_sprite->setFlipX(m_sheetDirection != direction);
    showStanding();
    if (replay) delayPlayAnimation();
}

// With 0 loops the animation repeats without end and done is not called; only a counted run
// reports its end. The wait is itself an action of the sprite, so another animation that starts
// meanwhile cancels this one.
void BattleSoldier2::playAnimation(ActionStatus status, float wait, std::function<void()> done, unsigned loops) {
    bool strikesOnce = status == ActionStatus::Attack && (m_type == 100 || m_type == 101);  // no army has these two
    m_status = status;
    m_done = std::move(done);
    m_loops = loops == 0 && strikesOnce ? 1 : loops;
    if (wait <= 0) return delayPlayAnimation();
    if (status == ActionStatus::Stand) m_sprite->stopAllActions();
    m_sprite->runAction(sequence({delay(wait), call([this] { delayPlayAnimation(); })}));
}

void BattleSoldier2::playDie() {
    // A soldier whose sprite has been taken off the field has no fall to show.
    if (m_sprite->getParent()) playAnimation(ActionStatus::Die, 0, {}, 1);
}

void BattleSoldier2::moveToPosition(std::vector<Vec2> path, float wait, float speed) {
    constexpr float usualSpeed = 90;
    m_path = std::move(path);
    m_pathIndex = 0;
    m_speed = speed > 0 ? speed : usualSpeed;
    if (wait <= 0) return moveOnePoint();
    m_sprite->runAction(sequence({delay(wait), call([this] { moveOnePoint(); })}));
}

// A negative time picks a random one from 1.5 to 4 seconds. The sprite only fades and stays in the
// batch; BattleArmy::destory takes it out.
void BattleSoldier2::removeFromBatchNode(float seconds) {
    m_sprite->runAction(fadeOut(seconds < 0 ? CCMathUtils::getRandom(1.5f, 4) : seconds));
}

std::string BattleSoldier2::frameName(std::string_view action, int index) const {
    // Figure a010 at level 0 with sheet direction NW gives a010_0_NW_attack_0.png for the first
    // picture of an attack.
    return fmt::format("{}_{}_{}_{}_{}.png", m_figure, m_level, m_sheetDirection, action, index);
}

std::vector<Ref<SpriteFrame>> BattleSoldier2::framesOfStatus() const {
    constexpr int mostFrames = 12, hurtFrames = 5;
    std::vector<Ref<SpriteFrame>> frames;
    auto add = [&](std::string_view action, int index) {
        auto* frame = CCLoadSprite::getSF(frameName(action, index));
        if (frame) frames.emplace_back(frame);
        return frame != nullptr;
    };
    // Ends at the first picture that is missing, so a series may be shorter than 12. With two
    // showings the index runs 0, 0, 1, 1 up to 5, 5: the chariot shows at most six pictures, each
    // twice.
    auto addSeries = [&](std::string_view action, int showings) {
        for (int index = 0; index < mostFrames; ++index) {
            if (!add(action, index / showings)) return;
        }
    };
    int showings = m_figure == "zhanche" ? 2 : 1;
    switch (m_status) {
        case ActionStatus::Move: addSeries("move", showings); break;
        case ActionStatus::Attack: addSeries("attack", showings); break;
        case ActionStatus::Die: addSeries("die", 1); break;
        case ActionStatus::Hurt:
            // Holds the one hurt picture for five frames, then falls through to end on the
            // standing one.
            for (int index = 0; index < hurtFrames; ++index) add("hurt", 0);
            [[fallthrough]];
        case ActionStatus::Stand: add("attack", 0);
    }
    return frames;
}

void BattleSoldier2::showStanding() {
    auto name = frameName("attack", 0);
    auto* frame = CCLoadSprite::getSF(name);
    if (!frame) return logWarning("filePath={}", name);
    m_sprite->setFrame(frame);
}

void BattleSoldier2::delayPlayAnimation() {
    m_sprite->stopAllActions();
    m_sprite->setColor(white);
    auto frames = framesOfStatus();
    if (!frames.empty()) m_sprite->setFrame(frames.front());
    auto animation = [&](unsigned loops) { return animate(FrameAnimation::create(frames, secondsPerFrame(m_status), loops)); };
    if (m_loops > 0) {
        // Without pictures the sequence still runs, so that done is called all the same.
        m_sprite->runAction(sequence({frames.empty() ? delay(0) : animation(m_loops), m_done ? call(m_done) : delay(0)}));
    } else if (frames.size() > 1) {
        // A single picture needs no loop, as it has already been set above.
        m_sprite->runAction(repeatForever(animation(1)));
    }

    // Stopped for every status, so that a soldier who walks or falls shoots no more. Shots follow
    // this timer and not the loops: the first comes at once, the next every 2 seconds while the
    // status stays Attack.
    unschedule(&BattleSoldier2::playAttack);
    if (m_status != ActionStatus::Attack || !shotOf(m_type)) return;
    playAttack(0);
    schedule(&BattleSoldier2::playAttack, 2);
}

void BattleSoldier2::playAttack(float) {
    if (m_status != ActionStatus::Attack || !m_arrowNode || !m_sprite->getParent()) return;
    auto& shot = *shotOf(m_type);
    // The soldier's position is in the batch's coordinates and the missile flies in the arrow
    // node's, so the point goes through world coordinates.
    Vec2 start = m_arrowNode->toNode(m_sprite->getParent()->toWorld(getSoldierPosition()));
    Vec2 reach{shot.heading.x * float(CCMathUtils::getRandomInt(shot.nearX, shot.farX)),
               shot.heading.y * float(CCMathUtils::getRandomInt(shot.nearY, shot.farY))};
    GongJian2::create(m_arrowNode, start, start + reach, shot.missile);
}

void BattleSoldier2::moveOnePoint() {
    CCSafeObject<BattleSoldier2> kept = this;  // whoever hears of his arrival may let go of him
    if (m_pathIndex >= m_path.size()) {
        // He stands before the news goes out, so a listener can give him a new order that is not
        // overwritten here. An empty path comes straight to this point.
        playAnimation(ActionStatus::Stand);
        return post(News::soldierStopped, this);
    }
    post(News::soldierStepped, this);
    Vec2 from = getSoldierPosition(), target = m_path[m_pathIndex++];
    changeDirect(getDirection(from, target), false);
    playAnimation(ActionStatus::Move);
    // Must follow playAnimation, which would stop the movement again. Dividing by the speed keeps
    // the pace even: a stretch of 450 at speed 90 takes 5 seconds.
    m_sprite->runAction(sequence({moveTo(from.distance(target) / m_speed, target), call([this] { moveOnePoint(); })}));
}
