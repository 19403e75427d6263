/*
 * Shows one research of the alliance and sends the player's donations to it. Filling draws what
 * the model holds, then asks the academy for new options if the held ones are out of date; the
 * news of an answer redraws the options, stars, progress and pause alone. A tapped option has to
 * pass the checks in onSendDonate before its number goes to the academy. The bar follows the model
 * with a counter of its own, which update moves frame by frame.
 */
#include "game/alliance/economy/AllianceScienceDonateView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/economy/AllianceSciences.h"
#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/Percent.h"
#include "game/common/Resources.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/use/UseResToolView.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/city/ScienceInfo.h"
#include "game/net/Waiting.h"
#include "game/research/News.h"
#include "game/research/ScienceController.h"
#include "game/texts/alliance/AllianceEconomy.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/TextColors.h"

using namespace engine;
using AllianceSciences::Stage;

// A donation button with its price and what it brings. It keeps no option, so show has to be
// called again after each change.
class AllianceScienceDonateView::OptionRow : public CCAniNode {
public:
    explicit OptionRow(std::function<void()> onDonate) {
        setLayout("AllScienceOption");
        setAnchorPoint({});
        onTap(m_btn, onDonate);
    }

    void show(const AllianceSciences::Option& option) {
        constexpr Color3 grey{130, 130, 130};
        constexpr Size amountRoom{130, 34}, sentenceRoom{290, 64};
        // Three cases follow. With an amount, the row shows price and gains; offered without one,
        // an enabled button stays blank and onSendDonate drops its tap; not offered, a disabled
        // button carries a grey sentence in the larger room.
        bool isKnown = option.isOffered && option.amount > 0;
        m_btn->setEnabled(option.isOffered);
        m_selNode->setVisible(isKnown);
        m_resIcon->setVisible(isKnown);
        m_donateLabel->setDimensions(isKnown ? amountRoom : sentenceRoom);
        if (!isKnown) {
            m_donateLabel->setString(option.isOffered ? "" : textFor(Text::donationLocked));
            return m_donateLabel->setColor(grey);
        }
        showIcon(m_resIcon, CCCommonUtils::getResourceIconByType(option.resource), 56);
        m_donateLabel->setString(CC_CMDITOA(option.amount));
        // Judges the amount alone. Gold for ending a pause is added in onSendDonate, so an amount
        // in the ink colour can still be refused there.
        m_donateLabel->setColor(CCCommonUtils::isEnoughResourceByType(option.resource, option.amount) ? inkColor
                                                                                                      : missingInkColor);
        m_conLabel->setString(CC_CMDITOA(option.contribution));
        m_proLabel->setString(CC_CMDITOA(option.progress));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.members(BY_NAME(m_resIcon, m_donateLabel, m_selNode, m_conLabel, m_proLabel, m_btn));
    }

    CCSafeObject<Node> m_resIcon, m_selNode;
    CCSafeObject<Label> m_donateLabel, m_conLabel, m_proLabel;
    CCSafeObject<ControlButton> m_btn;
};

bool AllianceScienceDonateView::init(int scienceId) {
    if (!setLayout("AllianceScienceDonateView")) return false;
    m_scienceId = scienceId;
    // Starts level with the model, so that opening the popup does not count up from 0; later gains
    // do.
    m_shownProgress = science().currentPro;
    alliances().closeWithMembership(this);
    addOptions();
    fillBy(&AllianceScienceDonateView::fill);
    // Uses showState and not fill, so a change of the alliance does not start another refresh of
    // the options.
    refillAfter(this, StateKind::Alliance, &AllianceScienceDonateView::showState);
    observe(News::researchDonationAnswered, &AllianceScienceDonateView::onRefreshData);
    everySecond(&AllianceScienceDonateView::showPause);
    return true;
}

void AllianceScienceDonateView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_panelNode, m_longTouchNode, m_mainNode, m_shortTouchNode, m_nameLabel, m_iconNode, m_desLabel,
                           m_curNumLabel, m_nextLabel, m_nextNumLabel, m_starNode, m_jianTouSpr, m_bar, m_barLabel, m_readyLabel,
                           m_longNode, m_optionsNode, m_coolNode, m_coolTimeLabel));
}

// Runs while the counter lags behind, then unschedules itself. The min stops it at the goal, and
// also takes it straight down when the model has dropped, say from 900 to 40.
void AllianceScienceDonateView::update(float) {
    m_shownProgress = std::min(m_shownProgress + m_step, science().currentPro);
    if (m_shownProgress == science().currentPro) unscheduleUpdate();
    showProgress();
}

const AllianceScienceInfo& AllianceScienceDonateView::science() const { return AllianceSciences::get(m_scienceId); }

void AllianceScienceDonateView::showScience() {
    auto bonus = rowFor(m_scienceId)->text("destip");
    bool isMastered = AllianceSciences::stageOf(science()) == Stage::Mastered;
    m_nameLabel->setString(textFor(science().name));
    showIcon(m_iconNode, science().icon + ".png", 130);
    m_desLabel->setString(textFor(science().description));
    m_curNumLabel->setString(textFor(bonus, science().para2));
    m_nextLabel->setVisible(!isMastered);
    m_nextNumLabel->setString(isMastered ? "" : textFor(bonus, science().nextPara2));
    // The number of stars can differ from the last time, so the bar is made anew. It still lacks
    // its progress here, so onRefreshData must follow, as in showState.
    m_starNode->removeAllChildren();
    m_stars = CCStarBar::createStarBar(science().donate);
    m_starNode->addChild(m_stars);
}

/// Shows the long form with its options, or the short one for a research that takes no donations. Whoever has just filled the
/// last star may go on tapping where the options stood: that closes nothing.
void AllianceScienceDonateView::showForm() {
    bool isLong = AllianceSciences::stageOf(science()) == Stage::Donating;
    m_longNode->setVisible(isLong);
    m_longTouchNode->setVisible(isLong);
    m_shortTouchNode->setVisible(!isLong);
    m_hasOffered |= isLong;
    closeOnTapOutside(m_hasOffered ? m_panelNode.get() : m_shortTouchNode);
    m_readyLabel->setVisible(AllianceSciences::stageOf(science()) == Stage::StarsFull);
    m_mainNode->setPositionY(isLong ? 0 : -150);
}

void AllianceScienceDonateView::addOptions() {
    for (int number : {1, 2, 3}) {
        auto* row = m_options.emplace_back(make<OptionRow>([this, number] { onSendDonate(number); }));
        // With rows 80 high, the three stand at 0, -80 and -160. m_options keeps bare pointers,
        // which last as long as m_optionsNode holds the rows.
        row->setPositionY(float(1 - number) * row->getContentSize().height);
        m_optionsNode->addChild(row);
    }
}

void AllianceScienceDonateView::fill() {
    showState();
    if (!academy().areOptionsCurrent(m_scienceId)) academy().startDonateRefresh(m_scienceId);
}

/// Shows all anew: allies' donations may have filled the stars, or the research may have been done.
void AllianceScienceDonateView::showState() {
    showScience();
    showForm();
    onRefreshData();
}

// Needs the star bar that showScience makes. After an answer this runs alone, so the form and the
// texts stay as they are until showState runs.
void AllianceScienceDonateView::onRefreshData() {
    constexpr int steps = 10;
    constexpr float firstStarX = -130, starDistance = 65;
    for (int number = 1; auto* row : m_options) row->show(AllianceSciences::optionOf(science(), number++));

    auto stage = AllianceSciences::stageOf(science());
    if (stage == Stage::Mastered) m_stars->setProgress(science().donate, 1, true);
    else m_stars->setProgress(science().star, float(science().currentPro), stage != Stage::Donating);
    // Stars 0 and 1 both put the arrow at -130, star 3 at 0 and star 5 at 130.
    m_jianTouSpr->setPositionX(firstStarX + float(std::max(science().star - 1, 0)) * starDistance);

    // A tenth of the gap, rounded up: 95 gives 10 and takes ten frames. The least step is 1, even
    // for no gap or a negative one, so that update can reach the goal and stop.
    m_step = std::max<int64_t>((science().currentPro - m_shownProgress + steps - 1) / steps, 1);
    scheduleUpdate();
    showProgress();
    showPause();
}

void AllianceScienceDonateView::showProgress() {
    m_barLabel->setString(shareText(m_shownProgress, science().needPro));
    m_bar->setPercent(percentOf(m_shownProgress, science().needPro));
}

// The countdown appears while a pause runs, even if donations are still accepted; its colour
// changes when the pause is long or blocks them.
void AllianceScienceDonateView::showPause() {
    constexpr Color3 calm{34, 252, 255};
    int64_t left = AllianceSciences::secondsOfPause();
    m_coolNode->setVisible(left > 0);
    if (left <= 0) return;
    m_coolTimeLabel->setString(CC_SECTOA(left));
    m_coolTimeLabel->setColor(AllianceSciences::isPauseLong() ? missingColor : calm);
}

// The question about the pause comes last, so that nobody is asked to pay for its end while the
// option itself is out of reach.
void AllianceScienceDonateView::onSendDonate(int number) {
    if (auto left = AllianceSciences::secondsToFirstDonation(); left > 0)
        return CCCommonUtils::flyWarning(textFor(Text::tooNewToDonate, CC_SECTOA(left)));
    auto option = AllianceSciences::optionOf(science(), number);
    if (option.amount < 1) return;
    bool mustPause = AllianceSciences::mustPause();
    // For an option that costs gold, both payments draw on the same store: 50 for the gift and 12
    // for the pause need 62. With other resources, onCostCDDonate checks the gold.
    int goldForPause = mustPause && option.resource == Resource::Gold ? AllianceSciences::goldToEndPause() : 0;
    if (!CCCommonUtils::isEnoughResourceByType(option.resource, option.amount + goldForPause))
        return showWayToMore(option.resource);
    if (mustPause) {
        // Hands over the function and not a number, because the price falls as the pause runs
        // down. The tapped option is not passed on to onCostCDDonate.
        auto* dialog = YesNoDialog::showButtonAndGold(textFor(Text::askToEndPause),
                                                      Callback::create(this, &AllianceScienceDonateView::onCostCDDonate),
                                                      textFor(Text::endDonationPause), AllianceSciences::goldToEndPause);
        if (dialog) dialog->holdsWhile(AllianceSciences::mustPause);
        return;
    }

    // The gain is made into text now, since the research may offer other options by the time this
    // is called.
    auto* thank = Callback::create(this, [number, gain = CC_CMDITOA(option.contribution)](Object*) {
        float aboveOptions = number == 1 ? 100 : 250;  // the thanks rise from the button that was tapped
        CCCommonUtils::flyHint("Contribution_icon.png", "", textFor(Text::donationGains, gain, gain), aboveOptions, false);
    });
    academy().startDonate(m_scienceId, number, thank);
}

void AllianceScienceDonateView::showWayToMore(int resource) {
    // Takes Wood to Food as one unbroken range of numbers; a resource numbered between them would
    // open the same view.
    if (resource >= Resource::Wood && resource <= Resource::Food) {
        openFromPopup<UseResToolView>(resource);
    } else if (resource == Resource::Gold) {
        YesNoDialog::gotoPayTips();
    } else {
        CCCommonUtils::flyWarning(textFor(Text::notEnoughToDonate));
    }
}

// Works out the price again, as the pause has gone on while the dialog was open.
void AllianceScienceDonateView::onCostCDDonate() {
    Waiting waiting;
    if (CCCommonUtils::isEnoughResourceByType(Resource::Gold, AllianceSciences::goldToEndPause())) academy().costCDDonate();
    else YesNoDialog::gotoPayTips();
}
