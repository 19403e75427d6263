/*
 * Shows the recommended quest on a card, the stage chest with its progress, and the side quests as
 * a list, and lets the player claim from each. News drives the page: a change of quests runs
 * refresh, which fetches all three parts again, and other news plays drops or shows the stage and
 * its rewards. Claims go out through getReward, with a callback that gives back the button or the
 * cell. While an animation runs, m_isTurning on the card and m_isLeaving in a cell hold back the
 * next quest's content, though the quest itself is already stored.
 */
#include "game/quests/views/AchievementNewPopUpView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardListPopups.h"
#include "game/items/rewards/RewardTile.h"
#include "game/models/city/ResourceInfo.h"
#include "game/net/NetResult.h"
#include "game/net/Waiting.h"
#include "game/quests/News.h"
#include "game/quests/OutsideQuests.h"
#include "game/quests/QuestController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/quests/views/AchievementDetailPopUpView.h"
#include "game/quests/views/QuestLook.h"
#include "game/texts/items/GoldStore.h"
#include "game/texts/lord/Community.h"
#include "game/ui/animations/DropRdCCB.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// Uses the row without a check, so there must be a current stage; showStage asks hasStageChest
// before it comes here.
const Dictionary& stageChest() { return *rowFor(quests().taskCompleteId); }
/// The tutorial shows the page, and wants nothing on it to be used yet.
bool isOnlyShown() { return GuideController::share()->getCurGuideID() == Step::QuestPage; }

void openDetail(QuestInfo* quest) {
    playSoundEffect("currency");
    openFullView(AchievementDetailPopUpView::create(quest));
}

Action* rattle() {
    using namespace actions;
    // A round takes 1.7 seconds, one of them at rest. It ends upright and at scale 1, so the
    // rounds do not add up to a lasting tilt.
    return repeatForever(sequence(
        {scaleTo(0.2f, 1.1f), rotateTo(0.1f, -7.5f), rotateTo(0.1f, 7.5f), rotateTo(0.1f, 0), scaleTo(0.2f, 1), delay(1)}));
}

/// A side quest.
class AchievementNewTaskCell : public ListRow {
public:
    AchievementNewTaskCell() {
        setLayout("QuestCellTask");
        getAnimationManager()->setCompletion([this] {
            // fill plays the resting timeline, whose end also arrives here, so both tests are
            // needed to refill just after the leaving one.
            if (m_isLeaving && getAnimationManager()->current() == leaving) fill();
        });
        onTap(m_cellBG, [this] {
            if (!GuideController::share()->isInTutorial()) openDetail(m_quest);
        });
    }

    // After a claim, the list hands this cell its next quest. The quest is stored at once, but the
    // old content stays until the leaving timeline ends and fill runs.
    void setData(QuestInfo* quest) {
        m_quest = quest;
        if (m_isLeaving) getAnimationManager()->play(leaving);
        else fill();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(
            BY_NAME(m_cellBG, m_picHead, m_btnRewardcell, m_nameTxt, m_progress, m_progressTxt, m_btnGoTo, m_btnReward));
        // The layout's names for these differ from the members' names, so BY_NAME cannot pair
        // them.
        layout.member("zuanshi_icon", m_zuanshiIcon);
        layout.member("zuanshi_txt", m_zuanshiTxt);
        layout.member("yinbi_icon", m_yinbiIcon);
        layout.member("yinbi_txt", m_yinbiTxt);
        layout.member("jingyan_icon", m_jingyanIcon);
        layout.member("jingyan_txt", m_jingyanTxt);
        layout.handler("onRewardBtnClickcell", this, &AchievementNewTaskCell::onRewardBtnClickcell);
        layout.handler("onGoToBtnClick", this, &AchievementNewTaskCell::onGoToBtnClick);
        layout.handler("onRewardBtnClick", this, &AchievementNewTaskCell::onRewardBtnClick);
    }

    void fill() {
        m_isLeaving = false;
        getAnimationManager()->play(resting);
        showQuestPicture(m_picHead, *m_quest);
        m_nameTxt->setString(m_quest->nameText);
        showQuestProgress(m_progress, m_progressTxt, m_quest->num, m_quest->para2);
        m_btnReward->setTitle(claimTitleOf(*m_quest));
        // Also shown for a quest that waits outside, which this button opens instead of claiming.
        // The line below makes sure that exactly one of the two buttons is visible.
        m_btnReward->setVisible(looksFinished(*m_quest) || waitsOutside(*m_quest));
        m_btnGoTo->setVisible(!m_btnReward->isVisible());
        m_btnRewardcell->setVisible(m_quest->isFinished());
        showRewards();
    }
    void showRewards() {
        auto rewards = Reward::allPromised(m_quest->rewards);
        // Items are left out before the slots are filled, so they take no place from the other
        // rewards.
        std::erase_if(rewards, [](auto& reward) { return reward.type == Resource::Item; });
        std::pair<Node*, Label*> slots[] = {
            {m_zuanshiIcon, m_zuanshiTxt}, {m_yinbiIcon, m_yinbiTxt}, {m_jingyanIcon, m_jingyanTxt}};
        // Slots are filled in the order of the rewards, whatever their type. With two rewards the
        // third slot is emptied, which matters because cells are used again; a fourth reward would
        // not be shown.
        for (size_t at = 0; auto [icon, amount] : slots) {
            icon->removeAllChildren();
            amount->setString(at < rewards.size() ? CC_CMDITOA(rewards[at].amount) : "");
            if (at < rewards.size()) showFramedReward(icon, rewards[at++], 36);
        }
    }

    void onGoToBtnClick() {
        if (isOnlyShown()) return;
        playSoundEffect("currency");
        quests().goToQuestTarget(m_quest);
    }
    void onRewardBtnClickcell() { onRewardBtnClick(); }
    void onRewardBtnClick() {
        playSoundEffect("currency");
        if (waitsOutside(*m_quest)) return goOutsideFor(*m_quest);
        // m_isLeaving blocks a second tap from the first claim until fill has run, even if the
        // cell has been given its next quest by then.
        if (m_isLeaving || m_quest->isBeingClaimed || !m_quest->isFinished()) return;
        post(News::questRewardDrops, boxed(headlineTypeOf(*m_quest)));
        // Set before the request, because setData looks at it to choose between the leaving
        // timeline and filling at once.
        m_isLeaving = true;
        Waiting waiting(m_btnReward);
        quests().getReward(m_quest->id, Callback::create(this, &AchievementNewTaskCell::onClaimEnded));
        tellGuide("AC_reward");
    }
    void onClaimEnded(NetResult* result) {
        // A failed claim brings the same quest back and lets it be claimed again. After a success
        // the change is left to setData.
        if (!result->isSuccess()) fill();
    }

    static constexpr std::string_view resting = "1", leaving = "2";  // the layout's timelines

    CCSafeObject<QuestInfo> m_quest;
    bool m_isLeaving = false;  // what it shows has been claimed
    CCSafeObject<Node> m_cellBG, m_picHead, m_zuanshiIcon, m_yinbiIcon, m_jingyanIcon;
    CCSafeObject<ControlButton> m_btnRewardcell, m_btnGoTo, m_btnReward;
    CCSafeObject<Label> m_nameTxt, m_progressTxt, m_zuanshiTxt, m_yinbiTxt, m_jingyanTxt;
    CCSafeObject<ProgressBar> m_progress;
};

}  // namespace

bool AchievementNewPopUpView::init(Size room) {
    if (!setLayout("QuestViewNewCCB", room)) return false;
    setAnchorPoint({0, 0});
    m_list = ListView::create(m_listContainer);
    m_list->setEmptyNote(m_noQuestText);
    addParticles(m_particleNode, "Loading", 3);
    onTap(m_recommandBG, [this] {
        // m_quest is null when no quest is recommended, and the card's background can still be
        // tapped.
        if (m_quest && !GuideController::share()->isInTutorial()) openDetail(m_quest);
    });
    getAnimationManager()->setCompletion([this] {
        // The end of each timeline arrives here. Taking the flag lets just the end of "Refresh"
        // change the card; the end of "Back" finds it false and stops.
        if (!std::exchange(m_isTurning, false)) return;
        showRecommended();
        getAnimationManager()->play("Back");
    });

    observe(News::questsChanged, &AchievementNewPopUpView::refresh);
    observe(News::questRewardDrops, &AchievementNewPopUpView::playDrop);
    observe(News::stageChanged, &AchievementNewPopUpView::showStage);
    observe(News::stageRewardsCame, &AchievementNewPopUpView::showStageRewards);
    return true;
}

void AchievementNewPopUpView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_recommandBG, m_questNode, m_headNode, m_descTxt, m_progress, m_progressTxt, m_rewardIcon,
                           m_rewardNum, m_btnReward, m_stageNode, m_stagePro, m_stageStartLabel, m_stageEndLabel, m_stageMoveNode,
                           m_particleNode, m_stageCurLabel, m_stageBtn, m_boxIconNode, m_listContainer, m_noQuestText,
                           m_allDoneText));
    layout.handler("onGoInfoBtnClick", this, &AchievementNewPopUpView::onGoInfoBtnClick);
    layout.handler("onRewardBtnClick", this, &AchievementNewPopUpView::onRewardBtnClick);
    layout.handler("onClickStageBtn", this, &AchievementNewPopUpView::onClickStageBtn);
}

Node* AchievementNewPopUpView::getGuideNode(std::string_view area) {
    if (area == "AC_normal") return m_listContainer;
    if (area == "AC_special") return m_recommandBG;
    if (area != "AC_reward") return nullptr;
    // With a claimable quest the tutorial gets the button, and an autoGuide that is still to come
    // is called off by the flag.
    if (m_quest && m_quest->isFinished()) {
        m_isAutoGuiding = false;
        return m_btnReward;
    }
    // The tutorial is in the middle of asking, so it is told to go on in a later call and not from
    // within this one. The flag keeps repeated asking from scheduling that again.
    if (!std::exchange(m_isAutoGuiding, true)) scheduleOnce(&AchievementNewPopUpView::autoGuide, 0);
    return nullptr;
}

void AchievementNewPopUpView::autoGuide(float) {
    // getGuideNode may have found a finished quest since this was scheduled; the tutorial should
    // then wait for the real claim.
    if (m_isAutoGuiding) tellGuide("AC_reward");
}

void AchievementNewPopUpView::refresh() {
    updateRecommended();
    m_list->show<AchievementNewTaskCell>(quests().getSideQuests());
    showStage();
}

void AchievementNewPopUpView::updateRecommended() {
    auto* next = quests().getRecommendQuest();
    // The card turns when one quest gives way to another or to none. The first quest appears
    // without turning, and news about the same quest just redraws it.
    if (m_quest && m_quest.get() != next) {
        m_isTurning = true;
        getAnimationManager()->play("Refresh");
    }
    m_quest = next;
    // During a turn the old content stays in view; the completion set in init shows the new one
    // halfway, between "Refresh" and "Back".
    if (!m_isTurning) showRecommended();
}

void AchievementNewPopUpView::showRecommended() {
    m_questNode->setVisible(m_quest != nullptr);
    m_allDoneText->setVisible(!m_quest);
    if (!m_quest) return;
    // One button serves both uses, so its title has to tell whether a tap claims the reward or
    // leads to the quest.
    m_btnReward->setTitle(textFor(looksFinished(*m_quest) ? Text::claimReward : Text::goToQuest));
    m_descTxt->setString(m_quest->nameText);
    showQuestProgress(m_progress, m_progressTxt, m_quest->num, m_quest->para2);
    showQuestPicture(m_headNode, *m_quest);
    showHeadlineReward();
}

void AchievementNewPopUpView::showHeadlineReward() {
    auto rewards = Reward::allPromised(m_quest->rewards);
    // Looks for the first reward of the headline type. If there is none, the icon and the number
    // stay empty.
    auto headline = std::ranges::find(rewards, headlineTypeOf(*m_quest), &Reward::type);
    m_rewardIcon->removeAllChildren();
    m_rewardNum->setString(headline == rewards.end() ? "" : "+" + shortAmount(double(headline->amount)));
    if (headline != rewards.end()) showFramedReward(m_rewardIcon, *headline, 44);
}

void AchievementNewPopUpView::showStage() {
    m_stageNode->setVisible(quests().hasStageChest());
    // Must come before the first stageChest call, which needs a current stage.
    if (!m_stageNode->isVisible()) return;
    m_stageStartLabel->setString(stageChest().text("para0"));
    m_stageEndLabel->setString(stageChest().text("para1"));
    m_stageCurLabel->setString(std::to_string(quests().taskCompleteNum));
    m_stagePro->setPercent(100 * quests().getStageProgress());
    // Puts the marker at the end of the filled part: a progress of 0.25 on a bar 400 wide gives 25
    // percent and a marker at 100.
    m_stageMoveNode->setPositionX(m_stagePro->getContentSize().width * quests().getStageProgress());

    showIcon(m_boxIconNode, stageChest().text("icon") + ".png", 84)->setGrey(!quests().isStageChestFull());
    // Stopping the rattle midway can leave the box tilted or enlarged, so rotation and scale are
    // set back before it may start again.
    m_boxIconNode->stopAllActions();
    m_boxIconNode->setRotation(0);
    m_boxIconNode->setScale(1);
    if (quests().isStageChestFull()) m_boxIconNode->runAction(rattle());
}

void AchievementNewPopUpView::showStageRewards() {
    auto listed = quests().rewardListById.find(stageChest().integer("reward"));
    // Without a list for this id the pointer stays null, and the view is asked for with no
    // rewards.
    const Array* rewards = listed == quests().rewardListById.end() ? nullptr : listed->second.get();
    auto* view = RewardShowInfoView::create(Reward::allPromised(rewards));
    // Holds a Ref to the page, because the popup may run this long after the present method has
    // returned.
    auto openChest = [self = Ref(this)] {
        Waiting waiting(self->m_stageBtn);
        quests().startGetStageRd();
    };
    // A chest that is not full can be looked into, but gets no claim button.
    if (view && quests().isStageChestFull()) view->setCallback(openChest, textFor(Text::claimReward));
    openPopup(view);
}

void AchievementNewPopUpView::playDrop(int type) {
    // A negative type means that there is nothing to drop.
    if (type >= 0) addChild(DropRdCCB::create(type));
}

void AchievementNewPopUpView::onRewardBtnClick() {
    // While the card turns, it still shows the old quest although m_quest is the next one, so a
    // tap would act on the wrong quest.
    if (!m_quest || m_isTurning || isOnlyShown() || m_quest->isBeingClaimed) return;
    playSoundEffect(m_quest->isFinished() ? "thechest" : "currency");
    if (!m_quest->isFinished()) return void(quests().goToQuestTarget(m_quest));
    // Stays disabled until onClaimEnded, so that a second tap cannot send the claim again.
    m_btnReward->setEnabled(false);
    playDrop(headlineTypeOf(*m_quest));
    Waiting waiting(m_btnReward);
    quests().getReward(m_quest->id, Callback::create(this, &AchievementNewPopUpView::onClaimEnded));
    tellGuide("AC_reward");
}

// Does not look at the result: the button comes back after a failure as well as after a success.
void AchievementNewPopUpView::onClaimEnded() { m_btnReward->setEnabled(true); }

void AchievementNewPopUpView::onGoInfoBtnClick() {
    if (m_quest && !isOnlyShown()) openDetail(m_quest);
}

void AchievementNewPopUpView::onClickStageBtn() {
    if (isOnlyShown()) return;
    int rewardId = stageChest().integer("reward");
    // Rewards that are already known open at once. Otherwise they are requested, and
    // News::stageRewardsCame opens them later through showStageRewards.
    if (quests().rewardListById.contains(rewardId)) return showStageRewards();
    Waiting waiting(m_stageBtn);
    quests().startGetRewardById(rewardId);
}
