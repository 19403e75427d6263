/*
 * Decides what the menu of a palace or a trebuchet offers, and what is asked before an attack. A
 * palace takes its phase from its own activity, a trebuchet from the war for the throne; WarTile
 * passes that phase to buttonsIn. An attack, or a rally against a building that others hold, goes
 * through confirmAttack before the action from WarTile may run.
 */
#include "game/world/throne/ZodiacTile.h"

#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/alliance/members/MemberActions.h"
#include "game/alliance/OwnAlliance.h"
#include "game/events/ActivityController.h"
#include "game/models/quests/ActivityInfo.h"
#include "game/models/State.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Wars.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"

using namespace engine;
using enum TileButtonState;

WarTile::Phase ZodiacTile::phase() const {
    if (!isPalace()) return phaseOfThroneWar();
    int index = tile().getMainIndex();
    // A palace without an entry gives Unknown, for which buttonsIn offers nothing. As WarTile asks
    // again every second, the buttons come once the entry is there.
    return world().zodiacActivities.contains(index) ? phaseIn(world().getZodiacActivityStateByIndex(index)) : Phase::Unknown;
}

std::vector<TileMenu::Choice> ZodiacTile::buttonsIn(Phase phase) const {
    Choice details{Details, Text::seatDetails};
    switch (phase) {
        case Phase::Unknown: return {};
        case Phase::NotOpen: return {details};
        // phase() doesn't yield Appointing in this class; the case is here so that the switch
        // covers the whole enum.
        case Phase::Appointing:
        case Phase::Peace: return {{Instructions, Text::choosePalaceGuardian, mayChooseGuardian()}, details};
        case Phase::Defending:
            return {{Reinforce, Text::tileReinforce}, {Rally, Text::seatRally}, {ViewTroops, Text::armyOverview}, details};
        case Phase::Attacking: return {{Attack, Text::tileAttack}, {Rally, Text::tileRally}, {Scout, Text::tileScout}, details};
    }
}

void ZodiacTile::onClickOccupy(Action march) { confirmAttack(Text::confirmAttack, std::move(march)); }

void ZodiacTile::onClickRally(Action rally) {
    // A rally to a building of the player's own side is a defence, so it skips the questions.
    if (isSelfBuild()) rally();
    else confirmAttack(Text::rallyMarch, std::move(rally));
}

void ZodiacTile::onClickKing() {
    // Asked again at the tap, since the right to choose may have gone after the button was shown.
    if (mayChooseGuardian())
        openFullView(AllianceInfoMembersView::create(ownAlliance().uid, {.palaceToGuard = tile().zodiac.level}));
}

bool ZodiacTile::mayChooseGuardian() const {
    return isPalace() && isAtHome() && isAllianceLeader() && mayChooseGuardianOf(tile().zodiac.level);
}

bool ZodiacTile::isLastPhase() const {
    if (world().getZodiacActivityStateByIndex(tile().getMainIndex()) != WorldActivityState::Fighting) return false;
    auto* war = events().findEvent([](auto& event) { return event.activityEnum == EventKind::PalaceWar; });
    // With needOccupyTime at 600000 the limit is 600: an end that is 600 away already counts as
    // the last phase, one 601 away doesn't. Without an event there is no end to measure, and the
    // result is false.
    return war && double(war->endTime - gameTime()) <= state().needOccupyTime / 1000;
}

void ZodiacTile::confirmAttack(std::string_view buttonKey, Action goOn) {
    // Whether it is late is settled now, before atCostOfShield runs; only the warning waits in the
    // closure. The closure copies buttonKey as a view, not its characters, so callers must pass
    // text that outlives the questions, such as the Text constants.
    TileActions::atCostOfShield(isLastPhase() ? [=] { TileActions::warn(Text::askLatePalaceMarch, buttonKey, goOn); } : goOn);
}
