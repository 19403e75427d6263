#pragma once

#include "tests/game/storm/Agreement.h"

#include <gmock/gmock.h>

/// A fixture at whose end game and server see everything alike: `struct CareStory : Agreeing<Story>`. Where some tests tell the
/// two different things, only the others use it: `using VillageStory = Agreeing<VillagesTest>`.
template <class Game>
class Agreeing : public Game {
protected:
    using Game::Game;

    void TearDown() override {
        EXPECT_THAT(Agreement::differences(this->server), testing::IsEmpty());
        Game::TearDown();
    }
};
