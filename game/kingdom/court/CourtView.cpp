/*
 * Draws what the pages of a kingdom have in common. A subclass calls init() with its layout and
 * then askForOfficers(); the reply fills m_offices, and refreshView() draws the name, the king and
 * the list from it. The king's picture, his popup and the grid's cells all work on the office
 * objects in m_offices. A dismissal redraws from the same data without a new request.
 */
#include "game/kingdom/court/CourtView.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/PlayerPictures.h"
#include "game/kingdom/court/KingdomRemoveAppointView.h"
#include "game/kingdom/court/KingsGiftView.h"
#include "game/kingdom/court/OfficeTexts.h"
#include "game/kingdom/News.h"
#include "game/net/SendAndThen.h"
#include "game/texts/lord/Kingdom.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

namespace {

class SectionTitle : public ListRow {
public:
    SectionTitle() { setLayout("KingdomSectionTitle"); }
    void setData(const std::string& key) { m_titleTxt->setString(textFor(key)); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_titleTxt)); }

    CCSafeObject<Label> m_titleTxt;
};

/// An office in the grid, of honour or of shame.
class KingdomOfficalsCell : public ListRow {
public:
    KingdomOfficalsCell() { setLayout("KingdomOfficalsCell"); }

    // Keeps the office itself rather than copies of its texts, because a tap hands that same
    // object to the popup. An empty uid means that nobody holds the office.
    void setData(OfficeInfo* office, int kingdom) {
        m_office = office;
        m_kingdom = kingdom;
        m_officalsTxt->setString(office->name);
        showFitted(m_nameTxt, office->uid.empty() ? textFor(Text::vacantOffice) : holderName(*office));
        m_servantBg->setVisible(office->isServant);
        showOfficePicture(m_iconNode, *office, 110);
    }

    void onTapped() override { openPopup(KingdomRemoveAppointView::create(m_office, m_kingdom)); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_servantBg, m_officalsTxt, m_iconNode, m_nameTxt)); }

    CCSafeObject<OfficeInfo> m_office;
    int m_kingdom = 0;
    CCSafeObject<NineSlice> m_servantBg;
    CCSafeObject<Label> m_officalsTxt, m_nameTxt;
    CCSafeObject<Node> m_iconNode;
};

}  // namespace

bool CourtView::init(std::string_view layout, int kingdomId) {
    if (!setLayout(layout)) return false;
    m_kingdomId = kingdomId;
    setTitleName(textFor(Text::kingdomCourt));
    m_list = ListView::create(m_scNode);

    // Redraws only what m_offices holds by then, so a dismissal must be written into the office
    // before this news is posted.
    observe(News::officerDismissed, &CourtView::refreshView);
    onTap(m_kingNode, [this] {
        // Until the first reply has come nobody knows who is king, so a tap does nothing.
        if (!m_offices.areKnown()) return;
        playSoundEffect("currency");
        openPopup(KingdomRemoveAppointView::create(m_offices.king(), m_kingdomId));
    });
    onTap(m_giftArea, [] {
        playSoundEffect("currency");
        openFullView(KingsGiftView::create());
    });
    return true;
}

void CourtView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_scNode, m_kingNode, m_iconNode, m_giftArea, m_kingTxt, m_playerTxt, m_allianceTxt));
}

void CourtView::askForOfficers(KingdomOfficersCommand* command) {
    // Only the first request waits over the list's area; a later one leaves the offices already
    // shown in view.
    if (!m_offices.areKnown()) command->waitOver(m_scNode);
    sendAndThen(command, this, &CourtView::getOfficersData);
}

void CourtView::getOfficersData(NetResult* result) {
    m_offices.takeHolders(result->getParams());
    auto name = result->getParams()->text("kingdomName");
    // A kingdom without a name goes by its number: kingdom 12 becomes "#12". The name is kept on
    // the king's office, where showKingdomName() reads it, so it must be set before refreshView().
    m_offices.king()->kingdomName = name.empty() ? "#" + CC_ITOA(m_kingdomId) : name;
    refreshView();
}

void CourtView::showKingdomName() { m_kingTxt->setString(textFor(Text::kingdomWithName, m_offices.king()->kingdomName)); }

void CourtView::showKing() {
    auto& king = *m_offices.king();
    showFitted(m_playerTxt, king.uid.empty() ? textFor(Text::kingOfKingdom, textFor(Text::vacantOffice)) : king.playerName);
    showFitted(m_allianceTxt, king.allianceName);
    // A vacant throne shows the office's own icon, and a reigning king shows his player's picture
    // in the "_role" variant.
    showIcon(m_iconNode, king.uid.empty() ? king.icon + ".png" : CCCommonUtils::picOrStandard(king.pic) + "_role.png", 170);
}

// Rebuilds the whole list each time, in a fixed order: the subclass's rows, the offices, then the
// servants. The rows are made anew from m_offices, so no cell has to follow changes by itself.
void CourtView::refreshView() {
    showKingdomName();
    showKing();
    ListRows rows;
    addFirstRows(rows);
    rows.add<SectionTitle>(Text::courtOffices);
    rows.addAll<KingdomOfficalsCell>(m_offices.officers(), m_kingdomId);
    rows.add<SectionTitle>(Text::courtServants);
    rows.addAll<KingdomOfficalsCell>(m_offices.servants(), m_kingdomId);
    m_list->show(std::move(rows));
}
