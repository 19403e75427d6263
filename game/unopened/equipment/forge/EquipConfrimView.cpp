/*
 * Compares a piece of equipment with the one worn at its site, lists the differences, and on the
 * player's word puts the piece on or takes it off. Whether it is worn decides the button's title,
 * what it is compared with and which request is sent; the answer is asked of the equipment
 * controller each time and not stored. changesBetween does the comparing for both cases, with kind
 * 0 standing as the new side when the piece comes off.
 */
#include "game/unopened/equipment/forge/EquipConfrimView.h"

#include "game/base/LocalController.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/EquipmentLook.h"
#include "game/models/lord/EquipInfo.h"
#include "game/net/Waiting.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/army/Battle.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/lists/ListRows.h"
#include "game/ui/lists/ListView.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

namespace {

/// A property and how it would change; a loss is red.
class EquipMsgCell : public ListRow {
public:
    EquipMsgCell() { setLayout("EquipMsgCell"); }
    void setData(const std::string& property, float change) {
        m_msg1Label->setString(property);
        m_msg2Label->setString((change < 0 ? "" : "+") + percentText(change));
        // No change counts as a gain here: 0 gets the plus sign and the plain ink.
        m_msg2Label->setColor(change < 0 ? alarmInkColor : inkColor);
    }

private:
    void bindLayout(LayoutBinder& layout) override { layout.members(BY_NAME(m_msg1Label, m_msg2Label)); }

    CCSafeObject<Label> m_msg1Label, m_msg2Label;
};

/// First what the player has now, then what is new. Either piece may be the empty one.
ListRows changesBetween(const EquipmentInfo& before, const EquipmentInfo& after) {
    std::vector<EquipmentProperty> gained;
    // A list of its own, because entries are struck out below as they find their match.
    for (auto& [number, property] : propertiesOf(after)) gained.push_back(property);
    ListRows rows;
    for (auto& [number, old] : propertiesOf(before)) {
        auto kept = std::ranges::find(gained, old.key, &EquipmentProperty::key);
        // The present value follows the name only when another piece is compared; with the empty
        // piece the change alone says it.
        auto present = after.id == 0 ? "" : " +" + percentText(old.value);
        // An old 5 against a new 8 gives +3. When the new piece lacks the property, the change is
        // 0 - 5 = -5.
        rows.add<EquipMsgCell>(textFor(old.key) + present, (kept == gained.end() ? 0 : kept->value) - old.value);
        // Struck out, so that the last loop adds only what the old piece has no match for.
        if (kept != gained.end()) gained.erase(kept);
    }
    for (auto& [key, value] : gained) rows.add<EquipMsgCell>(textFor(key), value);
    return rows;
}

}  // namespace

bool EquipConfrimView::init(const std::string& uuid) {
    auto& piece = equipment().getPiece(uuid);
    // An id of 0 marks the empty piece, for which no view is made.
    if (piece.id == 0 || !setLayout("EquipConfrimView")) return false;
    m_uuid = uuid;
    m_nameLabel->setString(nameAndLevel(piece));
    showInFrame(m_picNode, piece.id, 110);
    // showChanges writes into m_list, so the list is made before fillBy gets that method.
    m_list = ListView::create(m_infoList);
    m_list->setBoard(m_touchNode);
    fillBy(&EquipConfrimView::showChanges);
    closeOnTapOutside(m_touchNode);
    return true;
}

void EquipConfrimView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_touchNode, m_picNode, m_nameLabel, m_infoList, m_okBtn));
    layout.handler("onOKClick", this, &EquipConfrimView::onOKClick);
}

void EquipConfrimView::showChanges() {
    auto& piece = equipment().getPiece(m_uuid);
    // The site comes from the piece itself, so only equipment for the same place on the body is
    // compared.
    auto& worn = equipment().getPiece(equipment().FindOnEquipBySite(piece.site));
    m_okBtn->setTitle(textFor(isWorn() ? Text::takeOffEquipment : Text::wearEquipment));
    m_list->show(changesBetween(worn, isWorn() ? equipment().getKind(0) : piece));
}

bool EquipConfrimView::isWorn() const { return equipment().m_wornEquipMap.contains(m_uuid); }

void EquipConfrimView::onOKClick() {
    closeSelf();
    // Lives until the method ends, so both the request and the word to the guide fall within it.
    Waiting waiting;
    if (isWorn()) equipment().startTakeOffEquipment(m_uuid);
    else equipment().startPutOnEquipment(m_uuid);
    tellGuide("Equip_btn");
}
