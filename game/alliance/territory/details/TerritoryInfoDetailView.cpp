/*
 * Shows a fortress, banner, tower or warehouse that is being built, guarded, mended or attacked,
 * with the troops there. The table of wordings, indexed by the building's state, gives the state's
 * name, the tip, the status of the troops and the invitation on a free place. Each reply rebuilds
 * the entries in readDetail, after which summary and showRows read them together with m_building.
 * Once the building is in use, showRows and tick hand over to another screen through giveWay
 * instead. A banner's flag is refreshed whenever the rows are shown.
 */
#include "game/alliance/territory/details/TerritoryInfoDetailView.h"

#include "game/alliance/News.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/territory/details/DetailsOpening.h"
#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/alliance/TerritoryDetails.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/WorldTiles.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/pictures/Flags.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;
using enum WorldCityType;
using enum AllianceBuildingRef::State;

namespace {

constexpr TerritoryCrewNews garrisonNews{News::garrisonTapped, News::garrisonDismissed};

/// The keys of a text that differs by the kind of building; null where a kind has none.
struct KeyByKind {
    const char *fortress = nullptr, *banner = nullptr, *tower = nullptr, *warehouse = nullptr;

    // Kinds other than the first three take the warehouse's key. A null key gives an empty text,
    // as for a tower's invitation in toGuard, which names only a fortress and a banner.
    std::string textOf(WorldCityType kind) const {
        auto* key = kind == AllianceFortress ? fortress
                    : kind == AllianceBanner ? banner
                    : kind == AllianceTower  ? tower
                                             : warehouse;
        return key ? textFor(key) : "";
    }
};

// One row of the table below. The null keys are allowed only in work and within the two KeyByKind
// members; name and troops go to textFor unchecked.
struct StateWording {
    const char *name, *troops;
    const char* work;  // what the troops do; null where there are none
    KeyByKind tip, invitation;
};

constexpr KeyByKind toBuild{Text::sendToBuildFortress, Text::sendToRaiseBanner, Text::sendToBuildTower,
                            Text::sendToBuildWarehouse},
    toGuard{Text::sendToGuardFortress, Text::sendToGuardBanner}, toMend{Text::sendToMendFortress, Text::sendToMendBanner};

/// By `AllianceBuildingRef::State`.
constexpr StateWording wordings[] = {
    {Text::stateBuilding,
     Text::crewBuilders,
     Text::stateBuilding,
     {Text::moreTroopsBuildFaster, Text::moreTroopsBuildFaster, Text::moreTroopsBuildFaster, Text::moreTroopsBuildFaster},
     toBuild},
    {Text::stateUnfinished,
     Text::crewBuilders,
     nullptr,
     {Text::fortressIsUnfinished, Text::bannerIsUnfinished, Text::towerIsUnfinished, Text::warehouseIsUnfinished},
     toBuild},
    {Text::stateGuarding,
     Text::crewGarrison,
     Text::stateGuarding,
     {Text::garrisonFightsAttackers, Text::garrisonFightsAttackers},
     toGuard},
    {Text::stateNotGarrisoned, Text::crewGarrison, nullptr, {Text::fortressIsUnguarded, Text::bannerIsUnguarded}, toGuard},
    {Text::stateDamaged, Text::crewMenders, nullptr, {Text::fortressIsDamaged, Text::bannerIsDamaged}, toMend},
    {Text::stateRepairing,
     Text::crewMenders,
     Text::stateRepairing,
     {Text::moreTroopsMendFaster, Text::moreTroopsMendFaster},
     toMend},
    {Text::stateRazing, Text::crewAttackers, Text::stateRazing, {Text::fortressIsAttacked, Text::bannerIsAttacked}, {}},
};

/// Null for a state that the game does not know.
const StateWording* wordingOf(int state) { return size_t(state) < std::size(wordings) ? &wordings[state] : nullptr; }

// Adds the sound of a tap, and otherwise leaves taps to the base, which is given this screen's
// news.
class TerritoryInfoDetailCell : public TerritoryCrewCell {
public:
    TerritoryInfoDetailCell() : TerritoryCrewCell(garrisonNews) {}

    void onTapped() override {
        playSoundEffect("currency");
        TerritoryCrewCell::onTapped();
    }
};

}  // namespace

bool TerritoryInfoDetailView::init() {
    constexpr size_t rowsBehindFreedPlace = 1;  // the note on research
    // The base must come first: it binds the labels and nodes that the lines below use.
    if (!TerritoryCrewView::init(garrisonNews, rowsBehindFreedPlace)) return false;
    m_beilunxian->setString("(" + textFor(Text::bannerOnResource) + ")");
    // The label explains itself at a tap only on a banner.
    if (m_building.kind() == AllianceBanner)
        onTap(m_beilunxian, [] { YesNoDialog::showYesDialog(textFor(Text::bannerOnResourceHint)); });
    showFlag();
    return true;
}

void TerritoryInfoDetailView::bindLayout(LayoutBinder& layout) {
    TerritoryCrewView::bindLayout(layout);
    layout.members(BY_NAME(m_bannerNode, m_beilunxian));
    layout.member("shaota_anniu", m_defBuffBtn);
}

void TerritoryInfoDetailView::readDetail(const Dictionary& detail) {
    // The base empties the list, so it has to run before readGarrison adds to it.
    TerritoryCrewView::readDetail(detail);
    m_beilunxian->setVisible(detail.integer("resType") > 0);
    m_defBuffBtn->setVisible(detail.integer("active") != 0);
    // A reply without an allianceId leaves the list empty, with neither members nor places.
    if (detail.has("allianceId")) readGarrison(detail);
}

/// Reads the garrison, which is seen in the alliance's own buildings, and in those of others that the player's side holds.
void TerritoryInfoDetailView::readGarrison(const Dictionary& detail) {
    auto& holder = m_building.tile().areaOwner;
    bool isOwn = isOwnAlliance(detail.text("allianceId"));
    // A holder without an alliance counts as the player's side only if he is the player himself.
    bool isHeldByOwnSide = holder.allianceId.empty() ? holder.uid == player().uid : isOwnAlliance(holder.allianceId);
    // Members are listed if either the building or its holder belongs to the player's alliance, so
    // a building of others shows its troops while the player's side holds it.
    if (isOwn || isHeldByOwnSide) addMembers(detail);
    // Places are offered only in the alliance's own buildings. If the reply names an owner, the
    // player's side must also hold the ground: an own building with an owner, held by strangers,
    // lists members but no places.
    if (isOwn && (isHeldByOwnSide || !detail.has("owner"))) addPlaces();
}

std::optional<TerritoryDetailView::Summary> TerritoryInfoDetailView::summary() const {
    int state = m_building.state();
    auto* wording = wordingOf(state);
    // An unknown state has no wording, and a building in use is left to its own screen.
    if (!wording || m_building.isInUse()) return {};
    // The same state reads differently by side: an own building is under attack, while another's
    // gets the name from the table.
    auto name = textFor(state == Falling && m_building.isOfOwnAlliance() ? Text::stateUnderAttack : wording->name);
    auto tip = fliesFlag() ? textFor(Text::bannerFliesFlag, textFor(m_building.tile().banner.tflag))
                           : wording->tip.textOf(m_building.kind());
    // These three states run against the clock, so the countdown takes the second place and the
    // troops the third. The others have no countdown, and their troops move up to the second.
    if (state == Rising || state == Mending || state == Falling)
        return Summary{name, tip, {durabilityFigure(), countdownFigure(name), troopsFigure(wording->troops)}};
    return Summary{name, tip, {durabilityFigure(), troopsFigure(wording->troops)}};
}

/// Leaves for the building's own screen, which tells what it is good for now. That waits until the player has answered what lies
/// above this one.
void TerritoryInfoDetailView::giveWay() {
    // Returning here loses nothing, since tick calls this again as long as the building is in use.
    if (popups().getCurrentPopupView() != this) return;
    openTerritoryDetails(m_building.tile());
    leaveView(this);
}

void TerritoryInfoDetailView::showRows() {
    if (m_building.isInUse()) return giveWay();
    TerritoryCrewCell::Setting setting{.building = MarchTarget(m_building.tile()), .offersSendingHome = isOwnOfficer()};
    // In an unknown state the rows are still shown, with an empty status and invitation.
    if (auto* wording = wordingOf(m_building.state())) {
        if (wording->work) setting.status = textFor(wording->work);
        setting.invitation = wording->invitation.textOf(m_building.kind());
    }
    m_list->show<TerritoryInfoDetailCell>(m_entries, setting);
    // A reply may have changed the durability or the flag, on which fliesFlag depends.
    showFlag();
}

void TerritoryInfoDetailView::tick() {
    TerritoryCrewView::tick();
    if (m_building.isInUse()) return giveWay();
    bool isBannerRising = m_building.kind() == AllianceBanner && m_building.state() == Rising;
    // A banner that is nearly raised needs a fresh reply to leave its rising state, so the seconds
    // left are handed over at each tick and the detail is requested when they are due.
    if (isBannerRising) m_raisedBanner.askWhenDue(double(m_building.secondsLeft()), [this] { requestDetail(); });
}

/// Whether a banner shows a country's flag. Those of the player's alliance do so only while they are whole.
bool TerritoryInfoDetailView::fliesFlag() const {
    if (m_building.kind() != AllianceBanner || m_building.tile().banner.tflag.empty()) return false;
    // With 900 of 1000 durability an own banner hides its flag, while one of another alliance
    // still shows it.
    return !m_building.isOfOwnAlliance() || m_building.work().durability == m_building.work().maxDurability;
}

void TerritoryInfoDetailView::showFlag() {
    m_bannerNode->setVisible(fliesFlag());
    if (fliesFlag()) showCountryFlag(m_bannerNode, m_building.tile().banner.tflag, 52);
}
