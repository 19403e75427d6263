/*
 * Tests two things of the lord: a learned skill used from its popup, and a body sprite whose
 * picture arrives after its creation.
 */
#include "game/base/LocalController.h"
#include "game/lord/GeneralManager.h"
#include "game/models/State.h"
#include "game/texts/items/ItemUse.h"
#include "game/unopened/lord/pictures/GeneralBodySprite.h"
#include "game/unopened/lord/skills/UseSkillPopUpView.h"
#include "tests/game/app/Story.h"
#include "tests/game/lord/ActiveSkills.h"

using namespace engine;

namespace {

using UnopenedLord = Story;

TEST_F(UnopenedLord, ALearnedSkillIsUsedAndCoolsDown) {
    constexpr auto traps = "621900";
    offerActiveSkills();
    fetchState();
    auto* lord = GeneralManager::getLord();
    // The skill is learned twice, by the lord in the game and in the server's record, so that both
    // sides know it when it is used.
    generals().updateGeneralSkill(*lord, "50001", traps, 1);
    server.player()->array("userGenerals")->dictionary(0)->array("ability")->dictionary(0)->set(traps, 1);
    auto had = state().fortList.at("107411").free;

    // The second visit finds the skill cooling down. The same taps must then send nothing, which
    // leaves one request and 200 traps rather than 400.
    for (int visit = 0; visit < 2; ++visit) {
        openAsPopup(UseSkillPopUpView::create());
        tapPicture("skill_traps.png");
        tapAndWait(textFor(Text::useNow));
    }
    EXPECT_EQ(sent.count("skill.use"), 1);
    EXPECT_EQ(state().fortList.at("107411").free, had + 200);
}

TEST_F(UnopenedLord, ABustComesLateAndTakesItsHeight) {
    CCSafeObject<Node> body = GeneralBodySprite::create("240001", 110, true);
    scenes().getLevelNode(SceneController::PopupLevel)->addChild(body);
    // The sprite is given time to get its picture, as there may be no child to measure before.
    pass(0.2f);
    ASSERT_EQ(body->getChildrenCount(), 1u);
    EXPECT_FLOAT_EQ(body->getChildren().front()->getBoundingBox().size.height, 100);
}

}  // namespace
