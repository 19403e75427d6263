/*
 * Lets the king pick a flag from a list and sends it as the kingdom's banner. The list is shown at
 * once, and the banner in use is marked when its reply arrives. Taps come back as news to
 * choose(), which redraws the list and sets the button. A change is sent only after the king
 * confirms it.
 */
#include "game/kingdom/court/CountryChooseFlagView.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/kingdom/News.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Cards.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/CountryFlagCell.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

bool CountryChooseFlagView::init() {
    if (!setLayout("CountryChooseFlagView")) return false;
    setTitleName(textFor(Text::kingdomBanner));
    m_list = ListView::create(m_listContainer);
    // Needs m_list, which is made just above, and fills it without waiting for the server.
    choose("");
    observe(News::kingdomFlagTapped, &CountryChooseFlagView::choose);
    fillBy(&CountryChooseFlagView::askForCurrent);
    return true;
}

void CountryChooseFlagView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_listContainer, m_changeBtn));
    layout.handler("onChangeClick", this, &CountryChooseFlagView::onChangeClick);
}

void CountryChooseFlagView::askForCurrent() { sendAndThen(new KingdomBannerCommand, this, &CountryChooseFlagView::takeCurrent); }

/// Marks the flag that the kingdom has now, unless the king has chosen another one meanwhile.
void CountryChooseFlagView::takeCurrent(NetResult* result) {
    // Compared before m_current is overwritten. If the king has tapped B and the reply then says
    // A, B stays marked and the button is judged against A.
    bool hasChosen = m_selected != m_current;
    m_current = result->getParams()->text("banner");
    choose(hasChosen ? m_selected : m_current);
}

void CountryChooseFlagView::choose(const std::string& banner) {
    m_selected = banner;
    m_changeBtn->setEnabled(!m_selected.empty() && m_selected != m_current);
    m_list->show<CountryFlagCell>(CountryFlagCell::countries(), m_selected, News::kingdomFlagTapped);
}

void CountryChooseFlagView::onChangeClick() {
    YesNoDialog::show(textFor(Text::askToFlyBanner), Callback::create(this, &CountryChooseFlagView::change));
}

void CountryChooseFlagView::change() {
    // The banner is copied on sending, so the news names the flag that was sent, whatever
    // m_selected holds when the reply comes.
    sendAndWait(KingdomExecCommand::changeBanner(m_selected), this, [this, banner = m_selected](Object*) {
        playSoundEffect("cancel");
        leaveView(this);
        post(News::kingdomFlagChanged, boxed(banner));  // the view behind hears it only once it is back
    });
}
