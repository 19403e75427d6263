/*
 * Shows a single quest with its progress and rewards, and claims it on request. init sets what
 * stays the same, while refresh redraws the progress, button and rewards on entering and on each
 * News::questsChanged. The button has two uses: a quest that waits outside is handed to
 * goOutsideFor, another one is claimed.
 */
#include "game/quests/views/AchievementDetailPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/rewards/RewardTile.h"
#include "game/quests/News.h"
#include "game/quests/OutsideQuests.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/views/QuestLook.h"
#include "game/texts/Hud.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

class AchievementDetailRewardCell : public ListRow {
public:
    AchievementDetailRewardCell() { setLayout("QuestCellInfoTaskReward"); }

    void setData(const Reward& reward) {
        showFramedReward(m_picNode, reward, 55);
        m_nameText->setString(reward.fullName());
        m_numText->setString(CC_CMDITOA(reward.amount));
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_picNode, m_nameText, m_numText)); }

    CCSafeObject<Node> m_picNode;
    CCSafeObject<Label> m_nameText, m_numText;
};

}  // namespace

bool AchievementDetailPopUpView::init(QuestInfo* quest) {
    // The other methods use m_quest without a check, so a view without a quest must not come into
    // being.
    if (!quest || !setLayout("AchievementInfoPopUpView")) return false;
    m_quest = quest;
    setTitleName(textFor(Text::questsTitle));
    // A quest that is neither main nor side keeps the text that the layout gives this label.
    if (quest->type == QuestType::Main) m_titleTxt->setString(textFor(Text::mainQuest));
    if (quest->type == QuestType::Side) m_titleTxt->setString(textFor(Text::sideQuest));
    m_nameText->setString(quest->nameText);
    m_descTxt->setString(quest->targetText);
    showQuestPicture(m_headNode, *quest);
    // Must exist before the first refresh, which fills it.
    m_list = ListView::create(m_rewardListNode);
    observe(News::questsChanged, &AchievementDetailPopUpView::refresh);
    return true;
}

void AchievementDetailPopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(
        BY_NAME(m_titleTxt, m_headNode, m_nameText, m_progress, m_progressTxt, m_descTxt, m_rewardListNode, m_rewardBtn));
    layout.handler("onRewardBtnClick", this, &AchievementDetailPopUpView::onRewardBtnClick);
}

void AchievementDetailPopUpView::refresh() {
    showQuestProgress(m_progress, m_progressTxt, m_quest->num, m_quest->para2);
    m_rewardBtn->setTitle(claimTitleOf(*m_quest));
    // A claim under way disables the button even though the quest still looks finished, so it
    // cannot be sent twice from here.
    m_rewardBtn->setEnabled(!m_quest->isBeingClaimed && (looksFinished(*m_quest) || waitsOutside(*m_quest)));
    m_list->show<AchievementDetailRewardCell>(Reward::allPromised(m_quest->rewards));
}

void AchievementDetailPopUpView::onRewardBtnClick() {
    if (!waitsOutside(*m_quest)) return claim();
    goOutsideFor(*m_quest);
    // For this quest the view stays open and no chest sound is played; the others close it.
    if (m_quest->id == QuestId::GoldStore) return;
    playSoundEffect("thechest");
    leaveView(this);
}

void AchievementDetailPopUpView::claim() {
    playSoundEffect("thechest");
    // No callback is passed: the view closes without waiting for the result, so a failed claim is
    // not shown here.
    quests().getReward(m_quest->id);
    tellGuide("AC_reward");
    post(News::questClaimedInDetail);
    leaveView(this);
    post(News::questRewardDrops, boxed(headlineTypeOf(*m_quest)));  // over the page that has come back
}
