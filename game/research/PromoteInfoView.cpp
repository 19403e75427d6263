/*
 * Shows a popup with a row of advice for one topic, where a tap follows the advice. The topic
 * selects a list of numbers, a cell is made for each, and the cell looks its number up in the
 * table of Advice.
 */
#include "game/research/PromoteInfoView.h"

#include "game/base/LocalController.h"
#include "game/research/Advice.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The numbers are positions in the table of Advice.cpp, so both have to change together. For
// example, Materials shows only entry 4, the forge.
const std::map<int, std::vector<int>> adviceByTopic{
    {PromoteInfoView::Troops, {0, 1, 2, 3}},   {PromoteInfoView::Materials, {4}},
    {PromoteInfoView::Steel, {10, 20, 5, 6}},  {PromoteInfoView::Lord, {15, 21, 20, 12}},
    {PromoteInfoView::Marches, {1, 13}},       {PromoteInfoView::Resources, {8, 5, 16, 17, 12, 19}},
    {PromoteInfoView::Items, {14, 15}},        {PromoteInfoView::Reserves, {19, 12, 22, 7}},
    {PromoteInfoView::VipPoints, {18, 12}},    {PromoteInfoView::SpeedUps, {25, 3, 23, 1}},
    {PromoteInfoView::Battles, {24, 3, 1, 2}},
};

class PromoteInfoViewCell : public ListRow {
public:
    PromoteInfoViewCell() { setLayout("Prompt_roadcell.csb"); }

    void setData(int number) {
        m_advice = &Advice::byNumber(number);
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
        // Stays the last statement: following the advice may remove the popup that holds this
        // cell.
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
    auto advice = adviceByTopic.find(topic);
    // A topic without advice still opens, as an empty popup that a tap outside closes.
    if (advice == adviceByTopic.end()) return true;

    auto* strip = findNode("Panel_1");
    auto* list = ListView::create(strip, ScrollDirection::Horizontal);
    list->show<PromoteInfoViewCell>(advice->second);
    // Centres a list that is narrower than the strip: with 800 for the strip and four rows of 150,
    // 200 are spare and the list moves by 100. A longer list stays at the start. Row 0 exists, as
    // no topic has an empty list.
    if (float spare = strip->getContentSize().width - float(list->count()) * list->rowAt(0)->getContentSize().width; spare > 0)
        list->setPositionX(spare / 2);
    return true;
}
