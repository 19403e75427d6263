/*
 * Shows the donations that each alliance level offers and sends the one the player taps. Opening
 * the view requests the levels, and News::donationsCame brings them back as rows, three for each
 * level. A row decides for itself whether it is locked or too dear, and sends its command with the
 * price attached as an advance. News::donated then updates the standing and thanks the player,
 * while changes to resources or goods only refresh the rows.
 */
#include "game/alliance/economy/AllianceDonateView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/commands/EconomyCommands.h"
#include "game/alliance/economy/AllianceLevelText.h"
#include "game/alliance/News.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/Resources.h"
#include "game/common/texts/Names.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/hud/UIComponent.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/kingdom/ranks/AllianceDonateRankView.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/Dialogs.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

using DonationKind = DonationCommand::Kind;
using enum DonationCommand::Kind;

// Ties a way of paying to the key it has in the level's data and to the message for a player who
// has too little.
struct Currency {
    const char* key;  // of the price in a level; those of the gains begin with it
    const char* shortage;
};
// Indexed directly by DonationKind, so the order must match the enum's values. Item finds its
// price under "stone", although it is paid in VeteransBadge items.
constexpr Currency currencies[] = {
    {"wood", Text::notEnoughWood}, {"diamond", Text::notEnoughGold}, {"stone", Text::notEnoughDonationItems}};  // by kind

// Meant for Gold and Wood only: Item would come out as Wood, which is why the callers deal with
// Item first.
int resourceOf(DonationKind kind) { return kind == Gold ? Resource::Gold : Resource::Wood; }

bool canPay(DonationKind kind, int price) {
    // Items are counted in the player's bag, the other two kinds among his resources.
    if (kind == Item) return toolOf(ItemId::VeteransBadge).getCNT() >= price;
    return CCCommonUtils::isEnoughResourceByType(resourceOf(kind), price);
}

// Must charge the same thing that canPay checks, or a donation could pass the check and take
// something else.
AdvancePayment* pay(DonationKind kind, int price) {
    return kind == Item ? AdvancePayment::ofItems(ItemId::VeteransBadge, price)
                        : AdvancePayment::ofResources({{resourceOf(kind), price}});
}

std::string iconOf(DonationKind kind) {
    if (kind == Item) return CCCommonUtils::getIcon(ItemId::VeteransBadge);
    return CCCommonUtils::getResourceIconByType(resourceOf(kind));
}

std::string shortageOf(DonationKind kind) {
    // The item's name is passed for every kind, so that one call serves all three messages.
    return textFor(currencies[kind].shortage, CCCommonUtils::getNameById(std::to_string(ItemId::VeteransBadge)));
}

/// One of the three ways to donate at a level.
class AllianceDonateCell : public ListRow {
public:
    AllianceDonateCell() { setLayout("allance_donatecell.csb"); }

    void setData(const Dictionary* level, DonationKind kind) {
        constexpr Color3 lightRed{255, 91, 91};
        std::string key = currencies[kind].key;
        m_kind = kind;
        m_level = level->integer("donate_lev");
        m_price = level->integer(key);
        // Gold, for instance, reads "diamond_add_honor" and "diamond_add_point". The two values
        // fill DonationGains by position, so their order matters.
        m_gains = {level->integer64(key + "_add_honor"), level->integer64(key + "_add_point")};
        // A level without a non-zero "active" is shown as locked, with the alliance level it needs
        // in place of the invitation to tap.
        m_isUnlocked = level->integer("active") != 0;
        m_allianceLevel = level->integer("alliance_lev");

        showIcon(m_icon1, iconOf(kind), 50);
        m_textFeiyong->setString(textFor(Text::priceBeforeAmount) + CC_CMDITOA(m_price));
        m_textFeiyong->setColor(canPay(kind, m_price) ? inkColor : missingInkColor);
        m_text1->setString(CC_CMDITOA(m_gains.alliancePoints));
        m_text2->setString(CC_CMDITOA(m_gains.contribution));
        m_plate->setVisible(m_isUnlocked);
        // Grey only hints at the shortage: the row can still be tapped, and onTapped then says
        // what is missing.
        m_plate->setGrey(!canPay(kind, m_price));
        m_lockedPlate->setVisible(!m_isUnlocked);
        m_textShuoming->setString(m_isUnlocked ? textFor(Text::tapToDonate) : allianceLevelNeededText(m_allianceLevel));
        m_textShuoming->setColor(m_isUnlocked ? white : lightRed);
    }

    void onTapped() override {
        playSoundEffect("diamonds");
        // The lock is checked before the price, so a player who fails both is told about the
        // alliance level.
        if (!m_isUnlocked) return CCCommonUtils::tellInDialog(allianceLevelTooLowText(m_allianceLevel));
        // Checked again at the tap, because the player's stock may have changed since the row was
        // filled.
        if (!canPay(m_kind, m_price)) return CCCommonUtils::tellInDialog(shortageOf(m_kind));
        Waiting waiting;
        CommandBase* command = nullptr;
        // The item command takes no kind, as it stands for a single one; wood and gold share the
        // other command.
        if (m_kind == Item) command = new AllianceItemDonateCommand(m_level, m_gains);
        else command = new AllianceDonateCommand(m_level, m_kind, m_gains);
        // The advance has to be attached before sending, since sendAndRelease gives up the command
        // and the pointer must not be used after it.
        command->setAdvance(pay(m_kind, m_price));
        command->sendAndRelease();
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("icon_1", m_icon1);
        layout.member("Text_feiyong", m_textFeiyong);
        layout.member("Text_2", m_text2);
        layout.member("Text_1", m_text1);
        layout.members(BY_NAME(m_plate, m_lockedPlate));
        layout.member("Text_shuoming", m_textShuoming);
    }

    DonationKind m_kind = Wood;
    int m_level = 0, m_price = 0, m_allianceLevel = 0;
    DonationGains m_gains;
    bool m_isUnlocked = false;
    CCSafeObject<Node> m_icon1;
    /// The price, the player's gain, the alliance's gain, and what a tap is for.
    CCSafeObject<Label> m_textFeiyong, m_text2, m_text1, m_textShuoming;
    CCSafeObject<NineSlice> m_plate, m_lockedPlate;
};

}  // namespace

bool AllianceDonateView::init() {
    if (!setLayout("allance_donate.csb")) return false;
    alliances().closeWithMembership(this);
    m_list = ListView::create(m_panel1);
    fillBy(&AllianceDonateView::askForLevels);
    // The rows are built from this news, not from a callback of the request.
    observe(News::donationsCame, &AllianceDonateView::updateDonateInfo);
    observe(News::donated, &AllianceDonateView::updateDonateBack);
    // Resources cover wood and gold, and goods cover the badges, so either change can alter what
    // the player can afford.
    refillAfter(this, StateKind::Resources | StateKind::Goods, &AllianceDonateView::showPrices);
    refillAfter(this, StateKind::Alliance, &AllianceDonateView::showStanding);
    return true;
}

void AllianceDonateView::bindLayout(LayoutBinder& layout) {
    layout.member("Text_1", m_text1);
    layout.member("Text_2", m_text2);
    layout.member("Text_3", m_text3);
    layout.member("Text_4", m_text4);
    layout.member("Panel_1", m_panel1);
    layout.handler("onRankingClick", this, &AllianceDonateView::onRankingClick);
}

void AllianceDonateView::onEnter() {
    hud().showResourceBar(true);
    hud().setDragonNodeVisible(true);
}

void AllianceDonateView::askForLevels() {
    // The points already known are shown at once, before the server answers.
    showStanding();
    sendAndWait(new AllianceDonateFreshCommand, this);
}

void AllianceDonateView::updateDonateInfo(const Dictionary& params) {
    showStanding();
    auto* levels = params.as<Array>("donateConfig");
    // An answer without "donateConfig" still updates the standing but leaves the present rows
    // alone.
    if (!levels) return;
    ListRows rows;
    for (auto* level : recordsOf(levels))
        for (DonationKind kind : {Wood, Gold, Item}) rows.add<AllianceDonateCell>(level, kind);
    m_list->show(std::move(rows));
}

void AllianceDonateView::updateDonateBack() {
    showStanding();
    m_text4->setString(textFor(Text::donationThanks));
}

// Works on the rows that are there and does not ask the server for the levels again.
void AllianceDonateView::showPrices() { m_list->refresh(); }

// Called on opening, after both kinds of news and after changes to the alliance, so the three
// labels are written in one place.
void AllianceDonateView::showStanding() {
    m_text1->setString(textFor(Text::contributionAmount, CC_CMDITOA(ownAlliance().accPoint)));
    m_text2->setString(textFor(Text::alliancePointsAmount, CC_CMDITOA(ownAlliance().alliancepoint)));
    // Anything below 1 counts as none left, so a negative number is never displayed.
    m_text3->setString(player().remainNum < 1 ? textFor(Text::noDonationsLeft)
                                              : textFor(Text::donationsLeftToday, CC_ITOA(player().remainNum)));
}

void AllianceDonateView::onRankingClick() {
    playSoundEffect("currency");
    openFullView(AllianceDonateRankView::create());
}
