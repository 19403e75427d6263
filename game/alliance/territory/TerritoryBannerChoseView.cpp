/*
 * Lets the player pick a flag and then starts the placement of a banner on the tile given at
 * creation. A tap on a row comes back as `News::territoryFlagTapped`, whose handler stores the
 * flag and rebuilds the list around it.
 */
#include "game/alliance/territory/TerritoryBannerChoseView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/News.h"
#include "game/alliance/territory/TerritoryActions.h"
#include "game/base/LocalController.h"
#include "game/common/texts/Languages.h"
#include "game/texts/alliance/Territory.h"
#include "game/ui/lists/CountryFlagCell.h"

using namespace engine;

bool TerritoryBannerChoseView::init(int tileIndex) {
    if (!setLayout("CountryChooseFlagView")) return false;
    setTitleName(textFor(Text::chooseBannerFlag));
    alliances().closeWithMembership(this);
    m_tileIndex = tileIndex;
    m_list = ListView::create(m_listContainer);
    // Starts with no flag chosen, which fills the list and disables the button. It needs the list
    // created just above.
    onPicClick("");
    observe(News::territoryFlagTapped, &TerritoryBannerChoseView::onPicClick);
    return true;
}

void TerritoryBannerChoseView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_listContainer, m_changeBtn));
    layout.handler("onChangeClick", this, &TerritoryBannerChoseView::confirmFun);
}

void TerritoryBannerChoseView::onPicClick(const std::string& flag) {
    m_chosen = flag;
    m_changeBtn->setEnabled(!m_chosen.empty());
    // All rows are made anew because each gets the current choice when it is built.
    ListRows rows;
    for (auto& country : CountryFlagCell::countries())
        rows.add<CountryFlagCell>(CCCommonUtils::changeChinaFlag(country), m_chosen, News::territoryFlagTapped);
    m_list->show(std::move(rows));
}

void TerritoryBannerChoseView::confirmFun() { startBannerPlacement(m_tileIndex, m_chosen); }
