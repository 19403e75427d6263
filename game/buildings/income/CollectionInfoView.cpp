/*
 * Shows the castle's taxes and collects them. open asks the server first, and the reply runs
 * through updateRef, which hands it to Taxes::take, fills in the amounts and calls refresh. From
 * then on refresh works each second from shared state, so the countdown needs no further request.
 * A tap goes through onCollectClick, which asks the player first when gold is due, to
 * collecCommand, whose reply comes back through updateRef. isEarly and needGold decide between
 * free, decree and gold along the way.
 */
#include "game/buildings/income/CollectionInfoView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/buildings/income/TaxCommands.h"
#include "game/buildings/income/Taxes.h"
#include "game/common/texts/Names.h"
#include "game/hud/UIComponent.h"
#include "game/hud/ViewHelp.h"
#include "game/items/rewards/RewardFlight.h"
#include "game/models/State.h"
#include "game/net/SendAndOpen.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Care.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/Rooms.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/hints/LevelCheck.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool CollectionInfoView::tellIfNotOpenYet() { return tellIfLevelIsTooLow("collection", Text::opensAtLevel); }

void CollectionInfoView::open() {
    if (tellIfNotOpenYet()) return;
    sendAndOpen(new WorldImposeQueryCommand, [](Dictionary* taxes) { openFromPopup<CollectionInfoView>(taxes); });
}

bool CollectionInfoView::init(Dictionary* taxes) {
    if (!taxes || !setLayout("revenue.csb")) return false;
    setTitleName(textFor(Text::castleTaxes));
    updateRef(taxes);
    everySecond(&CollectionInfoView::refresh);
    // The amounts by source come from a reply to the query, so fresh state leads to a new query
    // and not just to refresh.
    follow(News::freshState, &CollectionInfoView::askAgain);
    observeEvent("msg.tool.change", &CollectionInfoView::refresh);
    return true;
}

void CollectionInfoView::bindLayout(LayoutBinder& layout) {
    layout.member("Text_66", m_gain);
    layout.member("m_ownSilver", m_ownSilver);
    layout.member("Text_051", m_ofCastle);
    layout.member("Text_041", m_ofVillages);
    layout.member("Text_056", m_ofAlliance);
    layout.member("Text_062", m_leftToday);
    layout.member("Text_064", m_ready);
    layout.member("Text_065", m_countdown);
    layout.member("Button_1", m_collectButton);
    layout.member("btn_Text1", m_caption);
    layout.member("Image_006", m_priceIcon);
    layout.member("Text_006", m_price);
    layout.handler("onCollectClick", this, &CollectionInfoView::onCollectClick);
}

void CollectionInfoView::onEnter() { hud().setCopyBtnVisible(true, ViewHelp::Taxes); }

void CollectionInfoView::askAgain() {
    sendAndThen(new WorldImposeQueryCommand, this, [this](NetResult* result) { updateRef(result->getParams()); });
}

void CollectionInfoView::updateRef(const Dictionary* taxes) {
    Taxes::take(taxes);
    // Set before refresh, which caps the ready collections by it.
    m_accMaxCount = taxes->integer("accMaxCount");
    int64_t ofCastle = taxes->integer64("castleImposeNum"), ofVillages = taxes->integer64("villageImposeNum"),
            ofAlliance = taxes->integer64("allianceImposeNum");
    m_gain->setString(textFor(Text::taxesBring) + ": " + CC_CMDITOA(ofCastle + ofVillages + ofAlliance));
    m_ofCastle->setString(CC_CMDITOA(ofCastle));
    m_ofVillages->setString(CC_CMDITOA(ofVillages));
    m_ofAlliance->setString(CC_CMDITOA(ofAlliance));
    refresh();
}

// Needs no reply: it works from the state, the tools, the clock and m_accMaxCount, so it can run
// each second and whenever the player's items change.
void CollectionInfoView::refresh() {
    int left = Taxes::leftToday();
    bool early = isEarly();
    m_ownSilver->setString(CC_CMDITOA(state().resourceInfo.silver));
    m_leftToday->setString(shareText(left, state().canImposeCount));
    m_ready->setString(shareText(Taxes::readyCount(m_accMaxCount), m_accMaxCount));
    // A decree makes needGold 0, so an early collection that it pays for keeps the green button.
    m_collectButton->setBackground(CCLoadSprite::getSF(early && needGold() > 0 ? "bnt_02.png" : "btn_green3.png"));
    m_collectButton->setEnabled(left > 0);
    m_caption->setString(textFor(left == 0 ? Text::taxesDoneForToday : early ? Text::collectTaxesEarly : Text::collectTaxes));
    // When it is early the caption moves up, as the price is shown too: on a button 60 high it
    // sits at 30 + 17 = 47, otherwise at 32.
    m_caption->setPositionY(m_collectButton->getContentSize().height / 2 + (early ? 17 : 2));
    m_countdown->setVisible(early);
    m_priceIcon->setVisible(early);
    m_price->setVisible(early);
    if (early) showPrice();
}

void CollectionInfoView::showPrice() {
    int gold = needGold(), decrees = 1;  // the player gives a decree in place of gold while he has one
    m_countdown->setString(CC_SECTOA(Taxes::secondsToNext()));
    showIcon(m_priceIcon, gold > 0 ? "ui_gold.png" : CCCommonUtils::getIcon(Taxes::decreeItem), 32);
    m_price->setString(CC_CMDITOA(gold > 0 ? gold : decrees));
}

void CollectionInfoView::onCollectClick() {
    // A price of 0 covers both a ready collection and one paid with a decree, so neither brings up
    // the question. The dialog gets needGold as a function and not as a number, since the price
    // can drop to 0 while it is open.
    if (needGold() == 0) return collecCommand();
    playSoundEffect("currency");
    YesNoDialog::showButtonAndGold(textFor(Text::askToCollectEarly), Callback::create(this, &CollectionInfoView::collecCommand),
                                   textFor(Text::collectTaxesEarly), [this] { return needGold(); });
}

/// Collects the taxes. The price is taken anew: a collection may have become ready while the player thought about it.
void CollectionInfoView::collecCommand() {
    int gold = needGold();
    if (tellIfTooLittleGold(gold)) return;
    // The reply changes the state that needGold reads, so the price paid is captured before
    // sending.
    sendAndWait(new WorldImposeCommand(gold), m_collectButton, this,
                [this, gold](NetResult* result) { CommandSuccess(result, gold > 0); });
}

void CollectionInfoView::CommandSuccess(NetResult* result, bool wasPaid) {
    playSoundEffect(wasPaid ? "diamonds" : "currency");
    updateRef(result->getParams());
    // Asked after updateRef, so it goes by the counts in the reply.
    if (isEarly()) keepTapsUntilLanded();  // the button takes a decree now
}

// With none left today nothing is early. Two left and none ready gives true; two left and one
// ready gives false.
bool CollectionInfoView::isEarly() const { return Taxes::leftToday() > 0 && Taxes::readyCount(m_accMaxCount) == 0; }
int CollectionInfoView::needGold() const { return isEarly() ? Taxes::goldForEarlyOne() : 0; }
