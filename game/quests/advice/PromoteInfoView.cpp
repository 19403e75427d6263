/*
 * Fills a popup with the advice on one topic. `adviceByTopic` gives the names for a topic, the
 * list makes a cell for each, and the cell looks up its picture, caption and function in `Advice`.
 * A tap on a cell's button runs that function, which itself opens the next screen or tells why it
 * can't.
 */
#include "game/quests/advice/PromoteInfoView.h"

#include "game/base/Lists.h"
#include "game/base/LocalController.h"
#include "game/quests/advice/Advice.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

using enum Advice::Name;

/// How to get a resource that the villages and the castle yield.
std::vector<Advice::Name> waysToStoreUp(std::vector<Advice::Name> ways) {
    // The topic's own ways come first: `{BuyWood}` becomes six ways with `BuyWood` at their head,
    // while silver starts from nothing and gets the five shared ones.
    ways.insert(ways.end(), {HuntMonsters, CollectTaxes, CollectFromVillages, SeeDailyTasks, FightCampaign});
    return ways;
}

const std::map<int, std::vector<Advice::Name>> adviceByTopic{
    {PromoteInfoView::Troops, {UpgradeMusterYard, Research, RaiseLordLevel, WearEquipment}},
    {PromoteInfoView::Materials, {Forge}},
    {PromoteInfoView::Steel, {ExploreRelics, SweepCampaign, HuntMonsters, BuyFood}},
    {PromoteInfoView::Lord, {HuntGoblins, Fish, SweepCampaign, SeeDailyTasks}},
    {PromoteInfoView::Marches, {Research, RaiseVip}},
    {PromoteInfoView::Resources, waysToStoreUp({BuyWood})},
    {PromoteInfoView::Items, {BuyItems}},
    {PromoteInfoView::Reserves, {FightCampaign, SeeDailyTasks, GatherMilitia, BuyMilitia}},
    {PromoteInfoView::VipPoints, {JoinEvents, SeeDailyTasks}},
    {PromoteInfoView::SpeedUps, {ActivateVip, WearEquipment, LearnTalents, Research}},
    {PromoteInfoView::Battles, {TrainSoldiers, WearEquipment, Research, RaiseLordLevel}},
    {PromoteInfoView::Stone, waysToStoreUp({BuyStone})},
    {PromoteInfoView::Iron, waysToStoreUp({BuyIron})},
    {PromoteInfoView::Food, waysToStoreUp({BuyFood})},
    {PromoteInfoView::Silver, waysToStoreUp({})},  // nobody sells it
};

class PromoteInfoViewCell : public ListRow {
public:
    PromoteInfoViewCell() { setLayout("Prompt_roadcell.csb"); }

    void setData(Advice::Name name) {
        // The row belongs to a table that lasts as long as the program, so the cell may keep a
        // pointer to it.
        m_advice = &Advice::of(name);
        showIcon(m_picture, m_advice->picture, 110);
        m_caption->setString(textFor(m_advice->caption));
    }

private:
    void bindLayout(LayoutBinder& layout) override {
        layout.member("Image_2", m_picture);
        layout.member("Text_1", m_caption);
        layout.handler("onGoClick", this, &PromoteInfoViewCell::onGoClick);
    }

    void onGoClick() {
        playSoundEffect("currency");
        m_advice->follow();
    }

    const Advice* m_advice = nullptr;
    CCSafeObject<Node> m_picture;
    CCSafeObject<Label> m_caption;
};

}  // namespace

bool PromoteInfoView::init(int topic) {
    if (!setLayout("Prompt_road.csb")) return false;
    closeOnTapOutside(findNode("Image_3"));
    auto* advice = findIn(adviceByTopic, topic);
    // A topic without an entry, possible since it comes as a plain number, leaves the popup open
    // with an empty strip rather than failing.
    if (!advice) return true;

    auto* strip = findNode("Panel_1");
    auto* list = ListView::create(strip, ScrollDirection::Horizontal);
    list->show<PromoteInfoViewCell>(*advice);
    // Centres a list that is narrower than its strip: two rows of 150 on a strip of 500 leave 200
    // to spare, so the list moves 100 along. `rowAt(0)` needs a row, so a topic's list must not be
    // empty.
    if (float spare = strip->getContentSize().width - float(list->count()) * list->rowAt(0)->getContentSize().width; spare > 0)
        list->setPositionX(spare / 2);
    return true;
}
