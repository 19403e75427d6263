#include "tests/game/screens/Screens.h"
#include "game/events/RepayController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/QuestController.h"
#include "game/unopened/items/rewards/SevenRewardView.h"
#include "game/unopened/quests/tutorial/NpcTalkView.h"
#include "game/unopened/quests/views/AchieveFinishView.h"

namespace {

void offerSevenDays() {
    RepayRewardStruct1 gold{Resource::Gold, "5", 500}, speedUp{Resource::Item, "200204", 2};
    repayEvents().sevenRewards = {{-1, {gold, speedUp, gold, speedUp, gold}}, {-2, {speedUp}}};
}

const Screens screens{
    {"AchieveFinishView", [] { openPopup(AchieveFinishView::create(quests().getRecommendQuest()->id)); }},
    {"SevenRewardView", [] { openPopup(SevenRewardView::create(SevenRewardView::SevenDays)); }, {.prepare = offerSevenDays}},
    {"NpcTalkView", [] { openPopup(NpcTalkView::create("The harvest is in, my lord.")); }},
};

}  // namespace
