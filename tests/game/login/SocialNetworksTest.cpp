#include "host/java/SocialNetworks.h"

#include "game/app/FBUtilies.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "tests/game/app/RunningGame.h"

namespace {

using SocialLogIn = RunningGame;

TEST_F(SocialLogIn, BeginsAndFailsVisibly) {
    SocialNetworks networks;
    Newsreader news{"MFBLoginFail", "MFBLoginSucess"};
    EXPECT_TRUE(FBUtilies::fbLogin());
    EXPECT_THAT(news.take(), testing::IsEmpty());
    pass(0.1f);
    EXPECT_THAT(news.take(), testing::ElementsAre("MFBLoginFail"));
    EXPECT_TRUE(dynamic_cast<YesNoDialog*>(popups().getCurrentPopupView()));
}

}  // namespace
