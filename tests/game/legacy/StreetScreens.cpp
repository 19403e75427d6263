/*
 * Shows the old streets' special buildings and the siege as pictures, each on a scaled map on a
 * piece of meadow. The map hangs on the meadow, so removing the meadow clears the picture away.
 */
#include "game/base/News.h"
#include "game/legacy/BattlefieldScene.h"
#include "game/legacy/News.h"
#include "game/legacy/streets/TalkNoticeCell.h"
#include "game/quests/News.h"
#include "tests/game/legacy/Streets.h"
#include "tests/game/screens/Screens.h"

using namespace engine;

namespace {

Node* smallMap(float scale, Vec2 corner) {
    auto* map = Node::create();
    map->setScale(scale);
    map->setPosition(corner);
    layMeadow()->addChild(map);
    return map;
}

void showSpecials() {
    auto* map = smallMap(0.5f, {20, 150});
    for (int index = 0; index < 14; ++index) {
        // Four to a row, 300 apart: index 6 stands at x = 40 + 2 * 300 = 640 and y = 300.
        placeSpecial(map, SpeBuild::Flag + index, 40 + index % 4 * 300, index / 4 * 300)->updateShipState("buy");
    }
    placeSpecial(map, 491002, 700, 900);
    map->addChild(TalkNoticeCell::create(TalkNoticeCell::Gossip));
    auto* speaker = Node::create();
    speaker->setPosition(300, 1150);
    post(News::gossipWanted, speaker);
}

void showSiege() { smallMap(0.4f, {-500, 150})->addChild(BattlefieldScene::create()); }

void showBrokenGate() {
    showSiege();
    // The news sets off the attack, and the picture is taken four seconds into it.
    post(News::secondCartoonBegan);
    PlayedGame::hurry(4);
}

const Screens streets{
    {"SpeBuild", showSpecials, {.close = removeMeadow}},
    {"BattlefieldScene", showSiege, {.close = removeMeadow}},
    {"BattlefieldScene_brokenGate", showBrokenGate, {.close = removeMeadow}},
};

}  // namespace
