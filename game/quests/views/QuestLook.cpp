/*
 * Turns a quest's record into what screens display of it: picture, progress, advertised resource,
 * and whether and under which title it can be claimed. Apart from one constant table, the
 * functions keep nothing between calls, so they can be called again whenever the quest changes.
 */
#include "game/quests/views/QuestLook.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/Percent.h"
#include "game/models/city/ResourceInfo.h"
#include "game/quests/OutsideQuests.h"
#include "game/texts/items/GoldStore.h"
#include "game/texts/lord/Community.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

void showQuestPicture(Node* holder, const QuestInfo& quest) {
    constexpr float size = 96, cornerSize = 40;
    holder->removeAllChildren();
    if (!quest.icon1.empty()) showIcon(holder, quest.icon1, size);
    if (quest.icon2.empty()) return;
    auto* corner = Node::create();
    // Gives x = 28 and y = -28: half of 96 less half of 40, so that the small icon ends flush with
    // the large one's corner when both are centred.
    corner->setPosition((size - cornerSize) / 2, (cornerSize - size) / 2);
    showIcon(corner, quest.icon2, cornerSize);
    holder->addChild(corner);
}

void showQuestProgress(ProgressBar* bar, Label* numbers, int64_t count, int64_t target) {
    // A target of 0 or less shows a full bar, as no share can be worked out from it.
    bar->setPercent(target > 0 ? percentOf(count, target) : 100);
    numbers->setString(shareText(std::min(count, target), target));
}

int headlineTypeOf(const QuestInfo& quest) {
    static const std::map<std::string, int> types{{"wood", Resource::Wood},
                                                  {"stone", Resource::Stone},
                                                  {"iron", Resource::Iron},
                                                  {"food", Resource::Food},
                                                  {"gold", Resource::Gold}};
    auto* found = findIn(types, quest.rewardshow);
    return found ? *found : -1;
}

bool looksFinished(const QuestInfo& quest) {
    // Reaching para2 is enough, for instance 10 of 10, even while isFinished() says no; a claimed
    // quest is ruled out whatever its count.
    return quest.state != QuestState::Claimed && (quest.isFinished() || quest.num >= quest.para2);
}

std::string claimTitleOf(const QuestInfo& quest) { return textFor(waitsOutside(quest) ? Text::goToQuest : Text::claimReward); }
