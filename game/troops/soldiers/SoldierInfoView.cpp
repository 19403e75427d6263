/*
 * Shows the details of one soldier or fort type and lets the player dismiss some of those at home.
 * init fills the texts, values and features once, while showCount keeps the slider, the button and
 * the number at home up to date. Dismissing goes from the panel with the slider through a question
 * to dismiss, which sends the command and leaves the view open. In the workshop the board is
 * shortened, as fewer values are listed.
 */
#include "game/troops/soldiers/SoldierInfoView.h"

#include "game/base/LocalController.h"
#include "game/base/Refills.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/models/city/ArmyInfo.h"
#include "game/models/city/BuildingInfo.h"
#include "game/net/SendAndThen.h"
#include "game/texts/army/Barracks.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TrainingCommands.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/TipsViews.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

// One line of the values list. The caption arrives as a text key and is looked up here, while the
// value is shown as it comes.
class ValueRow : public ListRow {
public:
    ValueRow() { setLayout("SoldierInfoValue"); }
    void setData(const std::string& captionKey, const std::string& value) {
        m_caption->setString(textFor(captionKey) + ": ");
        m_value->setString(value);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_caption, m_value)); }

    CCSafeObject<Label> m_caption, m_value;
};

}  // namespace

bool SoldierInfoView::init(const ArmyInfo* type, int buildingKey) {
    if (!type || !setLayout("SoldierInfoView")) return false;
    // The id and the kind are kept instead of the pointer, since showCount finds the units anew
    // after every change of the army.
    m_id = type->armyId;
    m_isFort = !type->isArmy;
    // This depends on the building the view was opened from, not on the type; m_isFort tells what
    // the type is.
    bool isInWorkshop = FunBuildController::typeOfKey(buildingKey) == BuildingType::Forts;

    m_nameTxt->setString(type->getName());
    m_description->setString(type->getDesc());
    m_numTxt->setString(textFor(m_isFort ? Text::youHaveAmount : Text::atHomeAmount, ""));
    showIcon(m_iconSp, type->getIcon(), 200);
    showValues(*type, isInWorkshop);
    for (int index = 0; index < int(m_features.size()); ++index) showFeature(*type, index);
    if (isInWorkshop) {
        addFortFire(m_icon);
        // Runs after the values and features are filled, and only once, because it moves and
        // shrinks the nodes relative to where they are.
        endBelowValues();
    }

    // The button that opens the panel and the one that confirms in it carry the same title.
    for (auto& button : {m_jieguSp, m_okBtn})
        CCCommonUtils::setButtonTitle(button, textFor(m_isFort ? Text::tearDown : Text::dismissSoldiers));
    m_count = CountSlider::create(m_sliderContainer);
    m_count->onChange([this](int64_t) { showCount(); });
    // Called by hand once so that the range, the button and the number are right before the slider
    // is first moved.
    showCount();

    // The button opens the dismiss panel, and a tap on the shade around it closes it again without
    // sending anything.
    onTap(m_jieguSp, [this] { showDismissPanel(true); });
    onTap(m_dismissShade, [this] { showDismissPanel(false); });
    closeOnTapOutside(m_touchNode, &SoldierInfoView::closeWithSound);
    refillAfter(this, StateKind::Army, &SoldierInfoView::showCount);
    return true;
}

void SoldierInfoView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_nameTxt, m_description, m_icon, m_iconSp, m_valuesField, m_values, m_numTxt, m_numValue,
                           m_jieguSp, m_jieguNode, m_dismissShade, m_sliderContainer, m_okBtn));
    // These layout names differ from the members, so they are bound one by one: index 0 takes the
    // "zhudong" texts, index 1 the "beidong" ones.
    layout.member("m_infoBtn0", m_features[0].button);
    layout.member("zhudongtxt1", m_features[0].name);
    layout.member("zhudongtxt2", m_features[0].description);
    layout.member("m_infoBtn1", m_features[1].button);
    layout.member("beidongtxt1", m_features[1].name);
    layout.member("beidongtxt2", m_features[1].description);
    layout.handler("onInfoDetailClick", this, &SoldierInfoView::onInfoDetailClick);
    layout.handler("onOkclick", this, &SoldierInfoView::onOkclick);
    layout.handler("onBtn", this, &SoldierInfoView::closeWithSound);
}

void SoldierInfoView::showValues(const ArmyInfo& type, bool isInWorkshop) {
    ListRows rows;
    // Decimals are cut off, not rounded: 12.9 is shown as 12.
    auto add = [&](const char* caption, double value) { rows.add<ValueRow>(caption, CC_CMDITOA(int64_t(value))); };
    // currAttackAdd is a percentage on top of the base: 100 doubles the attack that is shown.
    add(Text::soldierAttack, type.attack * (1 + type.currAttackAdd / 100));
    // From the workshop only attack, range and power are listed.
    if (!isInWorkshop) {
        add(Text::soldierDefence, type.defence);
        add(Text::soldierHealth, type.health);
        add(Text::soldierSpeed, type.speed);
        add(Text::soldierLoad, army().getLoad(type, true, 1));
        add(Text::soldierUpkeep, 0);
    }
    // Whole division by ten with a floor of 1: a range of 45 shows 4, and a range of 5 shows 1
    // instead of 0.
    add(Text::soldierRange, std::max(1, type.range / 10));
    rows.add<ValueRow>(Text::soldierPower, fmt::format("{:.1f}", type.power));
    auto* list = ListView::create(m_values);
    // The list is only a table to read, so it does not take touches.
    list->setTouchEnabled(false);
    list->show(std::move(rows));
}

void SoldierInfoView::showFeature(const ArmyInfo& type, int index) {
    auto& feature = m_features[size_t(index)];
    auto icon = type.getAttrIcon(index);
    // A type without an icon for this index has its button hidden, so the feature cannot be
    // opened.
    feature.button->setVisible(!icon.empty());
    if (!icon.empty()) CCCommonUtils::setButtonSprite(feature.button, icon + ".png");
    std::vector<std::string> keys;
    type.getAttrDesc(index, keys);
    // With no description key both labels stay as the layout has them.
    if (keys[1].empty()) return;
    feature.name->setString(textFor(keys[0]));
    feature.description->setString(textFor(keys[1]));
}

/// Forts have two rows of values less, and no features to tell of.
void SoldierInfoView::endBelowValues() {
    constexpr float roomOfValues = 80, roomOfFeatures = 176, room = roomOfValues + roomOfFeatures;
    auto cutBelow = [](Node* board, float cut) {
        auto [width, height] = board->getContentSize();
        board->setContentSize({width, height - cut});
        // Shifting by half the cut holds the top edge of a board anchored at its centre: height
        // 400 at 0 has its top at 200, and after a cut of 80, height 320 at 40 has it there too.
        board->setPositionY(board->getPositionY() + cut / 2);
    };
    cutBelow(m_valuesField, roomOfValues);
    cutBelow(m_touchNode, room);
    // The lower edge of the touch area rises by the whole cut of 80 + 176 = 256, so the button
    // below the values moves up as far.
    m_jieguSp->setPositionY(m_jieguSp->getPositionY() + room);
    auto* popup = m_touchNode->getParent();
    // Cutting 256 from below lifts the centre of the board by 128, which this takes back.
    popup->setPositionY(popup->getPositionY() - room / 2);  // it stays in the middle
}

void SoldierInfoView::showCount() {
    auto* type = findUnits(m_id, m_isFort);
    // Units that are no longer found count as 0, which leaves the slider a range from 0 to 0.
    int64_t atHome = type ? type->free : 0;
    m_count->setRange(0, atHome);
    m_okBtn->setEnabled(m_count->getCount() > 0);
    m_numValue->setString(CC_CMDITOA(atHome));
}

void SoldierInfoView::showDismissPanel(bool shown) {
    m_jieguNode->setVisible(shown);
    // The opening button hides while the panel is open and returns with its closing, so just one
    // of the two is visible.
    m_jieguSp->setVisible(!shown);
}

void SoldierInfoView::onInfoDetailClick(Object* button, ControlEvent) {
    // The tag of the button is the index into m_features, so the layout has to tag the two buttons
    // 0 and 1.
    auto& feature = m_features[size_t(static_cast<Node*>(button)->getTag())];
    openPopup(TipsNewView::create(feature.name->getString(), feature.description->getString(), HorizontalAlignment::Center));
}

void SoldierInfoView::onOkclick() {
    // With a count of 0 no question is asked and the panel just closes. Otherwise it closes behind
    // the question, and the slider keeps its count for dismiss to read.
    if (m_count->getCount() > 0)
        YesNoDialog::show(textFor(m_isFort ? Text::askTearDownTraps : Text::askToDismissSoldiers),
                          Callback::create(this, &SoldierInfoView::dismiss));
    showDismissPanel(false);
}

void SoldierInfoView::dismiss() {
    // Read only now, after the yes, because a change of the army may have altered the range since
    // the question was put.
    int count = int(m_count->getCount());
    if (count > 0) sendAndWait(new fireandcomman(m_isFort ? fireandcomman::forts : fireandcomman::soldiers, m_id, count));
    // Back to 0 so that the next opening of the panel starts with nobody chosen; showCount then
    // disables the confirming button.
    m_count->setCount(0);
    showCount();
}
