#pragma once

#include "tests/game/storm/Agreement.h"

#include <gmock/gmock.h>

/// A fixture at whose end game and server see everything alike: `struct CareStory : Agreeing<Story>`. Where only some tests of a
/// fixture tell the truth to both, they have its agreeing kind: `using AgreeingVillages = Agreeing<VillagesTest>`.
template <class Game>
class Agreeing : public Game {
protected:
    using Game::Game;

    void TearDown() override {
        EXPECT_THAT(Agreement::differences(this->server), testing::IsEmpty());
        Game::TearDown();
    }
};
