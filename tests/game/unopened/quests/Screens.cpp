/*
 * Registers the screens of a finished achievement and of a talk.
 */
#include "tests/game/screens/Screens.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/QuestController.h"
#include "game/unopened/quests/tutorial/NpcTalkView.h"
#include "game/unopened/quests/views/AchieveFinishView.h"

namespace {

const Screens screens{
    {"AchieveFinishView",
     [] {
         // The popup needs a quest's id, so with none recommended no popup is opened.
         if (auto* quest = quests().getRecommendQuest()) openPopup(AchieveFinishView::create(quest->id));
     }},
    {"NpcTalkView", [] { openPopup(NpcTalkView::create("The harvest is in, my lord.")); }},
};

}  // namespace
