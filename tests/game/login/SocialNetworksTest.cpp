/*
 * Checks that a Facebook login which can't reach its network still reports that it has begun, and
 * that its failure is posted only as time passes.
 */
#include "game/channel/FBUtilies.h"
#include "game/channel/News.h"
#include "host/java/SocialNetworks.h"
#include "tests/game/app/RunningGame.h"

namespace {

using SocialLogIn = RunningGame;

TEST_F(SocialLogIn, BeginsAndFailsLater) {
    SocialNetworks networks;
    networks.canBeReached = false;
    EXPECT_TRUE(FBUtilies::fbLogin());
    EXPECT_EQ(posted.count(News::facebookRefused), 0);
    pass(0.1f);
    EXPECT_THAT(posted.take({"MFBLoginFail", "MFBLoginSucess"}), testing::ElementsAre("MFBLoginFail"));
}

}  // namespace
