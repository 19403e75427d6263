/*
 * Announces a finished quest and then leads on to its guide. `init` finds the quest by its id and
 * marks it as shown. OK asks for the reward before closing, while Cancel only closes. Both end in
 * `close`, which looks the quest up again, since the view keeps the id and no pointer.
 */
#include "game/unopened/quests/views/AchieveFinishView.h"

#include "game/base/LocalController.h"
#include "game/hud/UIComponent.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/quests/Quests.h"

using namespace engine;

bool AchieveFinishView::init(const std::string& questId) {
    if (!setLayout("AchieveFinishView")) return false;
    m_questId = questId;
    if (auto* quest = quests().findQuest(questId)) {
        m_nameTxt->setString(textFor(Text::questFinished, quest->nameText));
        quest->finishShown = true;
    }
    return true;
}

void AchieveFinishView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_mainNode, m_nameTxt));
    layout.handler("keypressedBtnOk", this, &AchieveFinishView::keypressedBtnOk);
    layout.handler("keyPressedBtnCancel", this, &AchieveFinishView::keyPressedBtnCancel);
}

void AchieveFinishView::closehandle() {
    using namespace actions;
    auto* bar = hud().getNodeByIndex("UI_target2");
    if (!bar) return close();
    // The bar's position counts from its own parent, so it goes through world coordinates into
    // this view's.
    Vec2 goal = toNode(bar->getParent()->toWorld(bar->getPosition())) + Vec2{-140, 20};
    m_mainNode->runAction(sequence({parallel({moveTo(0.5f, goal), scaleTo(0.4f, 0.1f)}), call(this, &AchieveFinishView::close)}));
}

void AchieveFinishView::onEnter() { hud().hideReturnBtn(); }

void AchieveFinishView::keypressedBtnOk() {
    quests().getReward(m_questId);
    close();
}

void AchieveFinishView::close() {
    // Looked up before closing, so that no member is needed once the view is gone.
    auto* quest = quests().findQuest(m_questId);
    closeSelf();
    if (quest && !quest->guide.empty()) GuideController::share()->setGuide(quest->guide);
}
