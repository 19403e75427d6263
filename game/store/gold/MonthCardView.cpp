/*
 * Lists the month cards, each row with either the price of a card or, while the card runs, the
 * reward of the day. MonthCardList gathers the ids and rebuilds its rows when packs arrive or a
 * month card changes. Between rebuilds each row looks its card up again every second, so it turns
 * from one form to the other by itself. A purchase comes back as monthCardChanged, which leads to
 * a rebuild, and MonthCardView only puts the list into a popup.
 */
#include "game/store/gold/MonthCardView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/TimeTexts.h"
#include "game/items/rewards/RewardTile.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/purchase/GoldStoreCommands.h"
#include "game/purchase/News.h"
#include "game/store/GoldPacks.h"
#include "game/store/News.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/lists/TextRow.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// Holds the pack's id and not the pack or card, since both are looked up anew and either may be
// missing.
class MonthCardRow : public ListRow {
public:
    MonthCardRow() {
        setLayout("MonthCardRow");
        m_rewards = ListView::create(m_rewardsNode);
        everySecond(&MonthCardRow::showState);
    }

    void setData(const std::string& packId) {
        m_packId = packId;
        auto* pack = GoldPacks::find(packId);
        // A card can run on after its pack has left the shop. Then there is no pack to ask, and
        // the price stays empty.
        m_price = pack ? GoldPacks::priceOf(*pack) : "";
        m_lblCost->setString(textFor(Text::buyForPrice, m_price));
        auto* card = GoldPacks::monthCardOf(m_packId);
        // A missing card or reward gives an empty array, so that a row used again does not keep
        // the tiles of its last card.
        m_rewards->show<RewardTile>(card && card->reward ? card->reward.get() : Array::create());
        showState();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_lblTitle2, m_rewardsNode, m_buyNode, m_lblCost, m_runningNode, m_btnReward, m_lblTime));
        layout.handler("onClickBuy", this, &MonthCardRow::onClickBuy);
        layout.handler("onClickTip", this, &MonthCardRow::onClickTip);
        layout.handler("onClickReward", this, &MonthCardRow::onClickReward);
    }

    // Picks one of the two forms of the row. Runs on every tick as well as after setData, so it
    // must cope with a card that has come or gone since.
    void showState() {
        auto* card = GoldPacks::monthCardOf(m_packId);
        bool isRunning = card && card->canReward();
        m_runningNode->setVisible(isRunning);
        m_buyNode->setVisible(!isRunning);
        // Only the chosen side of the condition is evaluated, so a null card is not touched here.
        // A count of 30 with 12 times taken shows 18.
        m_lblTitle2->setString(isRunning ? fmt::format("{}: {}", textFor(Text::monthCardRewardsLeft), card->count - card->times)
                                         : textFor(Text::monthCardDailyRewards));
        if (!isRunning) return;
        m_btnReward->setEnabled(!card->accepted);
        CCCommonUtils::setButtonTitle(m_btnReward, textFor(card->accepted ? Text::rewardTaken : Text::claimReward));
        // Counts down to the next day, whether or not today's reward has been taken.
        m_lblTime->setString(CC_SECTOA(state().getTomorrowTime() - unixTime()));
    }

    void onClickReward() {
        playSoundEffect("thechest");
        sendAndWait(new MonthCardRewardCommand(m_packId), m_btnReward);
    }

    void onClickBuy() { GoldPacks::buy(m_packId); }

    void onClickTip() {
        playSoundEffect("currency");
        openPopup(TipsView::create(textFor(Text::monthCardPrice, m_price) + "\n" + textFor(Text::monthCardNoRenewal)));
    }

    std::string m_packId, m_price;
    CCSafeObject<ListView> m_rewards;
    CCSafeObject<Label> m_lblTitle2, m_lblCost, m_lblTime;
    CCSafeObject<Node> m_rewardsNode, m_buyNode, m_runningNode;
    CCSafeObject<ControlButton> m_btnReward;
};

/// The cards on offer, and those that run on though they are no longer sold.
std::set<std::string> cardsToList() {
    // A set, because a card that is both on offer and running is found twice but must get one row.
    // It also sorts the rows by id as text.
    std::set<std::string> ids;
    for (auto& pack : GoldPacks::where([](auto& pack) { return pack.type == PackType::MonthCard; })) ids.insert(pack->id);
    for (auto& [id, card] : state().monthCardList)
        if (card->canReward()) ids.insert(id);
    return ids;
}

}  // namespace

MonthCardList::MonthCardList(Size room) {
    setContentSize(room);
    setAnchorPoint({0, 0});
    m_list = ListView::create(this);
    follow(News::packsCame, &MonthCardList::refreshData);
    observe(News::monthCardChanged, &MonthCardList::refreshData);
    // Purchases of other packs are ignored. For a month card the news posted here reaches the
    // observer above, which rebuilds the rows.
    observe(News::packBought, [](const std::string& packId) {
        if (GoldPacks::monthCardOf(packId)) post(News::monthCardChanged, boxed(packId));  // for the old city, too
    });
    refreshData();
}

void MonthCardList::refreshData() {
    ListRows rows;
    rows.addAll<MonthCardRow>(cardsToList());
    rows.add<TextRow>(textFor(Text::monthCardMissedDays), TextRow::Plain);
    m_list->show(std::move(rows));
}

bool MonthCardView::init() {
    if (!setLayout("MonthCardView")) return false;
    setTitleName(textFor(Text::monthCardTitle));
    // The list takes its size once, from the node that holds it, so the layout has to be loaded
    // before.
    m_infoList->addChild(make<MonthCardList>(m_infoList->getContentSize()));
    GoldPacks::tellFailuresOn(this);
    return true;
}

void MonthCardView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_infoList));
    layout.handler("onCloseClick", this, &MonthCardView::closeWithSound);
}
