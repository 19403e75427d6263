/*
 * Holds what the wheel and the cards share: texts for money and price, the way to the shop, the
 * sending of a draw and the picture of a prize. The lottery's type is turned into one Money record
 * by moneyOf(), and the other functions work from that, so they need not know which currency they
 * handle. A draw goes out at once if the player's own money covers it, and otherwise only after he
 * has agreed to pay gold.
 */
#include "game/events/lottery/LotteryDraws.h"

#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/events/commands/LotteryCommands.h"
#include "game/events/LotteryController.h"
#include "game/items/use/UseToolView.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/Resources.h"
#include "game/texts/events/EventScreens.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/pictures/Sprites.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

struct Money {
    const char* name;
    int64_t owned, price;
    // Gold for one missing chip or diamond; it may be a fraction.
    float goldEach;
};

// Reads the amounts afresh at each call, so a record should not be kept across a draw. Any type
// but Wheel gets the diamonds.
Money moneyOf(LotteryActInfo::Type type) {
    auto& store = state().resourceInfo;
    if (type == LotteryActInfo::Wheel) return {Text::lotteryChips, store.chip, lottery().getLotteryCost1(), lottery().getRate()};
    return {Text::lotteryDiamonds, store.diamond, lottery().getLotteryCost2(), lottery().getRate2()};
}

std::string amountText(int64_t amount, const Money& money) { return CC_CMDITOA(amount) + " " + textFor(money.name); }

void sendDraw(LotteryActInfo::Type type, int position, bool useGold) {
    sendAndWait(new LotteryActCommand(type, position, useGold));
}

}  // namespace

std::string lotteryMoneyText(LotteryActInfo::Type type) {
    auto money = moneyOf(type);
    return textFor(Text::lotteryChipsOwned, textFor(money.name), CC_CMDITOA(money.owned));
}

std::string lotteryPriceText(LotteryActInfo::Type type) {
    auto money = moneyOf(type);
    return money.price == 0 ? textFor(Text::lotteryIsFree) : amountText(money.price, money);
}

void openLotteryShop(LotteryActInfo::Type type) {
    playSoundEffect("currency");
    auto* items = type == LotteryActInfo::Wheel ? "lottery.buy1" : "lottery.buy2";
    openFullView(UseToolView::create(items, nullptr, moneyOf(type).name));
}

void startLotteryDraw(LotteryActInfo::Type type, int position) {
    if (lottery().getSendCMD()) return;
    auto money = moneyOf(type);
    // Zero or less means the player can pay, which also covers a free draw.
    int64_t missing = money.price - money.owned;
    if (missing <= 0) return sendDraw(type, position, false);

    // Rounded up, so a fraction costs a whole gold: 3 missing at 0.5 each make 1.5, and 2 is
    // asked.
    int gold = int(std::ceil(float(missing) * money.goldEach));
    // The question appears only if there is enough gold. The draw is sent from the dialog's
    // callback, which holds copies because this function has returned by then.
    if (!tellIfTooLittleGold(gold))
        YesNoDialog::show(
            textFor(Text::askGoldForLottery, amountText(missing, money)), [=] { sendDraw(type, position, true); }, gold);
}

void showLotteryPrize(Node* holder, const LotteryPrize& prize, float size) {
    auto addLabel = [holder](Label* label, float y) {
        label->setAnchorPoint({0.5f, 0.5f});
        label->setPosition(0, y);
        holder->addChild(label);
    };
    // A multiplier is drawn as text instead of an icon. The holder is emptied first, so that no
    // earlier picture stays behind the label.
    if (LotteryPrize::factorOf(prize.id)) {
        holder->removeAllChildren();
        auto* factor = LotteryPrizes::getLabelBMfont(prize.id);
        CCCommonUtils::setSpriteMaxSize(factor, size, true);
        return addLabel(factor, 0);
    }
    LotteryPrizes::addCountInfo(showIcon(holder, LotteryPrizes::getLotteryIcon(prize.id), size), prize);
    // A single piece gets no number. The label is centred on the lower edge of the picture: at y =
    // -33 for a size of 66.
    if (prize.count > 1) addLabel(Label::create(shortAmount(double(prize.count)), "Arial_Bold_Border.fnt", 20), -size / 2);
}
