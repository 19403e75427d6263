/*
 * Moves what lives in a castle room: a worker who walks, works and rests, the scaffold of a
 * building site, and a curtain that covers changes. The worker's node name is his state: "free"
 * when he has just come, "busy" after goToWork, "idle" after hideBusyArmature. An order that finds
 * its own state already set does nothing, so it can be repeated without starting his way again.
 * Scaffold and curtain are found by their tags in room.holder, which must be set for them.
 */
#include "game/castle/rooms/RoomFigures.h"

#include "engine/scene/Actions.h"
#include "game/castle/CrazyParam.h"
#include "game/castle/GameConfig.h"
#include "game/castle/rooms/CastleRoom.h"
#include "game/models/State.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;

namespace {

enum Tag : int { Scaffold = 1001, Curtain = 1002 };
enum ActionTag : int { Working = 1, Wandering = 2 };
// The order matters: the scaffold covers the worker, and the curtain covers both while things
// change behind it.
enum FigureZ : int { WorkerZ = 4, ScaffoldZ = 6, CurtainZ = 8 };

constexpr float floorHeight = 5;

void doAlways(SkeletonAnimation* worker, const char* animation) {
    worker->setToSetupPose();
    worker->play(animation, Plays::Forever);
}

TimedAction* does(SkeletonAnimation* worker, const char* animation) {
    return call([=] { doAlways(worker, animation); });
}

TimedAction* faces(SkeletonAnimation* worker, bool left) {
    return call([=] { worker->setMirrored(left); });
}

TimedAction* takesABreak(SkeletonAnimation* worker) {
    // The chance is drawn inside the call, so each stop decides anew: below 0.3 he rests,
    // otherwise he stands idle.
    return call([=] { doAlways(worker, RoomFigures::chance() < 0.3f ? "rest" : "idle"); });
}

/// The room's worker, who comes in at a place if there is none yet; null where nobody can.
SkeletonAnimation* workerOf(_CASTLE_ROOM& room, Vec2 entrance) {
    // A worker who is there already stays where he is; the entrance counts only for a new one.
    if (room.worker || !room.holder) return room.worker;
    room.worker = CrazyParam::getInstance()->creatNewSpine(room.buildingType);
    if (!room.worker) return nullptr;
    room.worker->setPosition(entrance);
    // Neither "busy" nor "idle", so the first order is not mistaken for a repeated one.
    room.worker->setName("free");
    room.holder->addChild(room.worker, WorkerZ);
    return room.worker;
}

/// Lets the worker pass smoothly from one animation to another.
void blendChanges(SkeletonAnimation* worker, std::initializer_list<std::pair<const char*, const char*>> changes) {
    constexpr float seconds = 0.2f;
    for (auto& [from, to] : changes) worker->setMix(from, to, seconds);
}

}  // namespace

namespace RoomFigures {

float chance() { return float(state().getRand(0, 1000)) / 1000; }

void showBusyArmature(_CASTLE_ROOM& room) {
    float width = room.node->getContentSize().width;
    // The time is that for the room's whole width, however near the middle he stands: a width of
    // 600 at speed 100 gives 6 seconds.
    if (auto* worker = workerOf(room, {25, floorHeight})) goToWork(worker, width, width / room.workerSpeed);
}

void goToWork(SkeletonAnimation* worker, float roomWidth, float seconds) {
    if (worker->getName() == "busy") return;
    worker->setName("busy");
    // Ends a stroll, or the wait before it, which would otherwise draw him away from his work.
    worker->stopAllActions();
    blendChanges(worker, {{"idle", "walk"}, {"walk", "work"}, {"work", "idle"}, {"work", "walk"}});

    float middle = roomWidth / 2;
    // Mirrored means facing left: in a room 600 wide a worker at 400 is mirrored, one at 25 is
    // not, and one at 300 keeps his side.
    if (worker->getPositionX() != middle) worker->setMirrored(worker->getPositionX() > middle);
    doAlways(worker, "walk");
    auto* work = worker->hasAnimation("work") ? "work" : "idle";
    worker->runAction(sequence({moveTo(seconds, {middle, floorHeight}), does(worker, work)}))->setTag(Working);
}

void hideBusyArmature(_CASTLE_ROOM& room) {
    Size size = room.node->getContentSize();
    float y = room.buildingType == RoomOccupant::nothing ? size.height : floorHeight;
    constexpr float toWall = 40;
    // A newcomer appears at least 40 from either wall: in a room 600 wide, between 40 and 560.
    auto* worker = workerOf(room, {toWall + chance() * (size.width - 2 * toWall), y});
    if (!worker || worker->getName() == "idle") return;
    worker->setName("idle");
    worker->stopAllActions();
    blendChanges(worker, {{"idle", "walk"}, {"walk", "rest"}, {"rest", "walk"}});

    float way = size.width / room.workerSpeed;
    // Each leg takes the time for the full width, even the first, which may begin close to the
    // right wall. The kind of break is drawn anew in each round, but the extra wait at the left
    // wall is drawn once, here.
    auto* stroll = repeatForever(sequence({
        does(worker, "walk"),
        faces(worker, false),
        moveTo(way, {size.width - toWall, y}),
        faces(worker, true),
        takesABreak(worker),
        delay(10),
        does(worker, "walk"),
        moveTo(way, {toWall, y}),
        faces(worker, false),
        takesABreak(worker),
        delay(10 + 10 * chance()),
    }));
    stroll->setTag(Wandering);
    // He stands idle until the stroll begins, up to 10 seconds from now. Until then no node runs
    // the stroll, so the callback has to hold on to it.
    doAlways(worker, "idle");
    // The workers do not all begin at once: the castle is no parade.
    worker->runAction(
        sequence({delay(10 * chance()), call([=, keep = CCSafeObject<Action>(stroll)] { worker->runAction(keep); })}));
}

void removeArmature(_CASTLE_ROOM& room) {
    if (room.worker) room.worker->removeFromParent();
    // Cleared so that workerOf makes a new worker, of the room's type at that time.
    room.worker = nullptr;
}

void addLianZi(_CASTLE_ROOM& room) {
    if (room.holder->getChildByTag(Curtain)) return;
    bool isCastle = room.buildingType == BuildingType::Main;
    auto* curtain = GameConfig::createSpine(isCastle ? "spine/wangshilianzi" : "spine/lianzi");
    if (!curtain) return;
    curtain->setPosition(room.panel->getPosition());
    curtain->setScale(0.5f);
    curtain->play("lianzi", Plays::Once);
    curtain->runAction(sequence({delay(2.4f), removeSelf()}));
    room.holder->addChild(curtain, CurtainZ, Curtain);
}

void addBuildPic(_CASTLE_ROOM& room, bool behindCurtain) {
    if (room.holder->getChildByTag(Scaffold)) return;
    Size size = room.node->getContentSize();
    auto* scaffold = CCLoadSprite::createSprite(room.buildingType == BuildingType::Main ? "room_jianzao_wangzuo.png"
                                                                                        : "room_jianzao.png");
    Size own = scaffold->getContentSize();
    // Stretched in each direction separately to fill the room: a picture of 300 by 200 in a room
    // of 600 by 300 is scaled by 2 and 1.5.
    scaffold->setScale(size.width / own.width, size.height / own.height);
    scaffold->setPosition(size.width / 2, size.height / 2);
    room.holder->addChild(scaffold, ScaffoldZ, Scaffold);
    if (behindCurtain) {
        addLianZi(room);
        // The scaffold appears after a second, while the curtain, which stays for 2.4 seconds, is
        // still there.
        scaffold->runAction(sequence({hide(), delay(1), show()}));
    }

    auto* builder = GameConfig::createSpine("Spine/Town/jianshe");
    if (!builder) return;
    builder->setPosition(size.width / 2 + 30, size.height / 2 - 45);
    builder->setScale(0.6f);
    builder->play("a", Plays::Forever);
    // As a child of the scaffold the builder goes when it goes.
    scaffold->addChild(builder);
}

void revealBuilding(_CASTLE_ROOM& room) {
    addLianZi(room);
    auto* scaffold = room.holder->getChildByTag(Scaffold);
    if (!scaffold) return;
    // Drops a showing that addBuildPic may have left pending; the next line makes up for it. The
    // removal after 1.4 seconds falls within the curtain's 2.4.
    scaffold->stopAllActions();
    scaffold->setVisible(true);
    scaffold->runAction(sequence({delay(1.4f), removeSelf()}));
}

void removeBuildPic(_CASTLE_ROOM& room) {
    auto* scaffold = room.holder->getChildByTag(Scaffold);
    // Running actions mean that the scaffold is about to appear or to leave behind the curtain, so
    // it is left to them.
    if (scaffold && !scaffold->hasRunningActions()) scaffold->removeFromParent();
}

}  // namespace RoomFigures
