/*
 * Registers two screens of the lord's skills. The active skills are offered before the login.
 */
#include "tests/game/screens/Screens.h"
#include "game/base/News.h"
#include "game/unopened/lord/skills/GeneralSkillView.h"
#include "game/unopened/lord/skills/UseSkillPopUpView.h"
#include "game/unopened/News.h"
#include "tests/game/lord/ActiveSkills.h"

namespace {

void chooseSkill() {
    openPopup(UseSkillPopUpView::create());
    // Posted after the popup has opened, since a view that is not there yet cannot hear it.
    post(News::skillTapped, engine::boxed(std::string("622300")));
}

const Screens screens{
    {"GeneralSkillView", [] { openFullView(GeneralSkillView::create()); }},
    {"UseSkillPopUpView", chooseSkill, {.beforeLogIn = [](PlayedGame&) { offerActiveSkills(); }}},
};

}  // namespace
