#include "game/hud/ViewHelp.h"

#include "game/base/LocalController.h"
#include "game/models/GlobalData.h"
#include "game/troops/soldiers/SoldierRestrain.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundController.h"
#include "game/world/popups/TipsWithPicView.h"
#include "game/world/WorldController.h"

namespace ViewHelp {

namespace {

constexpr auto usualTitle = "108730";

struct Explanation {
    const char* text;
    const char* title = usualTitle;
};

const std::map<int, Explanation> explanations{
    {Dungeon, {"X000061"}},
    {Rules, {"Z000023"}},
    {Artifacts, {"S000014"}},
    {Taxes, {"S000124"}},
    {Alliance, {"S000130", "S000129"}},
    {Hospital, {"S000249", "S000248"}},
    {Territory, {"S000126", "S000125"}},
    {AllianceRanks, {"108106"}},
    {KillsOfWeek, {"X000229"}},
    {LossesOfWeek, {"S000253"}},
    {EnemyPlunder, {"S000254"}},
    {EnemyKills, {"S000255"}},
    {FirstRoad, {"X000243"}},
    {SecondRoad, {"X000306"}},
};

void tell(const char* title, const std::string& text) { openPopup(TipsTextView::create(textFor(title), text)); }

void showMonster() {
    auto* world = WorldController::getInstance();
    for (auto& [uuid, march] : world->marches) {
        auto* tile = march.isOwn() && march.marchType == MethodMonster ? world->findTile(march.targetIndex) : nullptr;
        if (tile) return openPopup(TipsWithPicView::create("MonsterIng", *tile));
    }
}

}  // namespace

std::string signInRules() {
    auto rules = textFor("106039");
    for (auto* rule : {"106040", "106041", "106042"}) rules += "\n" + textFor(rule);
    return GlobalData::shared()->isXiaoMiPlatForm() ? rules : rules + "\n" + textFor("106043");
}

void show(int help) {
    if (help < Dungeon || help > SignIn) return;
    SoundController::sharedSound()->playEffects("currency");
    switch (help) {
        case Monster: return showMonster();
        case Soldiers: return openPopup(SoldierRestrain::create());
        case SignIn: return tell(usualTitle, signInRules());
        default: return tell(explanations.at(help).title, textFor(explanations.at(help).text));
    }
}

}  // namespace ViewHelp
