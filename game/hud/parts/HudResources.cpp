/*
 * Keeps the counters at the top in step with the player's goods and lets the differences float
 * below them. The amounts last shown are kept as a baseline: an update first compares the current
 * amounts with it and floats what has changed, then writes the counters and takes the new amounts
 * as the next baseline. Which bars are seen is chosen apart from this, and it matters to the
 * floating texts, since a change whose area is hidden is not floated.
 */
#include "game/hud/parts/HudResources.h"

#include "engine/scene/Actions.h"
#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/hud/UIComponent.h"
#include "game/hud/UIComponentGold.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/Hud.h"
#include "game/ui/hints/CCFloatingText.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr Color3 gainColor{0, 255, 0};
constexpr Color3 lossColor{255, 0, 0};

}  // namespace

HudResources::HudResources(const HudNodes& nodes) : m_nodes(nodes) {
    nodes.bind("m_wood", m_wood, "m_food", m_food, "m_iron", m_iron, "m_stone", m_stone, "silverCount", m_silver, "m_dragonFood",
               m_dragonFood, "m_dragonGold", m_dragonGold, "m_dragonvillage", m_dragonvillage, "m_floatingTexts",
               m_floatingTexts);
    m_goldCounter = UIComponentGold::create(player().gold);
    nodes["m_nodeGoldIcon"]->addChild(m_goldCounter);
    m_crystalCounter = UIComponentLongJing::create(player().crystal);
    nodes["m_sprNode"]->addChild(m_crystalCounter);
    onChangeShowRes(UIComponent::CityBars);
    // Also sets the baseline, so that the first news does not float the player's whole stock as a
    // gain.
    updateResStatus();
}

HudResources::~HudResources() = default;

void HudResources::updateResStatus() {
    auto& store = state().resourceInfo;
    m_goldCounter->setGoldValue(player().gold);
    m_crystalCounter->setGoldValue(player().crystal);
    m_wood->setString(shortAmount(store.wood));
    // Both labels show food; the one bound to the iron bar has no amount of its own.
    for (auto* food : {m_food.get(), m_iron.get()}) food->setString(shortAmount(store.food));
    m_dragonGold->setString(shortAmount(store.dragonGold));
    m_dragonFood->setString(shortAmount(store.dragonFood));
    // From here on, differences count from these amounts, so showChanges has to run before this.
    m_shown = currentAmounts();
    m_silver->setString(shortAmount(m_shown.silver));
    m_dragonvillage->setString(shortAmount(m_shown.badges));
    m_stone->setString(shortAmount(m_shown.militia));
}

HudResources::Amounts HudResources::currentAmounts() {
    auto& store = state().resourceInfo;
    // A negative number of militia is shown, and compared, as 0.
    return {.militia = std::max(world().militiaMan, 0),
            .wood = store.wood,
            .food = store.food,
            .silver = store.silver,
            .badges = tools().getToolInfoById(ItemId::VeteransBadge).getCNT()};
}

void HudResources::onUpdateMilitiaMan() {
    // Renews the militia's part of the baseline alone. This change will not float later, while a
    // pending change of wood or food still does.
    m_shown.militia = currentAmounts().militia;
    m_stone->setString(shortAmount(m_shown.militia));
}

void HudResources::onCityResoureceUpdate(const BoolValue* onlyRefreshes) {
    // What counts is whether a value came along, not whether it is true or false: even a false one
    // suppresses the floating texts.
    if (!onlyRefreshes) showChanges();
    updateResStatus();
}

void HudResources::showChanges() {
    auto now = currentAmounts();
    // Militia and badges name their own bars as the area, so nothing floats below them while these
    // are hidden. The other goods look at the default area.
    floatChange(now.militia - m_shown.militia, "m_stoneBarNode", "m_stoneBarNode");
    floatChange(now.wood - m_shown.wood, "m_woodBarNode");
    floatChange(now.food - m_shown.food, "m_foodBarNode");
    floatChange(now.silver - m_shown.silver, "silverBar");
    floatChange(now.badges - m_shown.badges, "m_dragonvillageBarNode", "m_dragonvillageBarNode");

    int mostMilitia = state().worldConfig.militiaMax;
    // A maximum of 0 or less means that no limit is known, and the store then does not count as
    // full.
    bool isFull = mostMilitia > 0 && now.militia >= mostMilitia;
    // The message waits until the number stands still. With a maximum of 500, going from 480 to
    // 500 floats the gain of 20, and the next update that still finds 500 says that the store is
    // full.
    if (isFull && now.militia == m_shown.militia && isNodeVisible(m_nodes["m_stoneBarNode"]))
        floatText(textFor(Text::resourceStoreIsFull), true, "m_stoneBarNode");
}

void HudResources::floatChange(int64_t change, std::string_view counter, std::string_view area) {
    if (change != 0 && isNodeVisible(m_nodes[area])) floatText(changeText(change), change > 0, counter);
}

void HudResources::floatText(std::string_view text, bool isGain, std::string_view counter) {
    auto* place = m_nodes[counter];
    // Centres the text on the counter: a bar at 100 that is 80 wide gives 140. A gain starts 30
    // lower than a loss, as it rises while a loss sinks.
    float x = place->getPositionX() + place->getContentSize().width / 2;
    CCCommonUtils::flyUiResText(text, m_floatingTexts, {x, isGain ? -30.f : 0.f}, isGain ? gainColor : lossColor,
                                isGain ? FloatingTypeEnum::RiseNumber : FloatingTypeEnum::Sink, 20);
}

void HudResources::showResBar() { m_nodes.show({"m_stoneBarNode", "m_ironBarNode"}); }

void HudResources::onChangeShowRes(int bars) {
    bool isDragon = bars == UIComponent::DragonBars;
    for (auto* bar : {"m_dragonFoodBarNode", "m_dragonGoldBarNode"}) m_nodes.setVisible(bar, isDragon);
    for (auto* bar : {"m_woodBarNode", "m_foodBarNode", "silverBar"}) m_nodes.setVisible(bar, !isDragon);
    // The bars for wood and food leave the iron bar as it was; just the other two choices set it.
    if (isDragon) m_nodes.hide({"m_ironBarNode", "m_stoneBarNode"});
    else if (bars == UIComponent::WoodAndFoodBars) m_nodes.hide({"m_stoneBarNode"});
    else showResBar();
}

/// Ends the flight of gold into the counters, whatever the name says. At present nothing begins one.
void HudResources::showFlygold() {
    m_nodes["m_allianceAni"]->removeAllChildren();
    m_nodes.hide({"m_allianceAni"});
}

void HudResources::playIconByType(int type) {
    static const std::map<int, std::string_view> icons{{Resource::Wood, "m_woodIcon"},
                                                       {Resource::Stone, "m_stoneIcon"},
                                                       {Resource::Food, "m_foodIcon"},
                                                       {Resource::Silver, "m_silverIcon"},
                                                       {Resource::DragonFood, "m_dragonFoodIcon"},
                                                       {Resource::DragonGold, "m_dragonGoldIcon"}};
    auto* found = findIn(icons, type);
    // A type without an icon here is ignored.
    if (!found) return;
    using namespace actions;
    // Ends at the fixed scale of 0.7, not at one relative to the start, so repeated runs do not
    // make the icon shrink further.
    m_nodes[*found]->runAction(sequence({scaleTo(0.1f, 0.9f), scaleTo(0.1f, 0.7f)}));
}
