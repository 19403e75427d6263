/*
 * Turns a lord's attributes into rows for a list, grouped by area under a heading.
 * `playerStatRows` walks the areas and `addArea` picks what can be shown: values told by the
 * server come first, and for the player himself the missing ones are worked out from his bonuses,
 * troops and buildings. Each attribute row shows its description through the delegate while it is
 * pressed, so the delegate must outlive the rows.
 */
#include "game/lord/profile/PlayerStats.h"

#include "game/base/LocalController.h"
#include "game/base/text/NumberLists.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/buildings/status/CityFire.h"
#include "game/common/Bonuses.h"
#include "game/lord/GeneralManager.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/lord/GeneralInfo.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/troops/ArmyController.h"
#include "game/troops/TroopsController.h"

using namespace engine;
using CCCommonUtils::splitString;

namespace {

// What `getAttributeByKey` gives for an attribute the server hasn't told. It is compared before
// formatting, so it isn't shown as a value.
constexpr int64_t unknown = -1;

/// A barracks names its training speed in the text of its level: "a;b;name,value;d".
int64_t trainingSpeedOfBarracks() {
    int64_t sum = 0;
    for (auto& [key, building] : state().imperialInfo) {
        if (building.type != BuildingType::Barracks) continue;
        // The text holds a piece for each level, parted by "|", and the building's level picks
        // one.
        auto columns = splitString(pieceAt(building.information, "|", size_t(building.level)), ";");
        // Texts with another number of columns hold no speed in this form and add nothing. From
        // "a;b;speed,12;d" the third column gives 12.
        if (columns.size() != 4) continue;
        if (auto speed = fieldsIn<std::string, int64_t>(columns[2], ",")) sum += std::get<int64_t>(*speed);
    }
    return sum;
}

/// `effects` are the numbers of one bonus or of several, such as "8|56". Some stand for a figure that the bonus is a part of.
int64_t ownBonus(const std::string& effects) {
    constexpr int soldiersInBarracks = 131;  // the number of a bonus
    constexpr int64_t marchesAtFirst = 1, soldiersAtFirst = 10;
    int64_t bonus = 0;
    // The sum is cut to a whole number after each step: 2.6 and 2.6 give 2, then 4.6, so 4 and not
    // 5.
    for (int effect : numbersIn<int>(effects, "|")) bonus = int64_t(double(bonus) + CCCommonUtils::getEffectValueByNum(effect));
    // Compares the whole text, so a list such as "8|56" matches none of the cases below and gives
    // the plain sum.
    auto isOnly = [&](int effect) { return effects == std::to_string(effect); };
    // Here the full capacity takes the place of the bonus. Cases that add to `bonus` instead count
    // a base on top: a bonus of 2 marches is shown as 3.
    if (isOnly(Effect::WoundedCapacityPercent)) return army().getMaxNumByType(Capacity::Wounded);
    if (isOnly(Effect::FortCapacity)) return army().getMaxNumByType(Capacity::Forts);
    if (isOnly(Effect::MarchSize)) return troops().getMaxSoilder();
    if (isOnly(Effect::Marches)) return bonus + marchesAtFirst;
    if (isOnly(soldiersInBarracks)) return bonus + army().getMaxNumByType(Capacity::Soldiers) + soldiersAtFirst;
    if (isOnly(Effect::CityDefence)) return CityFire::defenceOfWall();
    if (isOnly(Effect::TrainingSpeed)) return bonus + trainingSpeedOfBarracks();
    return bonus;
}

std::string valueText(const AttributeInfo& attribute, int64_t value) {
    constexpr int lowers = 1, raises = 2, percentage = 0;
    // A value of 15 with `buff` 1 and `show` 0 becomes "-15%"; with `buff` 2 and another `show` it
    // is "+15".
    auto* sign = attribute.buff == lowers ? "-" : attribute.buff == raises ? "+" : "";
    return sign + CC_CMDITOA(value) + (attribute.show == percentage ? "%" : "");
}

class AreaRow : public ListRow {
public:
    AreaRow() { setLayout("RoleAreaCell"); }
    void setData(const std::string& name) { m_nameTxt->setString(name); }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_nameTxt)); }

    Sheets m_sheets{Sheet::common(305)};
    CCSafeObject<Label> m_nameTxt;
};

// A press is remembered in `m_touch` and shows the tip after a delay. Release, cancelling, a move
// away, new data and leaving the screen all end it through `letGo`.
class RoleCell : public ListRow {
public:
    RoleCell() {
        setLayout("RoleCell");
        auto* touches = TouchListener::create();
        touches->onBegan = [this](Touch* touch) { return press(touch); };
        touches->onMoved = [this](Touch* touch) {
            // A vertical move of more than 20 counts as scrolling: from y 100, 120 still holds the
            // tip and 121 lets go.
            if (!isSeenAt(this, touch->getLocation()) || std::abs(touch->getLocation().y - touch->getStartLocation().y) > 20)
                letGo();
        };
        touches->onEnded = touches->onCancelled = [this](Touch*) { letGo(); };
        EventDispatcher::shared().addListener(touches, this);
    }
    void setData(const std::string& name, const std::string& value, const std::string& description, bool isShaded,
                 RoleCellDelegate* delegate) {
        // Must come first: it cancels a waiting tip and tells the old delegate to hide, before
        // `m_delegate` and the texts change.
        letGo();
        m_nameTxt->setString(name);
        m_valueTxt->setString(value);
        m_bg1->setVisible(isShaded);
        m_title = name + " " + value;
        m_description = description;
        m_delegate = delegate;
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_bg1, m_nameTxt, m_valueTxt)); }

    void onExit() override { letGo(); }
    bool press(Touch* touch) {
        // A refused press leaves `m_touch` empty, so `letGo` has nothing to undo. It also means
        // that a remembered touch implies a delegate.
        if (!m_delegate || m_description.empty() || !isSeenAt(this, touch->getLocation())) return false;
        m_touch = touch;
        // A touch that ends within a tenth of a second shows no tip.
        scheduleOnce(&RoleCell::showTip, 0.1f);
        return true;
    }
    void showTip(float) { m_delegate->showTipNode(m_title, m_description, m_touch); }
    void letGo() {
        // Clearing the touch makes repeated calls harmless, and `hideTipNode` is called just once
        // for each press.
        if (!std::exchange(m_touch, nullptr)) return;
        unschedule(&RoleCell::showTip);
        m_delegate->hideTipNode();
    }

    std::string m_title, m_description;
    RoleCellDelegate* m_delegate = nullptr;
    CCSafeObject<Touch> m_touch;  // while the row is pressed
    CCSafeObject<NineSlice> m_bg1;
    CCSafeObject<Label> m_nameTxt, m_valueTxt;
};

/// Adds the attributes of an area, of which the first only names it.
void addArea(ListRows& rows, const std::vector<int>& ids, const PlayerInfo& lord, bool isOwn, RoleCellDelegate* delegate) {
    auto& attributes = generals().attributes;
    // The player's own attributes all count as known, because `ownBonus` can stand in for a
    // missing value.
    auto isKnown = [&](int id) { return isOwn || lord.getAttributeByKey(attributes[id].effect) != unknown; };
    // An area of which nothing is known gets no heading either. An empty list ends here too, so
    // `front` below has an element.
    if (std::ranges::none_of(ids, isKnown)) return;
    rows.add<AreaRow>(textFor(attributes[ids.front()].name));
    // Skipped attributes still use up a number, so the shading follows the place in the area, not
    // the place among the rows shown.
    for (size_t i = 1; i < ids.size(); ++i) {
        if (!isKnown(ids[i])) continue;
        auto& attribute = attributes[ids[i]];
        int64_t value = lord.getAttributeByKey(attribute.effect);
        // A value told by the server wins over one worked out here.
        rows.add<RoleCell>(textFor(attribute.name), valueText(attribute, value == unknown ? ownBonus(attribute.effect) : value),
                           attribute.description.empty() ? "" : textFor(attribute.description), i % 2 == 1, delegate);
    }
}

}  // namespace

ListRows playerStatRows(const PlayerInfo& lord, RoleCellDelegate* delegate, Node* medal) {
    bool isOwn = lord.uid == player().uid;
    ListRows rows;
    // The medal is optional and, if given, stands above the areas at its own height.
    if (medal) rows.addNode(medal, medal->getContentSize().height);
    int lastArea = isOwn ? 3 : 2;  // the fourth lists bonuses
    for (int area = 0; area <= lastArea; ++area) addArea(rows, generals().attributesByArea[area], lord, isOwn, delegate);
    return rows;
}
