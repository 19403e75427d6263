/*
 * Enters the same gift code twice through the prompt and checks the request, the text on the
 * screen and whether the prompt closes.
 */
#include "game/base/LocalController.h"
#include "game/settings/CDkeyPopUpView.h"
#include "game/texts/items/Bag.h"
#include "game/texts/lord/Cards.h"
#include "game/ui/popups/ViewOpening.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Typing.h"

using namespace engine;

namespace {

using GiftCodeTest = Story;

TEST_F(GiftCodeTest, AGiftCodeIsSentOnceThePromptNeverAndItStaysUntilRedeemed) {
    for (auto* answer : {Text::giftCodeRedeemed, Text::giftCodeUsed}) {
        // The order of the answers matters: the first round redeems the code, so the second finds
        // it used and leaves the prompt open.
        sent.clear();
        openPopup(CDkeyPopUpView::create());
        tapAndWait(textFor(Text::ok));
        typeAnew("WELCOME");
        tap(shown<EditBox>());
        press(Key::Enter);
        settle();
        EXPECT_EQ(sent.count("activation.code"), 1);
        EXPECT_TRUE(passUntil([&] { return std::ranges::count(screen(), textFor(answer)) > 0; }));
        EXPECT_EQ(front<CDkeyPopUpView>() == nullptr, answer == Text::giftCodeRedeemed);
    }
}

}  // namespace
