#include "game/channel/FBUtilies.h"
#include "host/java/SocialNetworks.h"
#include "tests/game/app/RunningGame.h"

namespace {

using SocialLogIn = RunningGame;

TEST_F(SocialLogIn, BeginsAndFailsLater) {
    SocialNetworks networks;
    networks.canBeReached = false;
    Newsreader news{"MFBLoginFail", "MFBLoginSucess"};
    EXPECT_TRUE(FBUtilies::fbLogin());
    EXPECT_THAT(news.take(), testing::IsEmpty());
    pass(0.1f);
    EXPECT_THAT(news.take(), testing::ElementsAre("MFBLoginFail"));
}

}  // namespace
