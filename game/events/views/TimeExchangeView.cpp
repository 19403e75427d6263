/*
 * Shows a row of chests that are reached by time spent online and opened one after another. Two
 * levels from port() decide how a chest looks: exchangedLevel() is the last one opened,
 * getMaxRwdLv() the highest one reached. The cells read both afresh, and a tap on the button of
 * the next chest starts the exchange there. The view rebuilds its cells when the online time
 * changes or a further chest is reached, and asks the server again when the state is fresh, the
 * castle opens more or a new day begins.
 */
#include "game/events/views/TimeExchangeView.h"

#include "engine/widgets/ControlButton.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/WindowSize.h"
#include "game/buildings/News.h"
#include "game/common/Items.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/items/rewards/Reward.h"
#include "game/items/ToolController.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/net/Waiting.h"
#include "game/texts/castle/CityInfo.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

#include <array>

using namespace engine;

namespace {

// The level of the last opened chest, found from the online seconds that were already used up for
// chests.
int exchangedLevel() { return port().getLvByTime(port().usedOnlineSeconds); }

/// One chest: when it opens, and the first two things in it.
class TimeExchangeCell : public ListRow {
public:
    TimeExchangeCell() {
        setLayout("TimeExchangeCell");
        for (size_t i = 0; i < m_slots.size(); ++i) onTap(m_slots[i].touchNode, [this, i] { describe(i); });
        // Each cell listens to this news, so a single post closes the open description in
        // whichever row it is.
        observe(News::rewardDescribed, [this] { m_desNode->setVisible(false); });
        everySecond(&TimeExchangeCell::showTime);
    }
    void setData(int level) {
        m_level = level;
        m_nameLabel->setString(textFor(Text::portChestNumber, CC_ITOA(level)));
        m_desNode->setVisible(false);
        showChest();
        showTime();
        auto found = port().levelRewards.find(level);
        auto rewards = Reward::allPromised(found == port().levelRewards.end() ? nullptr : found->second->items.get());
        // A chest with fewer than two rewards passes null for the rest, which hides those slots.
        for (size_t i = 0; i < m_slots.size(); ++i) fill(m_slots[i], i < rewards.size() ? &rewards[i] : nullptr);
    }
    void onTapped() override { post(News::rewardDescribed); }

private:
    struct Slot {
        CCSafeObject<Node> touchNode, frameNode, picNode;
        CCSafeObject<Label> numLabel;
        int itemId = 0;  // 0 for what has no description
    };

    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_nameLabel, m_timeLabel, m_picNode, m_desNode, m_desName, m_desLabel, m_rwdBtn));
        layout.handler("onClickRwdBtn", this, &TimeExchangeCell::onClickRwdBtn);
        // The names in the layout count from 1 and the slots from 0. Only the first use raises the
        // number, so all four parts of the first slot end in 1.
        for (int number = 0; auto& slot : m_slots) {
            layout.member(fmt::format("m_touchNode{}", ++number), slot.touchNode);
            layout.member(fmt::format("m_picBG{}", number), slot.frameNode);
            layout.member(fmt::format("m_picNode{}", number), slot.picNode);
            layout.member(fmt::format("m_numLabel{}", number), slot.numLabel);
        }
    }

    bool isOpened() const { return m_level <= exchangedLevel(); }
    bool isReached() const { return m_level <= port().getMaxRwdLv(); }

    void showChest() {
        // Chests are opened in order: after chest 3 only chest 4 has a button, and that is enabled
        // once its time is reached.
        bool isNext = m_level == exchangedLevel() + 1;
        showIcon(m_picNode, isOpened() ? "Items_baoxiang1.png" : "Items_baoxiang2.png", 120);
        if (isReached() && !isOpened()) addParticles(m_picNode, "QueueGlow", 2);
        m_rwdBtn->setVisible(isNext);
        m_rwdBtn->setEnabled(isReached());
    }
    void showTime() {
        // The level is 0 until setData has run, though the timer is set up before that. The upper
        // bound guards the index below when there are more chests than times.
        if (m_level < 1 || m_level > std::ssize(port().timeLevels)) return;
        // The times are in minutes: 30 gives 1800 seconds, and after 1500 seconds online 300 are
        // left. Once the time is passed, the text stays at 0 until the chest is opened.
        int64_t left = port().timeLevels[size_t(m_level - 1)] * int64_t(60) - port().getOnlineSeconds();
        m_timeLabel->setString(isOpened() ? "--:--:--" : CC_SECTOA(std::max<int64_t>(left, 0)));
    }
    /// Shows a chest's reward. What lies more than two chests ahead is a secret.
    void fill(Slot& slot, const Reward* reward) const {
        constexpr int plainColour = 3;
        slot.touchNode->setVisible(reward != nullptr);
        if (!reward) return;
        // After chest 3, chests 4 and 5 show what they hold, and from 6 on it is hidden.
        bool isSecret = m_level > exchangedLevel() + 2;
        // A secret item gets the id 0 as well, so that neither the colour of its frame nor a tap
        // on it gives it away.
        slot.itemId = reward->type == Resource::Item && !isSecret ? reward->id : 0;
        int colour = slot.itemId ? toolOf(slot.itemId).color : plainColour;
        showIcon(slot.frameNode, isSecret ? "no_iconFlag.png" : CCCommonUtils::getToolBgByColor(colour), 107);
        if (isSecret) slot.picNode->removeAllChildren();
        else showIcon(slot.picNode, reward->picture(), 90);
        slot.numLabel->setString(isSecret ? "" : CC_CMDITOA(reward->amount));
    }
    void describe(size_t slot) {
        // This closes the descriptions in all rows, this one included, so it has to come before
        // the new one is shown.
        post(News::rewardDescribed);
        auto* item = tools().findTool(m_slots[slot].itemId);
        if (!item || m_slots[slot].itemId == 0) return;
        m_desName->setString(item->getName());
        m_desLabel->setString(item->getDescription());
        m_desNode->setPositionX(slot == 0 ? 160 : 300);
        m_desNode->setVisible(true);
    }
    void onClickRwdBtn() {
        Waiting waiting(m_rwdBtn);
        // Only a chest that is reached is exchanged, whatever state the button was last drawn in.
        if (isReached()) port().startExchange(m_level);
    }

    // Counts from 1; 0 means that no chest has been set yet.
    int m_level = 0;
    std::array<Slot, 2> m_slots;
    CCSafeObject<Node> m_picNode, m_desNode;
    CCSafeObject<Label> m_nameLabel, m_timeLabel, m_desName, m_desLabel;
    CCSafeObject<ControlButton> m_rwdBtn;
};

}  // namespace

bool TimeExchangeView::init(Size room) {
    constexpr float titleAndTabs = 180;
    auto window = windowSize();
    // A room without height stands for the whole window less the titles and tabs: 960 high leaves
    // 780.
    if (!setLayout("TimeExchangeView", room.height > 0 ? room : Size{window.width, window.height - titleAndTabs})) return false;
    m_list = ListView::create(m_infoList);
    showChests();
    observe(News::onlineTimeChanged, &TimeExchangeView::showChests);
    observe(News::castleOpensMore, &TimeExchangeView::requestData);
    follow(News::freshState, &TimeExchangeView::requestData);
    everySecond(&TimeExchangeView::checkTime);
    return true;
}

void TimeExchangeView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList));
    layout.handler("onClickTipBtn", this, &TimeExchangeView::onClickTipBtn);
}

void TimeExchangeView::showChests() {
    // Showing the chests ends the wait for an answer, so checkTime works again from its next call.
    m_waitsUntil = 0;
    // Remembered so that checkTime can tell when a further chest has been reached.
    m_reachableLevel = port().getMaxRwdLv();
    ListRows rows;
    for (auto& [level, rewards] : port().levelRewards) rows.add<TimeExchangeCell>(level);
    // Read before the list is filled, since only the first filling scrolls. Later ones must not
    // pull the player away from where he is looking.
    bool wasEmpty = m_list->count() == 0;
    m_list->show(std::move(rows));
    // Rows count from 0 and levels from 1, so with levels that run without a gap the last opened
    // level is the row of the next chest: after chest 3, row 3 holds chest 4. When all are opened,
    // the last row is taken.
    if (wasEmpty) m_list->scrollTo(std::min(exchangedLevel(), m_list->count() - 1));
}

void TimeExchangeView::requestData() {
    constexpr int64_t patience = 60;  // seconds
    // For a minute checkTime does nothing, or it would repeat the request each second of a new day
    // until the answer came. If none comes, it may ask again after that.
    m_waitsUntil = gameTime() + patience;
    port().startGetExchangeData(PortActController::ExchangeList);
}

void TimeExchangeView::checkTime() {
    if (gameTime() < m_waitsUntil) return;
    // Online time grows by itself, so a chest can be reached without any news. The comparison
    // keeps the list from being rebuilt each second.
    if (port().getMaxRwdLv() != m_reachableLevel) showChests();
    if (port().isNewDay()) requestData();
}

void TimeExchangeView::onClickTipBtn() {
    openPopup(TipsView::create(
        textFor(Text::portChestsTakeTime) + "\n" + textFor(Text::portChestsInOrder) + "\n" + textFor(Text::portTimeCountedDaily),
        HorizontalAlignment::Left));
}
