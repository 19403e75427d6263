/*
 * Runs the page where a king changes the name, banner and palace of his kingdom, and on some
 * devices favours a resource. The officers' answer says which changes are still open, and
 * showChances turns that into buttons and lights. A tap only opens the view that makes the change;
 * the result comes back as news, upon which a refresh method closes that chance and draws the page
 * again. The list of officers itself is left to CourtView.
 */
#include "game/kingdom/court/ManagerKingdomView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/common/Display.h"
#include "game/common/texts/Languages.h"
#include "game/kingdom/court/CountryChooseFlagView.h"
#include "game/kingdom/court/KingChangePalaceView.h"
#include "game/kingdom/court/KingdomNameChangeView.h"
#include "game/kingdom/News.h"
#include "game/models/State.h"
#include "game/texts/lord/Kingdom.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/dialogs/CrossFightNotice.h"
#include "game/ui/effects/ButtonLightEffect.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Flags.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/Kingdoms.h"

using namespace engine;

namespace {

// Shared by all three calls that draw the flag, so that it keeps its size when the banner changes.
constexpr float flagSize = 59;

}  // namespace

bool ManagerKingdomView::init() {
    if (CCCommonUtils::isIosAndroidPad()) m_resNode = make<ResourceFocusPanel>();
    if (!CourtView::init("ManagerKingdomView", nativeKingdom())) return false;
    m_lightNode->addChild(
        ButtonLightEffect::create(m_nameBtn->getContentSize(), {255, 255, 255}, true, 2, ButtonLightEffect::Narrow));
    // Flag and chances are drawn once before the server has answered, while all three chances are
    // still false, so that nothing lights up too early.
    showCountryFlag(m_flagNode, "", flagSize);
    showChances();

    fillBy(&ManagerKingdomView::fill);
    observe(News::kingdomRenamed, &ManagerKingdomView::refreshKingdomName);
    observe(News::kingdomFlagChanged, &ManagerKingdomView::refreshKingdomBanner);
    observe(News::palaceChanged, &ManagerKingdomView::refreshKingdomPalace);
    onTap(m_flagArea, &ManagerKingdomView::onBannerClick);
    onTap(m_palaceArea, &ManagerKingdomView::onPalaceClick);
    return true;
}

void ManagerKingdomView::bindLayout(LayoutBinder& layout) {
    // This override hides the base's method, whose own members and handlers would stay unbound
    // without the call.
    CourtView::bindLayout(layout);
    layout.members(BY_NAME(m_flagNode, m_flagArea, m_bannerAni, m_palaceArea, m_palaceAni, m_lightNode, m_nameBtn));
    layout.handler("onChangeNameClick", this, &ManagerKingdomView::onChangeNameClick);
}

void ManagerKingdomView::fill() { askForOfficers(new KingdomOfficersCommand()); }

void ManagerKingdomView::getOfficersData(NetResult* result) {
    // The base takes the answer first: the king read below comes from m_offices, which this class
    // never fills itself.
    CourtView::getOfficersData(result);
    auto* params = result->getParams();
    auto& king = *m_offices.king();
    // An answer without a palace leaves the one known before.
    params->readIfPresent("thronePic", m_palace);
    showCountryFlag(m_flagNode, params->text("banner"), flagSize);
    // The -1 means that no resource is favoured. The king's time goes along as the moment from
    // which he may choose again.
    if (m_resNode) m_resNode->setData(params->has("resIndex") ? params->integer("resIndex") : -1, king.time);

    for (auto* officer : recordsOf(params->array("officers"))) {
        // Only the king's record tells about the changes. If the answer has none, the chances stay
        // as they were.
        if (officer->integer("positionId") != OfficeInfo::king) continue;
        // The server's flags say that a change has been made, so each is turned round. The first
        // two come from the king's model, the third straight from the record.
        m_mayRename = !king.chNameFlag;
        m_mayChangeBanner = !king.chBannerFlag;
        m_mayChangePalace = !officer->flag("chThronePicFlag");
    }
    showChances();
}

void ManagerKingdomView::addFirstRows(ListRows& rows) {
    if (m_resNode) rows.addNode(m_resNode, m_resNode->getContentSize().height);
}

void ManagerKingdomView::refreshKingdomName() {
    // The news itself proves that the chance is used, so the page needn't ask the server again.
    m_mayRename = false;
    showKingdomName();
    showChances();
}

void ManagerKingdomView::refreshKingdomBanner(const std::string& banner) {
    m_mayChangeBanner = false;
    showCountryFlag(m_flagNode, banner, flagSize);
    showChances();
}

void ManagerKingdomView::refreshKingdomPalace(const std::string& palace) {
    m_mayChangePalace = false;
    m_palace = palace;
    showChances();
}

/// Shows which changes the king may still make.
void ManagerKingdomView::showChances() {
    // Comes before setEnabled, which must have the last word: while the chance is unknown there is
    // no obstacle to name, yet the button has to be grey.
    offer(m_nameBtn, obstacleTo(m_mayRename));
    m_nameBtn->setEnabled(m_mayRename);  // grey also while it is not known yet
    m_lightNode->setVisible(m_mayRename);
    m_bannerAni->setVisible(m_mayChangeBanner);
    m_palaceAni->setVisible(m_mayChangePalace);
}

void ManagerKingdomView::onChangeNameClick() {
    if (!tellIfInCrossFight()) openPopup(KingdomNameChangeView::create(m_offices.king()));
}

/// What the king reads who has made a change already. Nothing while it is not known yet whether he has.
std::string ManagerKingdomView::obstacleTo(bool mayChange) const {
    // A closed chance counts as used only when the king on record is the player himself. The
    // king's entry is read without a null check, and init gets here before any answer, so
    // m_offices must have one from the start.
    bool isMade = !mayChange && m_offices.king()->uid == player().uid;
    return isMade ? textFor(Text::royalChangeIsMade) : std::string();
}

// Returns true for every closed chance, also when it has nothing to say because the answer is
// still to come. The callers then open nothing.
bool ManagerKingdomView::tellIfChanceIsGone(bool mayChange) const {
    if (auto obstacle = obstacleTo(mayChange); !obstacle.empty()) CCCommonUtils::flyWarning(obstacle);
    return !mayChange;
}

void ManagerKingdomView::onBannerClick() {
    // The order matters: where flags aren't shown the tap stays silent, without a warning about
    // the chance.
    if (CCCommonUtils::isShowFlagForChinese() && !tellIfChanceIsGone(m_mayChangeBanner))
        openFullView(CountryChooseFlagView::create());
}

void ManagerKingdomView::onPalaceClick() {
    // The new view gets the present palace, which is why refreshKingdomPalace keeps m_palace up to
    // date.
    if (!tellIfChanceIsGone(m_mayChangePalace)) openFullView(KingChangePalaceView::create(m_palace));
}
