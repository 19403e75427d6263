/*
 * Opens the explanation for a help topic. Topics that need only a text and a title are rows of a
 * table and share one plain popup. Three others have a case of their own in show: one depends on
 * the view in front, one has its own popup, and one joins its text from several rules. signInRules
 * can also be called alone for that text.
 */
#include "game/hud/ViewHelp.h"

#include "game/base/LocalController.h"
#include "game/base/text/Joined.h"
#include "game/models/State.h"
#include "game/texts/army/Barracks.h"
#include "game/texts/Hud.h"
#include "game/texts/world/TileMenus.h"
#include "game/troops/soldiers/SoldierRestrain.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/MapUpdates.h"
#include "game/world/model/WorldCityInfo.h"
#include "game/world/popups/monsters/MonsterAttackDetailView.h"
#include "game/world/popups/TipsWithPicView.h"

namespace ViewHelp {

namespace {

constexpr auto usualTitle = Text::details;

struct Explanation {
    const char* text;
    const char* title = usualTitle;
};

// Topics without a row need a case in show, since at() throws for a key that is not here. A row
// with only a text takes the usual title.
const std::map<Topic, Explanation> explanations{
    {Dungeon, {Text::campaignExplained}},
    {Rules, {Text::trainingExplained}},
    {Artifacts, {Text::artifactsExplained}},
    {Taxes, {Text::taxesExplained}},
    {Alliance, {Text::alliancesExplained, Text::helpTitleAlliances}},
    {Hospital, {Text::hospitalExplained, Text::helpTitleHospital}},
    {Territory, {Text::territoryExplained, Text::helpTitleTerritory}},
    {AllianceRanks, {Text::leaderboardsExplained}},
    {KillsOfWeek, {Text::killsOfWeekExplained}},
    {LossesOfWeek, {Text::lossesOfWeekExplained}},
    {EnemyPlunder, {Text::enemyPlunderExplained}},
    {EnemyKills, {Text::enemyKillsExplained}},
    {FirstRoad, {Text::firstRoadExplained}},
    {SecondRoad, {Text::secondRoadExplained}},
};

void tell(const char* title, const std::string& text) { openPopup(TipsTextView::create(textFor(title), text)); }

/// Explains the ruins that the view in front tells of.
void showRuins() {
    // The cast gives null when another kind of view is in front; then, or when the tile is not
    // found, nothing opens.
    auto* board = dynamic_cast<MonsterAttackDetailView*>(popups().getCurrentPopupView());
    if (auto* ruins = board ? findTileAtHome(board->getIndex()) : nullptr)
        openPopup(TipsWithPicView::create("MonsterIng", *ruins));
}

}  // namespace

std::string signInRules() {
    std::vector rules{textFor(Text::signInOnceDaily), textFor(Text::signInSevenGifts), textFor(Text::signInMissedDay),
                      textFor(Text::signInGiftDelivery)};
    // On this platform the list ends after four rules; elsewhere a fifth follows, each on its own
    // line.
    if (!state().isXiaoMiPlatForm()) rules.push_back(textFor(Text::signInBindAccount));
    return joined(rules, "\n");
}

void show(Topic help) {
    if (help == None) return;
    playSoundEffect("currency");
    switch (help) {
        case Ruins: return showRuins();
        case Soldiers: return openPopup(SoldierRestrain::create());
        case SignIn: return tell(usualTitle, signInRules());
        default: return tell(explanations.at(help).title, textFor(explanations.at(help).text));
    }
}

}  // namespace ViewHelp
