/*
 * Shows achievements and medals as two pages that take turns in one node. The achievement page
 * takes the current AchievementInfo of each visible series and gives it to a tile, which draws
 * itself by state: progress while open, a button when finished, a line of text once claimed. A
 * claim goes from the tile to achievements(), and the list is redrawn on the news that it listens
 * to, not by the tile. Stars are left to LevelStars, for which the tile works out how many have
 * been claimed.
 */
#include "game/quests/honours/AchievementNewView.h"

#include "engine/widgets/ProgressBar.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/ActivityController.h"
#include "game/items/rewards/Reward.h"
#include "game/items/rewards/RewardTile.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/quests/AchievementInfo.h"
#include "game/models/quests/QuestInfo.h"
#include "game/net/Waiting.h"
#include "game/quests/AchievementController.h"
#include "game/quests/honours/LevelStars.h"
#include "game/quests/honours/MedalNewView.h"
#include "game/quests/News.h"
#include "game/quests/views/QuestLook.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/quests/QuestScreens.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"

using namespace engine;

namespace {

/// An item that holds gold says how much.
std::string amountOf(const Reward& reward) {
    if (reward.type != Resource::Item) return CC_CMDITOA(reward.amount) + " " + reward.name();
    // The row's "para" is the gold in one item, so 3 items of 1000 read as 3000 gold. With 0
    // there, the item's name and count are shown.
    int64_t gold = rowFor(std::to_string(reward.id))->integer64("para");
    return gold > 0 ? CC_CMDITOA(gold * reward.amount) + " " + textFor(Text::resourceGold)
                    : reward.name() + " " + amountText(reward.amount);
}

/// Some achievements are worth a post; empty for the others.
std::string storyOf(int64_t achievementId) {
    if (achievementId < 9213 || achievementId > 9228) return {};
    // The ranges include their ends: 9213 to 9218, 9219 to 9223 and 9224 to 9228.
    return achievementId <= 9218 ? "medal2" : achievementId <= 9223 ? "medal3" : "medal4";
}

void postStoryOf(const AchievementInfo& achievement) {
    auto name = storyOf(integerOf(achievement.id));
    if (name.empty()) return;
    auto* story = Array::create();
    story->add(name);
    story->add(std::to_string(achievement.level));
    story->add(rowFor(achievement.id)->text("para1"));
    events().facebookPostMethod("achievement", story);
}

/// The achievement that a series has come to.
class AchieveNodeViewCell : public ListRow {
public:
    AchieveNodeViewCell() {
        setLayout("AchieveNodeViewCell");
        // The layout has to be set first, as it fills m_starPlace.
        m_stars = LevelStars::create(m_starPlace);
    }

    void setData(AchievementInfo* achievement) {
        // Kept for the click, and set first because claimedText and resetStarNode read it below.
        m_achievement = achievement;
        m_titleLabel->setString(achievement->title());
        m_rdMsgLabel->setString(achievement->description);
        showIcon(m_iconNode, achievement->iconMain, 108);
        // At most one of progress, button and text is seen, as each belongs to a different state.
        m_proNode->setVisible(achievement->state == QuestState::Open);
        m_rewardbBtn->setVisible(achievement->state == QuestState::Finished);
        m_comLabel->setVisible(achievement->state == QuestState::Claimed);
        m_comLabel->setString(claimedText());
        m_top2Node->setVisible(achievement->state != QuestState::Claimed);
        showQuestProgress(m_progress, m_progressTxt, int64_t(achievement->num), int64_t(achievement->target));
        auto rewards = Reward::allPromised(achievement->rewards);
        // There is room for two rewards; further ones are not shown, and a slot without one is
        // hidden. The pointers lead into the local vector, so displayReward must not keep them.
        displayReward(rewards.size() > 0 ? &rewards[0] : nullptr, m_rewardNode0);
        displayReward(rewards.size() > 1 ? &rewards[1] : nullptr, m_rewardNode1);
        resetStarNode();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_iconNode, m_titleLabel, m_starPlace, m_rdMsgLabel, m_proNode, m_progress, m_progressTxt,
                               m_top2Node, m_rewardNode0, m_rewardNode1, m_comLabel, m_rewardbBtn));
        layout.handler("onRewardClick", this, &AchieveNodeViewCell::onRewardClick);
    }

    std::string claimedText() const {
        // Above 0 this is the castle level that the next star waits for; otherwise the text just
        // says that the reward was claimed.
        int castle = AchievementController::castleForNext(*m_achievement);
        return castle > 0 ? textFor(Text::achievementNextStar, CC_ITOA(castle)) : textFor(Text::achievementClaimed);
    }
    static void displayReward(const Reward* reward, Node* slot) {
        slot->setVisible(reward);
        if (!reward) return;
        // The slot's children are found by tag: 0 holds the picture and 1 must be a Label, since
        // the cast is not checked.
        showFramedReward(slot->getChildByTag(0), *reward, 50);
        static_cast<Label*>(slot->getChildByTag(1))->setString(amountOf(*reward));
    }
    void resetStarNode() {
        // The level counts as claimed only in the Claimed state. Level 3 gives 3 when claimed, but
        // 2 while open or finished.
        int state = m_achievement->state, claimed = m_achievement->level - (state != QuestState::Claimed);
        bool isLongSeries = m_achievement->seriesNum == 1 || m_achievement->seriesNum == 2;
        // Series 1 and 2 change to one star with a number from the sixth claimed level on. The
        // others light the claimed stars, and a finished level adds one that blinks: level 3,
        // finished, lights three and the third blinks.
        if (isLongSeries && claimed > LevelStars::most) m_stars->initSpeStarNode(claimed);
        else m_stars->initNormalStarNode(claimed + (state == QuestState::Finished), state == QuestState::Finished);
    }

    void onRewardClick() {
        // Stays off until onClaimEnded, so a second tap cannot claim again meanwhile.
        m_rewardbBtn->setEnabled(false);
        Waiting waiting(m_rewardbBtn);
        achievements().getReward(m_achievement->id, Callback::create(this, &AchieveNodeViewCell::onClaimEnded));
        postStoryOf(*m_achievement);
    }
    void onClaimEnded() { m_rewardbBtn->setEnabled(true); }

    CCSafeObject<AchievementInfo> m_achievement;
    CCSafeObject<LevelStars> m_stars;
    CCSafeObject<Node> m_iconNode, m_starPlace, m_proNode, m_top2Node, m_rewardNode0, m_rewardNode1;
    CCSafeObject<Label> m_titleLabel, m_rdMsgLabel, m_progressTxt, m_comLabel;
    CCSafeObject<ProgressBar> m_progress;
    CCSafeObject<ControlButton> m_rewardbBtn;
};

/// The list of achievements. It begins at the first that can be claimed.
class AchieveNodeView : public CCAniNode {
public:
    explicit AchieveNodeView(Size room) {
        setContentSize(room);
        setAnchorPoint({0, 0});
        m_list = ListView::create(this);
        // Data that is already there is shown at once, scrolled to the first reward. Otherwise it
        // is asked for, and the news below fills the list.
        if (achievements().isDataLoaded) refreshView(true);
        else achievements().getDataFromServer();
        // Passes false so that a change does not make the list jump to a reward.
        for (auto news : {News::achievementShown, News::achievementChanged}) observe(news, [this] { refreshView(false); });
    }

private:
    void onEnter() override { refreshView(false); }

    void refreshView(bool seeksReward) {
        std::vector<AchievementInfo*> shown;
        // at() throws for an unknown key, so each visible series must have its entry in
        // achievements.
        for (auto& series : achievements().getVisbleAchievement()) shown.push_back(achievements().achievements.at(series));
        m_list->show<AchieveNodeViewCell>(shown);
        // The place in the vector is also the row's number. Where nothing is finished, the list is
        // not scrolled.
        auto finished = std::ranges::find(shown, int(QuestState::Finished), &AchievementInfo::state);
        if (seeksReward && finished != shown.end()) m_list->scrollTo(int(finished - shown.begin()));
    }

    Sheets m_sheets{Sheet::common(11), Sheet::common(305)};
    CCSafeObject<ListView> m_list;
};

}  // namespace

bool AchievementNewView::init(Tab tab) {
    if (!setLayout("AchievementNewView")) return false;
    setTitleName(textFor(Text::achievementsTitle));
    Size room = m_achieveNode->getContentSize();
    // The order of the pages, like that of the buttons below, must follow the values of Tab, which
    // serve as indices. Both pages get the size of the node that will hold them.
    m_pages = {make<AchieveNodeView>(room), MedalNewNode::create(MedalNewNode::Own, room)};
    m_tabs.bind(this, {m_achieveBtn, m_medalBtn}, &AchievementNewView::onSelectBtnClick);
    // Comes last because onSelectBtnClick needs both the pages and the layout's node.
    m_tabs.select(tab);
    return true;
}

void AchievementNewView::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_achieveNode, m_achieveBtn, m_medalBtn)); }

void AchievementNewView::onSelectBtnClick(int tab) {
    // The page that leaves is still held in m_pages, so it can be put back without being built
    // again.
    m_achieveNode->detachAllChildren();
    m_achieveNode->addChild(m_pages[size_t(tab)]);
}
