/*
 * Keeps the state of two linked games: a turn of the wheel either wins a prize or, on a chest,
 * opens a game of cards. parseLotteryData2 sets the prices and parseLotteryData restores the whole
 * state, while the two CmdBack methods apply the replies to single draws. The ninth card leads
 * back to the wheel. The order of the deck and the positions already shown live in the device
 * store, so restoring has to reconcile them with what the server sends.
 */
#include "game/events/LotteryController.h"

#include "game/base/DeviceStore.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/PlayerObjects.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/equipment/EquipmentController.h"
#include "game/events/lottery/LotteryActView.h"
#include "game/events/News.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/rewards/Reward.h"
#include "game/models/Fields.h"
#include "game/models/GlobalData.h"
#include "game/models/State.h"
#include "game/texts/events/EventScreens.h"
#include "game/texts/items/Items.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"

using namespace engine;

namespace {

/// Reads the sectors of a wheel. The server leaves out its chests, which have fixed places; a small wheel has none.
std::vector<LotteryPrize> wheelOf(const std::string& text, std::initializer_list<int> chestSectors) {
    constexpr size_t mostWithoutChests = 8;
    auto wheel = LotteryPrize::allIn(text);
    // The places must ascend, since each insertion shifts what follows. Nine prizes with 2, 5 and
    // 9 give twelve sectors with the chests at exactly those indices.
    if (wheel.size() > mostWithoutChests)
        for (int sector : chestSectors) wheel.insert(wheel.begin() + sector, {LotteryPrize::chest, 1});
    return wheel;
}

/// Gives the player a list of rewards, and returns the last as a prize.
LotteryPrize give(const Array* rewards) {
    auto last = Reward::granted(CCCommonUtils::castDict(rewards->last()));
    rewardFlights().retReward2(rewards, false);
    // A reward without an id is known by its type instead.
    return {last.id ? last.id : last.type, last.amount};
}

LotteryPrize giveCard(Dictionary* reward) {
    // A card that multiplies is only noted as a prize; nothing is given for it.
    if (int id = reward->integer("rewardId"); LotteryPrize::factorOf(id)) return {id, 1};
    if (reward->integer("type") != RewardType::Equipment) return give(listOfOne(reward));
    auto* pieces = reward->array("value");
    equipment().addEquip(pieces);
    // Several pieces count as one prize, named after the first piece.
    return {pieces->dictionary(0)->integer("itemId"), std::max<int64_t>(std::ssize(*pieces), 1)};
}

}  // namespace

LotteryController* LotteryController::shared() { return PlayerObjects::get<LotteryController>(); }

void LotteryController::parseLotteryData(const Dictionary* data) {
    // Cleared before the check, so empty data leave no old sectors or cards behind.
    m_wheel.clear();
    m_superWheel.clear();
    lotteryInfo = {};
    if (!data || data->empty()) return logInfo("lotteryDataError");

    if (int type = data->integer("type")) lotteryInfo.type = type;
    readAll(data, {{"times1", lotteryInfo.times1}, {"times2", lotteryInfo.times2}, {"updatetime", m_updateTime}});
    logDebug("normal:{},super:{},updateTime:{}", data->text("normal"), data->text("super"), data->text("updatetime"));
    m_wheel = wheelOf(data->text("normal"), {2, 5, 9});
    m_superWheel = wheelOf(data->text("super"), {0, 4, 7});
    // The deck comes before the drawn cards: dealing a new one empties the shown positions, which
    // restoreDrawn reads.
    restoreDeck(data->text("lotteryInfo"));
    restoreDrawn(data->text("rewards"));
}

/// Lays out the cards of the game. If they are those that the player has seen, they keep their order. While the server names
/// none, what he has seen stays remembered.
void LotteryController::restoreDeck(const std::string& cards) {
    auto seen = LotteryPrize::allIn(deviceStore().text(deckKey));
    if (!seen.empty() && cards.empty()) return;
    // Only the order may differ; one changed prize or count makes it a new deck.
    if (!seen.empty() && std::ranges::is_permutation(seen, LotteryPrize::allIn(cards))) lotteryInfo.deck = seen;
    else dealDeck(cards);
}

void LotteryController::restoreDrawn(const std::string& cards) {
    auto shown = numbersIn<int>(deviceStore().text(shownPositionsKey), ",");
    for (auto& [id, count, place] : rowsIn<int, int64_t, int>(cards, "|:", rows::OrMore)) {
        bool isShown = std::ranges::count(shown, place) > 0;
        // The order is the number of ids so far, so the first card gets 0. With "3,7" in the
        // store, the cards at 3 and 7 count as shown.
        lotteryInfo.drawn[place] = {LotteryPrize{id, count}, int(lotteryInfo.drawnIds.size()), isShown};
        lotteryInfo.drawnIds.push_back(id);
    }
    lotteryInfo.hasRewards = !cards.empty();
}

void LotteryController::dealDeck(const std::string& cards) {
    lotteryInfo.deck = LotteryPrize::allIn(cards);
    auto& store = deviceStore();
    store.set(deckKey, cards);
    // What was remembered belongs to the previous deck and would mark cards of the new one as
    // shown.
    for (auto* key : {shownPositionsKey, previewRewardKey, previewKey}) store.set(key, "");
}

void LotteryController::parseLotteryData2(const Dictionary* settings) {
    readPresent(settings->dictionary("lottery_cost"), {{"k1", m_wheelPrice}, {"k2", superWheelPrice}});
    auto* prices = settings->dictionary("lottery_cost2");
    m_cardPrices.clear();
    // The same dictionary also holds the rates "k10" and "k11", so the loop stops at "k9".
    for (size_t card = 1; card <= std::min(cardCount, prices->size()); ++card)
        m_cardPrices.push_back(prices->integer(fmt::format("k{}", card)));
    readAll(prices, {{"k10", m_rate}, {"k11", m_rate2}});
}

void LotteryController::noteTurn(const Dictionary* params) {
    // Asked before the time is read, because the new time changes the answer.
    bool wasFirst = isFirstTime();
    readPresent(params, {{"updatetime", m_updateTime}});
    if (wasFirst && params->has("updatetime")) post(News::firstDrawMade);
}

void LotteryController::lotteryActCmdBack(const Dictionary* params) {
    noteTurn(params);
    lotteryInfo.type = LotteryActInfo::Wheel;
    auto* reward = params->dictionary("rewards");
    // With a count of 0, a reply without a reward has nothing to tell.
    lotteryInfo.wheelPrize = {0, 0};
    if (reward->empty()) return;
    int id = reward->integer("rewardId");
    // A chest starts the cards, any other id comes with a list under "items", and an id of 0 means
    // that the record itself is the reward.
    if (id == LotteryPrize::chest) beginCardGame(params->text("lottery"));
    else lotteryInfo.wheelPrize = give(id != 0 ? reward->array("items") : listOfOne(reward));
    if (!dynamic_cast<LotteryActView*>(popups().getCurrentPopupView())) tellWheelPrize();
}

void LotteryController::tellWheelPrize() const {
    auto [id, count] = lotteryInfo.wheelPrize;
    if (id == LotteryPrize::chest) CCCommonUtils::flyWarning(textFor(Text::lotteryChestWon));
    else if (count > 0)
        CCCommonUtils::flyHintWithDefault(getIcon(id), "", textFor(Text::itemReceived, getLotteryName(id, count)));
}

void LotteryController::beginCardGame(const std::string& cards) {
    lotteryInfo.type = LotteryActInfo::Cards;
    lotteryInfo.wheelPrize = {LotteryPrize::chest, 1};
    lotteryInfo.hasRewards = false;
    lotteryInfo.drawn.clear();
    lotteryInfo.drawnIds.clear();
    dealDeck(cards);
    // dealDeck only sets the values; this writes them out.
    deviceStore().flush();
}

void LotteryController::lotteryAct2CmdBack(const Dictionary* params) {
    auto* reward = params->dictionary("rewards");
    if (reward->integer("rewardId") == 0) return;
    auto prize = giveCard(reward);
    // Takes the multiplier out again: 30 with a multiple of 3 is noted as 10. A multiple of 0
    // counts as 1, and the result is at least 1.
    prize.count = std::max<int64_t>(prize.count / std::max(reward->integer("multiple"), 1), 1);
    // Must precede setReward2Map, which empties this list when the ninth card ends the game.
    lotteryInfo.drawnIds.push_back(prize.id);
    setReward2Map(params->integer("position"), {prize, int(lotteryInfo.drawn.size())});
}

void LotteryController::setReward2Map(int position, const DrawnCard& card) {
    lotteryInfo.drawn[position] = card;
    // Counts positions, so noting the same position twice does not bring the end nearer.
    if (lotteryInfo.drawn.size() >= cardCount) endCardGame();
}

void LotteryController::endCardGame() {
    lotteryInfo.type = LotteryActInfo::Wheel;
    lotteryInfo.superMode = 0;
    lotteryInfo.drawnIds.clear();
}

bool LotteryController::isFirstTime() const { return !isToday(int64_t(m_updateTime / 1000)); }

// The first turn of the day is free, except in super mode.
int LotteryController::getLotteryCost1() const { return !lotteryInfo.superMode && isFirstTime() ? 0 : m_wheelPrice; }

int LotteryController::getLotteryCost2() const {
    // The number of turned cards picks the price: after three, the fourth applies. The index stops
    // at the last price, since all nine cards stay in the map when the game is over.
    return m_cardPrices.empty() ? 0 : m_cardPrices[std::min(lotteryInfo.drawn.size(), m_cardPrices.size() - 1)];
}

std::optional<LotteryPrize> LotteryController::getReward2Map(int position) const {
    if (!lotteryInfo.drawn.contains(position)) return {};
    return lotteryInfo.drawn.at(position).prize;
}

// Nothing in the game calls these.

int LotteryController::getStepByPos(int position) const {
    // The stored order starts at 0, so 1 is added to keep 0 free for a card that was not turned.
    return lotteryInfo.drawn.contains(position) ? lotteryInfo.drawn.at(position).order + 1 : 0;
}

std::optional<int> LotteryController::getStep(const LotteryPrize& prize) {
    // Only a card with a matching prize is marked. If two share it, the first call returns the
    // lower position and the second call the other.
    for (auto& [position, card] : lotteryInfo.drawn)
        if (card.prize == prize && !std::exchange(card.isShown, true)) return position;
    return {};
}

// False once the game has ended, because the ids are gone by then.
bool LotteryController::isMultiReward(int id) const { return !lotteryInfo.drawnIds.empty() && lotteryInfo.drawnIds.back() == id; }

std::optional<LotteryPrize> LotteryController::getRewardInfo(int index) const {
    if (index < 0 || index >= std::ssize(lotteryInfo.deck)) return {};
    return lotteryInfo.deck[size_t(index)];
}
