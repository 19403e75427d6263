/*
 * Picks out by id the open quests that are done outside the kingdom and leads the player there.
 * The store for gold just opens a popup; the other two also send a command.
 */
#include "game/quests/OutsideQuests.h"

#include "game/app/GameController.h"
#include "game/models/quests/QuestInfo.h"
#include "game/quests/QuestCommands.h"
#include "game/store/gold/GoldExchangeView.h"
#include "game/ui/popups/ViewOpening.h"

bool waitsOutside(const QuestInfo& quest) {
    return quest.state == QuestState::Open &&
           (quest.id == QuestId::Rating || quest.id == QuestId::Like || quest.id == QuestId::GoldStore);
}

void goOutsideFor(const QuestInfo& quest) {
    if (quest.id == QuestId::GoldStore) return openPopup(GoldExchangeView::create());
    // Any id but `Like` is handled as the rating from here on, so callers should ask
    // `waitsOutside` first.
    bool isLike = quest.id == QuestId::Like;
    if (isLike) theGame().gotoFaceBookLike();
    else theGame().updateVersion();
    (new FSTaskCommand(isLike ? FSTaskCommand::Like : FSTaskCommand::Rating))->sendAndRelease();
}
