/*
 * Shows the menu of one march, with its state, its target or time left, and the buttons that the
 * player may use on it. The panel keeps the march's uuid and looks the march up anew for each use,
 * so it notices when the march turns back or is gone. A timer drives this: timeCount() rewrites
 * the text, rebuilds the buttons through choicesFor() and closes the panel once march() gives
 * null. Clicks arrive in onClickButton(), which opens another view or sends the march home.
 */
#include "game/world/marches/TroopInfoPanel.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/common/texts/NameTexts.h"
#include "game/items/use/UseCDToolView.h"
#include "game/items/use/UseToolView.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/MarchMap.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundController.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/map/TilePanels.h"
#include "game/world/marches/JoinedRally.h"
#include "game/world/marches/TroopInformationView.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum TileButtonState;

namespace {

constexpr auto marchingSound = "march_2";

/// Whether a march has joined somebody's rally, which turns back for its leader alone. `team` names the leader's march.
bool followsLeader(const MarchInfo& march) { return !march.team.empty() && march.team != march.uuid; }

/// Whether a march is the player's. A rally that he has joined counts as his.
bool isPlayers(const MarchInfo& march) {
    // A joined rally is found by the uuid of the rally's march, which isn't the player's own; so
    // isOwn() alone would miss it.
    return march.isOwn() || (march.marchType == MethodRallyStart && findOwnInRally(march.uuid));
}

// Decides whether the button for viewing troops is offered; the kinds listed here go without it.
bool hasSoldiers(const MarchInfo& march) {
    constexpr int without[] = {MethodScout, MethodResourceHelp, MethodWarehouse, MethodVillageCollect, MethodFishing};
    return std::ranges::count(without, march.marchType) == 0;
}

// The text ends in a line break, because timeCount() puts the target or the time behind it. States
// other than outbound and returning give an empty text, and so no blank line.
std::string stateOf(const MarchInfo& march) {
    if (march.stateType == MarchState::Returning) return textFor(Text::marchReturning) + "\n";
    if (march.stateType != MarchState::Outbound) return {};
    switch (march.marchType) {
        case MethodResourceHelp: return textFor(Text::marchWithSupplies) + "\n";
        case MethodScout: return textFor(Text::marchScouting) + "\n";
        case MethodVillageCollect: return textFor(Text::marchFetchingGoods) + "\n";
        default: return textFor(Text::marchOnItsWay) + "\n";
    }
}

}  // namespace

bool TroopInfoPanel::init(const std::string& marchUuid) {
    // The uuid must be set before march() is called, which searches by it.
    m_uuid = marchUuid;
    auto* shown = march();
    if (!shown || !NewBaseTileInfo::init(true)) return false;
    m_nameAndAlliance->setString(shown->ouid == "MonsterUid" ? textFor(Text::unnamedMonster)
                                                             : nameWithAlliance(shown->allianceShortName, shown->owner));
    m_nameAndAlliance->setVisible(true);
    m_tilePoint->setAlignment(HorizontalAlignment::Center);
    m_tilePoint->setPositionY(0);
    m_addNode->setVisible(false);
    resetPos(TilePanels::placeOfMarch());

    auto choices = choicesFor(*shown);
    if (choices.empty()) finishButtons();
    else showButtons(choices);
    // The first call fills in the text at once, instead of after the timer's first 0.2 seconds.
    timeCount();
    schedule(&TroopInfoPanel::timeCount, 0.2f);
    return true;
}

void TroopInfoPanel::onEnter() {
    // The sound is for the player's own march, not for a rally that he has merely joined. It
    // repeats until onExit() stops it.
    if (auto* shown = march(); shown && shown->isOwn()) sounds().playEffects(marchingSound, true);
}

void TroopInfoPanel::onExit() { sounds().stopEffects(marchingSound); }

const MarchInfo* TroopInfoPanel::march() const {
    auto* march = world().findMarch(m_uuid);
    // A march whose end time has come counts as gone, even while the world still knows it. Callers
    // must test for null.
    return march && march->endTime > mapTime() ? march : nullptr;
}

std::vector<TileMenu::Choice> TroopInfoPanel::choicesFor(const MarchInfo& march) {
    auto kind = march.marchType;
    // This test comes before the one for the player's marches, since members of the alliance may
    // look at such a march without owning it. To others it offers nothing.
    if (kind == MethodType8 && isOwnAlliance(march.alliance)) return {{TroopDetails, Text::troopsHeading}};
    if (kind == MethodType8 || !isPlayers(march)) return {};

    if (march.stateType == MarchState::Returning)
        return {{SpeedUpMarch, Text::tileSpeedUp}, {ViewTroops, Text::troopsHeading, hasSoldiers(march)}};
    if (kind == MethodVillageCollect) return {};
    // A rally that the player has joined passes isPlayers() but not isOwn(), so he can't recall
    // it. His own march with another march's uuid as its `team` can't be recalled either, as it
    // follows its leader.
    bool mayRecall = march.isOwn() && kind != MethodRallyJoin && !followsLeader(march);
    return {{RecallMarch, kind == MethodRallyStart ? Text::recallRally : Text::recallMarch, mayRecall},
            {ViewTroops, Text::troopsHeading, hasSoldiers(march)},
            {SpeedUpMarch, Text::tileSpeedUp}};
}

void TroopInfoPanel::timeCount(float) {
    auto* shown = march();
    // Leave before anything reads the march, as there is no record to read now.
    if (!shown) return closeThis();
    showButtons(choicesFor(*shown));  // a march that has turned back can't be recalled any more
    auto [x, y] = world().getPointByIndex(shown->targetIndex);
    // The player's own march shows its target's place; that of another shows these seconds as a
    // time.
    auto secondsLeft = int64_t(secondsUntil(shown->endTime));
    m_tilePoint->setString(stateOf(*shown) +
                           (shown->isOwn() ? textFor(Text::marchTarget, placeText({x, y})) : CC_SECTOA(secondsLeft)));
}

bool TroopInfoPanel::onClickButton(TileButtonState action) {
    playSoundEffect("currency");
    auto* shown = march();
    // The march may have arrived since the buttons were last built, so the click then does nothing
    // more.
    if (!shown) return true;
    if (action == SpeedUpMarch) openFullView(UseCDToolView::create(m_uuid, UseCDToolView::March));
    else if (action == RecallMarch) onCallBackClick(*shown);
    else TileActions::openTileDialog(TroopInformationView::create({m_uuid}));
    return true;
}

/// Calls the march home. It takes an item to turn one on its way.
void TroopInfoPanel::onCallBackClick(const MarchInfo& march) {
    // A march that stays on a tile is cancelled by a command at once. Otherwise the view for using
    // an item opens, and the march's uuid goes along in its parameters.
    if (march.stateType == MarchState::Staying) return sendAndWait(new WorldMarchCancelCommand(m_uuid, ""));
    auto* params = Dictionary::create();
    params->set("marchId", m_uuid);
    openFullView(UseToolView::create(march.marchType == MethodRallyStart ? "march.cancel.rally" : "march.cancel", params));
}
