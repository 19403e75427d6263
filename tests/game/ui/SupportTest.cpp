/*
 * Checks that help topics have a text and that the help buttons of several screens lead to the
 * right one. Both tests look up the expected text with answerTo() and search for it among the
 * texts on the screen, after letting time pass or tapping.
 */
#include "game/alliance/AllianceHelpView.h"
#include "game/alliance/economy/AllianceScienceView.h"
#include "game/alliance/economy/AllianceShopView.h"
#include "game/base/LocalController.h"
#include "game/ui/dialogs/Support.h"
#include "game/world/throne/WarNoticeInfoView.h"
#include "tests/game/app/Story.h"

using testing::Contains;

namespace {

using SupportTest = Story;

std::string answerTo(const std::string& topic) { return textFor("help_" + topic); }

TEST_F(SupportTest, EveryTopicIsExplained) {
    for (std::string topic : {HelpTopic::Kingdom, HelpTopic::Forge, HelpTopic::AllianceResearch, HelpTopic::AllianceHelp,
                              HelpTopic::AllianceShop, HelpTopic::Territory, HelpTopic::DragonBattle, HelpTopic::AllianceEvents,
                              HelpTopic::EquipmentBag, HelpTopic::CrystalStore}) {
        // Stops at a topic without a text, before an empty string is searched for on the screen.
        ASSERT_NE(answerTo(topic), "") << topic;
        CCCommonUtils::showHelpShiftFAQ(topic);
        pass(0.3f);
        EXPECT_THAT(screen(), Contains(answerTo(topic)));
        // Closes the answer, so that the next topic is looked for on its own popup.
        popups().removeAllPopupView();
    }
}

TEST_F(SupportTest, AQuestionMarkIsAnsweredOnItsScreen) {
    // Functions instead of finished views, so that a view is created only when its turn comes,
    // after the one before has been removed.
    const std::pair<std::function<PopupBaseView*()>, const char*> cases[] = {
        {[] { return AllianceHelpView::create(); }, HelpTopic::AllianceHelp},
        {[] { return AllianceScienceView::create(); }, HelpTopic::AllianceResearch},
        {[] { return AllianceShopView::create(); }, HelpTopic::AllianceShop},
    };
    for (auto& [view, topic] : cases) {
        open(view());
        tapPicture("icon_question.png");
        EXPECT_THAT(screen(), Contains(answerTo(topic)));
        popups().removeAllPopupView();
        pass(0.3f);
    }
    openAsPopup(WarNoticeInfoView::create());
    tapText("Help");
    EXPECT_THAT(screen(), Contains(answerTo(HelpTopic::Kingdom)));
}

}  // namespace
