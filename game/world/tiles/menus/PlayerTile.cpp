/*
 * Runs the menu of a player's city or camp, from the server's answer to the attack. init() only
 * asks for the detail; onDetailCallback() fills m_attack, builds the buttons and puts the menu on
 * screen, and news of a refreshed map builds the buttons again. They depend on whether the place
 * is a city or a camp and on the holder's relation to the player. An attack or rally first passes
 * the checks here, then the questions of fight(), and at last those of CityAttack, which works on
 * a copy of m_attack.
 */
#include "game/world/tiles/menus/PlayerTile.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/members/AllianceOrderView.h"
#include "game/alliance/OwnAlliance.h"
#include "game/alliance/war/AllianceWarView.h"
#include "game/app/GameController.h"
#include "game/base/LocalController.h"
#include "game/buildings/income/CollectionInfoView.h"
#include "game/buildings/status/ItemStatusView.h"
#include "game/common/prices/Prices.h"
#include "game/common/Switches.h"
#include "game/common/texts/NameTexts.h"
#include "game/kingdom/court/KingdomAppointView.h"
#include "game/lord/identity/ChangeAutograghView.h"
#include "game/lord/identity/FallChangeView.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/net/Waiting.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/castle/City.h"
#include "game/texts/castle/CityInfo.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/FinishNow.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/Conquests.h"
#include "game/world/MarchLimit.h"
#include "game/world/navigation/AddFavorite.h"
#include "game/world/News.h"
#include "game/world/tiles/menus/TileActions.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;
using namespace TileActions;
using enum TileButtonState;

namespace {

// Less than a full second counts as over, so a protection with half a second left no longer blocks
// anything.
bool isAhead(double time) { return secondsUntil(time) >= 1; }

/// 0 when nobody digs there any more.
int secondsToDig(int index) {
    auto* diggers = world().findDiggers(index);
    return diggers ? int(secondsUntil(diggers->treasureMapFinishTime)) : 0;
}

/// Finishes the digging for gold.
void onCostGoldBack(int index) {
    // The diggers are looked up again because they may have left while the question was open. The
    // price follows from the time that remains at this moment, not from when he was asked.
    auto* diggers = world().findDiggers(index);
    if (!diggers) return;
    if (!tellIfTooLittleGold(CCCommonUtils::getGoldByTime(secondsToDig(index))))
        WorldController::speedupTreasureMap(diggers->uuid);
}

void askToFinishDigging(int index) {
    // The time goes in as a function, so it can be read anew as it runs down. The callbacks keep
    // the index rather than a pointer to the march, which may vanish meanwhile.
    askToFinishNow([index] { return secondsToDig(index); }, WorkPrice::Full,
                   Callback::create(nullptr, [index](Object*) { onCostGoldBack(index); }));
}

/// Asks whether to call an army home. Of several in the camp only one digs: the question is about the one that goes home.
void showCampHomeBackTip(int index) {
    auto uuid = marchAt(index);
    auto* diggers = world().findDiggers(index);
    bool isDigging = diggers && diggers->uuid == uuid;
    // The uuid is fixed before the question, so the army that goes home is the one he was asked
    // about, even if another reaches the camp meanwhile.
    YesNoDialog::show(textFor(isDigging ? Text::askToRecallDiggers : Text::askToRecallTroops), [uuid, index] {
        playSoundEffect("determine");
        recall(uuid, index);
    });
}

// Goes through the player's own queues, so it tells whether he takes part himself. The place may
// be the target of the rally or the city from which it sets out. A queue whose march the world
// does not know is passed over.
bool isInRallyAt(int index) {
    return std::ranges::any_of(state().allQueuesInfo | std::views::values, [=](auto& queue) {
        auto* march = queue.type == QueueType::Rallying ? world().findMarch(queue.uuid) : nullptr;
        return march && (march->targetIndex == index || march->startIndex == index);
    });
}

}  // namespace

bool PlayerTile::init() {
    if (!NewBaseTileInfo::init()) return false;
    // A refreshed map may show a new holder or an empty tile, so the title and buttons are worked
    // out again.
    observe(News::mapRefreshed, &PlayerTile::refreshView);
    Waiting waiting;
    requestDetail();
    return true;
}

PopupBaseView* PlayerTile::getFavoriteView() {
    return AddFavorite::create(tile().getMainIndex(), tile().playerName, FavoriteType::Favourite);
}

// The holder

const PlayerTileInfo& PlayerTile::holder() const { return world().holderOf(tile().playerName); }

/// Whether the lord is protected here: that covers his city, and no camp outside.
bool PlayerTile::isInProtect() const { return tile().cityType == WorldCityType::PlayerCity && isAhead(holder().protectEndTime); }

// This protects the holder's goods and not his city: the attack remains possible, but fight()
// warns that it brings no loot.
bool PlayerTile::isInResourceProtect() const { return isAhead(holder().villageProtectEndTime); }

bool PlayerTile::isReinforced() const { return hasQueueTo(tile().getMainIndex(), QueueType::Supporting); }

/// Whether nothing can be done about a lord: one of another kingdom, or a countryman in a fight between kingdoms.
bool PlayerTile::isForeign() const {
    // The test for a number above 0 keeps two unset servers from matching, which would make
    // everybody a countryman.
    bool isCountryman = state().isCrossFight && tile().srcServer > 0 && tile().srcServer == player().crossFightSrcServerId;
    return !isAtHome() || tile().isForeigners() || isCountryman;
}

bool PlayerTile::mayAppoint() const { return OfficeInfo::isKing(player().officer) && !state().isCrossFight; }

// Without a detail there is no menu to show, so it closes.
void PlayerTile::onDetailCallback(const Dictionary* detail) {
    if (!detail) return closeThis();
    m_attack.target = target();
    m_attack.cityLevel = holder().level;
    // The server's time is divided by 1000 because CityAttack counts in seconds: 1500000 becomes
    // 1500.
    m_attack.registerTime = detail->number("registerTime") / 1000;
    m_attack.isTooStrong = detail->flag("targetTooStrong");
    m_attack.slowsDown = detail->flag("slowDown");
    // For a city the name stands in the title; a camp's title does not tell whose it is, so a
    // stranger's camp gets a name of its own.
    if (tile().cityType == WorldCityType::OccupiedTile && !tile().isOwn()) addNameNode();
    refreshView();
    addToParent();
}

// The buttons

void PlayerTile::refreshView() {
    auto& place = tile();
    bool isCamp = place.cityType == WorldCityType::OccupiedTile;
    if (!isCamp && place.cityType != WorldCityType::PlayerCity) return closeThis();  // the lord has left
    m_title->setString(isCamp ? textFor(Text::campOnTile) : nameWithAlliance(place.allianceShortName, place.playerName));
    if (!isCamp) showLevel(m_iconNode, holder().level);
    if (isForeign()) showButtons({{Profile, Text::tileLord}});
    else showButtons(isCamp ? choicesAtCamp() : choicesAtCity());
}

// The holder's relation picks the list. Speeding up is offered while somebody digs on the tile,
// and an ally's camp can neither be scouted nor attacked.
std::vector<TileMenu::Choice> PlayerTile::choicesAtCamp() const {
    switch (holder().relation) {
        case Relation::Own:
            return {{ViewTroops, Text::armyOverview},
                    {SpeedUpDig, Text::tileSpeedUp, world().findDiggers(getTileIndex()) != nullptr},
                    {Recall, Text::tileRecall}};
        case Relation::Ally: return {{Profile, Text::tileLord}};
        default: return {{Scout, Text::tileScout}, {Profile, Text::tileLord}, {Attack, Text::tileAttack}};
    }
}

std::vector<TileMenu::Choice> PlayerTile::choicesAtCity() const {
    Choice appoint{Appoint, Text::appointToOffice, mayAppoint()};
    if (holder().relation == Relation::Own)
        return {{ItemStatus, Text::cityBonuses},
                {Profile, Text::tileHolder},
                {EnterCity, Text::tileEnterCity},
                {Tax, Text::castleTaxes},
                {Signature, Text::citySignature}};

    if (holder().relation == Relation::Ally) {
        bool isInRally = isInRallyAt(tile().getMainIndex());
        // An order needs all of this at once: a shared rally, the feature switched on, and an
        // officer who is not the leader, looking at a city that is not the leader's.
        bool mayOrder = isInRally && CCCommonUtils::isTestPlatformAndServer("al_order") && isAllianceOfficer() &&
                        ownAlliance().leaderName != tile().playerName && ownAlliance().leaderUid != player().uid;
        return {{Reinforce, isReinforced() ? Text::tileMyTroops : Text::tileReinforce},
                {WarList, Text::tileWar, isInRally},
                {AllianceOrder, Text::allianceOrder, mayOrder},
                appoint,
                {Profile, Text::tileAlliedLord}};
    }
    // An empty uid must not count: if the player has no conqueror either, two empty texts would be
    // equal and a plain attack would be called revenge.
    bool isConqueror = !holderUid().empty() && player().fallInfo.getFallUidInfo() == holderUid();
    // The player may sign a city that he has conquered; changeSignature() tells this case from his
    // own city by the relation.
    return {{Signature, Text::brandConqueredCity, isConquered(holderUid())},
            appoint,
            {Scout, Text::tileScout},
            {Profile, Text::tileLord},
            {Attack, isConqueror ? Text::takeRevenge : Text::tileAttack},
            {Rally, Text::tileRally}};
}

// What they do

bool PlayerTile::onClickButton(TileButtonState action) {
    playSoundEffect(action == Recall ? "currency" : "attack");
    int index = tile().getMainIndex();
    switch (action) {
        case Profile: showHolder(); break;
        case Scout:
            // The missing watchtower is reported before the protection, so just one message
            // appears.
            if (tellIfNoWatchtower()) return false;
            if (isInProtect()) refuseProtected();
            else scout(target());
            break;
        case Attack: attack(); break;
        case Rally: rally(); break;
        case ViewTroops: viewTroopInfo(index); break;
        case Recall:
            // The army may have left since the buttons were made; then there is nobody to recall
            // and no question is asked.
            if (marchAt(index).empty()) return false;
            showCampHomeBackTip(index);
            break;
        case EnterCity:
            if (auto* map = WorldMapView::instance()) map->leaveWorld();
            return false;
        case Reinforce:
            // One button serves both cases, and the queues are asked at the press: troops already
            // sent are shown, otherwise the screen for sending them opens.
            if (isReinforced()) viewTroopInfo(index);
            else alliances().openYuanYunView(index);
            break;
        case WarList: openFullView(AllianceWarView::create()); break;
        case Appoint: openFullView(KingdomAppointView::create(holderUid(), tile().playerName)); break;
        case ItemStatus: openFullView(ItemStatusView::create()); break;
        case SpeedUpDig: askToFinishDigging(index); break;
        case AllianceOrder:
            theGame().callZtApi("action=alOrder_open_w");
            openPopup(AllianceOrderView::create(holderUid(), tile().playerName));
            break;
        case Tax: CollectionInfoView::open(); break;
        case Signature: changeSignature(); break;
        default: break;
    }
    return true;
}

void PlayerTile::attack() {
    // Protection is checked first, then whether a march is free. The tellIf checks return true
    // when they have told the player of an obstacle, so the attack goes on when they return false.
    // The lambda takes its own copy of m_attack, since the menu may close before the last question
    // is answered.
    if (isInProtect()) refuseProtected();
    else if (!tellIfNoMarchIsFree()) fight([attack = m_attack] { attack.march(); });
}

void PlayerTile::rally() {
    // The conditions stop at the first obstacle, so a player without a rally and without a free
    // march hears about the rally alone.
    if (isInProtect()) refuseProtected();
    else if (!tellIfNoRallyIsPossible() && !tellIfNoMarchIsFree()) fight([attack = m_attack] { attack.rally(); });
}

/// Goes on with an attack. When it brings no loot or ends the player's own protection, he is asked first.
void PlayerTile::fight(std::function<void()> goOn) {
    // The question about loot comes before the one about the shield, so he does not agree to lose
    // his protection before he knows that there is nothing to win. Refusing either one ends the
    // attack.
    auto askAboutShield = [goOn = std::move(goOn)] { atCostOfShield(goOn); };
    if (isInResourceProtect()) YesNoDialog::show(textFor(Text::askToAttackLootless), askAboutShield);
    else askAboutShield();
}

void PlayerTile::changeSignature() {
    // On somebody else's city this signs a conquest. On his own, the player cannot change the
    // signature until getFallUpdateTime() has passed on the map's clock.
    if (holder().relation != Relation::Own) openPopup(FallChangeView::create(holderUid()));
    else if (player().fallInfo.getFallUpdateTime() > mapTime()) refuse(Text::conqueredCityKeepsSignature);
    else openPopup(ChangeAutograghView::create());
}
