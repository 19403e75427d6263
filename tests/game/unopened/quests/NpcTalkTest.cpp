/*
 * Checks that a talk shows the steward's name and his words, and nothing else.
 */
#include "game/base/LocalController.h"
#include "game/texts/Dialogs.h"
#include "game/unopened/quests/tutorial/NpcTalkView.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Reading.h"

namespace {

using NpcTalkTest = Story;

TEST_F(NpcTalkTest, EndsWithAnyTap) {
    auto* talk = NpcTalkView::create("The harvest is in, my lord.");
    popups().addPopupView(talk);
    pass(0.3f);
    EXPECT_THAT(textsOn(front()), testing::ElementsAre(textFor(Text::stewardName), "The harvest is in, my lord."));
    // A bare point is tapped rather than a button, and it must close the talk.
    tap({400, 200});
    EXPECT_EQ(front(), nullptr);
}

}  // namespace
