/*
 * Runs the row of offer buttons that folds out on the main screen, and the events button beside
 * it. Each button is driven by an Offer, a record of functions that say whether it is on, wants
 * attention, has time left, and what a tap opens. pushAllCells asks these functions again every
 * second and after certain news, then lays out the buttons that are on. A tap on the handle flips
 * m_isOpen, which decides whether the row is shown at all.
 */
#include "game/store/offers/MainButtonsView.h"

#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/events/ActivityController.h"
#include "game/events/News.h"
#include "game/events/PortActController.h"
#include "game/events/signin/NewPlayerQianDaoView.h"
#include "game/events/views/ActivityListView.h"
#include "game/models/GlobalData.h"
#include "game/models/items/PurchaseInfo.h"
#include "game/models/State.h"
#include "game/purchase/News.h"
#include "game/store/gold/NewGoldChangeView.h"
#include "game/store/gold/PayOneInfoView.h"
#include "game/store/GoldPacks.h"
#include "game/store/News.h"
#include "game/store/offers/RepayController.h"
#include "game/store/offers/RepayView.h"
#include "game/texts/items/GoldStore.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// Whatever is left out when an offer is written down keeps its default: on, without a red mark,
// still and without a countdown. Designated initialisers must name the fields in the order they
// have here.
struct Offer {
    const char *picture, *name;
    std::function<bool()> isOn = [] { return true; }, wantsAttention = [] { return false; };
    std::function<void()> open;
    std::function<const char*()> loop = nullptr;  // the timeline that it plays; without one it stands still
    bool glitters = false;
    std::function<int64_t()> secondsLeft = nullptr;  // shown on the picture
};

bool hasMonthReward() {
    return std::ranges::any_of(state().monthCardList, [](auto& entry) { return entry.second->isAlreadyReward(); });
}

const char* wobble() { return "1"; }

// Gives the name of a timeline and is asked again at each refresh, so the button changes its
// movement when a card starts or runs out.
const char* pulseWhileCardRuns() {
    bool runs = std::ranges::any_of(state().monthCardList, [](auto& entry) { return entry.second->canReward(); });
    return runs ? "2" : wobble();
}

bool hasEventReward() { return events().findEvent(ActivityListView::hasReward); }

Offer giftIcon() {
    // Starts as false. It is shared because both functions below are copied along with the Offer,
    // and a tap through one copy must be seen by the other. It lives as long as the button, so the
    // mark may return with a new view.
    auto wasTapped = std::make_shared<bool>();
    // The mark needs at least one pack that meets the condition, and goes for good at the first
    // tap.
    auto isNews = [=] { return !*wasTapped && !GoldPacks::where(&GoldExchangeItem::isCondition).empty(); };
    auto open = [=] {
        *wasTapped = true;
        openFullView(NewGoldChangeView::create(NewGoldChangeView::Offers));
    };
    return {.picture = "item922.png",
            .name = Text::hudOffers,
            .wantsAttention = isNews,
            .open = open,
            .loop = pulseWhileCardRuns,
            .glitters = true};
}

// The first entry stands furthest right, as the row is laid out leftwards.
// MainButtonsView::showPartical also relies on there being a first one.
std::vector<Offer> offers() {
    return {
        giftIcon(),
        {.picture = "item302.png",
         .name = Text::hudPlenty,
         .isOn = [] { return repayEvents().isBegin(); },
         .open = [] { openFullView(RepayView::create()); },
         .secondsLeft = [] { return repayEvents().getSecondsLeft(); }},
        {.picture = "offer_card.png",
         .name = Text::hudMonthCard,
         .wantsAttention = hasMonthReward,
         .open = [] { openFullView(NewGoldChangeView::create(NewGoldChangeView::MonthCards)); },
         .loop = pulseWhileCardRuns},
        {.picture = "item921.png",
         .name = Text::hudFirstGift,
         .isOn = [] { return player().payTotal <= 0 && state().firstPayInfo.firstPayReward; },
         .open = [] { openPopup(PayOneInfoView::create()); },
         .loop = wobble,
         .glitters = true},
        {.picture = "item931.png",
         .name = Text::hudSevenDays,
         .isOn = [=] { return !port().newPlayerRewards.empty(); },
         .wantsAttention = [=] { return port().newPlayerSigned == 0; },
         .open = [] { openFullView(NewPlayerQianDaoView::create()); },
         .loop = wobble},
    };
}

}  // namespace

class OfferButton : public CCAniNode {
public:
    // Sets what stays the same for the life of the button; whatever can change is left to refresh.
    explicit OfferButton(Offer offer) : m_offer(std::move(offer)) {
        setLayout("PayOneCell");
        setAnchorPoint({0, 0});
        showIcon(m_picNode, m_offer.picture, 54);
        m_nameLab->setString(textFor(m_offer.name));
        m_timeNode->setVisible(m_offer.secondsLeft != nullptr);
        if (m_offer.glitters) showSparks(m_glitterNode, {"lingzhu_044"});
        onTap(this, &OfferButton::onClickReward);
    }

    /// Shows the offer as it is now. False when there is nothing to offer.
    bool refresh() {
        // Returns before the other functions are asked, so a button that is off keeps its last
        // look until it is on again.
        if (!m_offer.isOn()) return false;
        m_redSpr->setVisible(m_offer.wantsAttention());
        if (m_offer.secondsLeft) m_timeLab->setString(CCCommonUtils::changeTimeAddUnit(m_offer.secondsLeft()));
        // Plays only when the timeline differs from the current one. Starting it at each refresh
        // would throw it back to its beginning every second.
        if (m_offer.loop && getAnimationManager()->current() != m_offer.loop()) getAnimationManager()->play(m_offer.loop());
        return true;
    }

    /// Shows the sparks, or hides them. Only for `MainButtonsView::showPartical`, which nothing calls.
    void showPartical(bool shown) {
        // Sparks are added only to an empty node, so asking twice does not double them.
        if (!shown) m_aniNode->removeAllChildren();
        else if (m_aniNode->getChildren().empty()) showSparks(m_aniNode, {"Rose_3", "VIPGlow_3"});
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_picNode, m_aniNode));
        layout.member("chaozhi_texiao", m_glitterNode);
        layout.member("nameLab", m_nameLab);
        layout.member("timeNode", m_timeNode);
        layout.member("timeLab", m_timeLab);
        layout.member("redSpr", m_redSpr);
    }

    void onClickReward() {
        // A tap does nothing while another view is open, so two views are not stacked by quick
        // taps.
        if (isAnyViewOpen()) return;
        playSoundEffect("currency");
        m_offer.open();
    }

    Offer m_offer;
    CCSafeObject<Node> m_picNode, m_glitterNode, m_aniNode, m_timeNode;
    CCSafeObject<Label> m_nameLab, m_timeLab;
    CCSafeObject<Sprite> m_redSpr;
};

MainButtonsView* MainButtonsView::create() { return makeInitialised<MainButtonsView>(); }

bool MainButtonsView::init() {
    if (!setLayout("MainButtons")) return false;
    // Kept out of m_buttons, so it has its own place and does not fold away with the others.
    m_events = make<OfferButton>(
        Offer{.picture = "icon_flag.png", .name = Text::eventsTitle, .wantsAttention = hasEventReward, .open = [] {
                  events().openActivityView();
              }});
    m_activeNode->addChild(m_events);
    for (auto& offer : offers()) m_slots->addChild(m_buttons.emplace_back(make<OfferButton>(offer)));

    onTap(m_MainButtonSpr, &MainButtonsView::onHandleTap);
    // These news spare the player the wait for the next tick; the timer covers changes that none
    // of them reports, such as an offer running out.
    for (auto news : {News::repaymentChanged, News::firstPaymentMade, News::newcomerRewardClaimed})
        observe(news, &MainButtonsView::pushAllCells);
    everySecond(&MainButtonsView::pushAllCells);
    return true;
}

void MainButtonsView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_activeNode, m_MainButtonSpr, m_arrow, m_slots));
}

// Defaulted here and not in the class, because OfferButton is a complete type only from its
// definition above.
MainButtonsView::~MainButtonsView() = default;

void MainButtonsView::showPartical(bool shown) { m_buttons.front()->showPartical(shown); }

void MainButtonsView::pushAllCells() {
    m_events->refresh();
    float x = 0;
    for (auto& button : m_buttons) {
        // While the row is folded the refresh is skipped, so its buttons do no work each second.
        button->setVisible(m_isOpen && button->refresh());
        // The width is taken off before the button is placed, so the row grows to the left from 0.
        // With widths of 80 the first two stand at -80 and -160, and a hidden button leaves no
        // gap.
        if (button->isVisible()) button->setPositionX(x -= button->getContentSize().width);
    }
}

void MainButtonsView::onHandleTap() {
    m_isOpen = !m_isOpen;
    m_arrow->setRotation(m_isOpen ? 0 : 180);
    // Comes before the animation, so the buttons are already in place when the row stretches from
    // nothing to full width. When folding, they are hidden by now and the stretch is not seen.
    pushAllCells();
    m_slots->setScaleX(0);
    m_slots->runAction(actions::scaleTo(0.15f, 1));
}
