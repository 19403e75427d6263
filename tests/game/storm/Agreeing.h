#pragma once

#include "tests/game/storm/Agreement.h"

#include <gmock/gmock.h>

/// A fixture at whose end game and server see everything alike: `struct CareStory : Agreeing<Story>`. Where other tests tell the
/// two different things, those that do not have a fixture of their own: `using VillageStory = Agreeing<VillagesTest>`.
template <class Game>
class Agreeing : public Game {
protected:
    using Game::Game;

    void TearDown() override {
        EXPECT_THAT(Agreement::differences(this->server), testing::IsEmpty());
        Game::TearDown();
    }
};
