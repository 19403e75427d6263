/*
 * Checks that a message about a failed save comes again until it has stood on the screen long
 * enough.
 */
#include "engine/system/Files.h"
#include "host/desktop/Trouble.h"
#include "host/server/SavedGame.h"
#include "tests/game/app/Story.h"

using testing::Contains;
using testing::Not;

namespace {

TEST_F(Story, WhatCannotBeSavedIsToldUntilItCouldBeRead) {
    SavedGame saved(server, engine::Files::shared().getWritablePath());
    saved.untoldTrouble = "The disk is full.";
    // Confirmed after 0.1 seconds, it is still untold and shows again. After 2 seconds it counts
    // as read.
    for (float secondsShown : {0.1f, 2.f}) {
        tellTrouble(saved);
        pass(secondsShown);
        EXPECT_THAT(screen(), Contains("The disk is full."));
        tapText("Confirm");
    }
    tellTrouble(saved);
    pass(0.1f);
    EXPECT_THAT(screen(), Not(Contains("The disk is full.")));
}

}  // namespace
