/*
 * Sends the requests about equipment and takes their answers back. A constructor fills in the
 * parameters and keeps what the answer will need again, such as a uuid or the pieces handed in. On
 * success the answer mostly goes on to a ret method of EquipmentController, which holds the state.
 */
#include "game/equipment/EquipmentCommands.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/Joined.h"
#include "game/base/text/NumberTexts.h"
#include "game/channel/Analytics.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/News.h"
#include "game/models/State.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

EquipmentCommand::EquipmentCommand(const std::string& uuid, std::string_view name) : BannerCommand(name), m_uuid(uuid) {
    putParam("uuid", uuid);
}

// One class serves four requests, so the command's name picks the handler. Putting on and taking
// off need no more than the stored uuid; breaking and selling also pass the answer on.
void EquipmentCommand::handleSuccess(Dictionary* params) {
    auto& name = getCommand();
    if (name == "equip.putOn") equipment().retPutOnEquipment(m_uuid);
    else if (name == "equip.takeOff") equipment().retTakeOffEquipment(m_uuid);
    else if (name == "equipment.break") equipment().retDesEquipment(params, m_uuid);
    else if (name == "dragonshard.sell") equipment().retSellLongEquipment(params, m_uuid);
}

void EquipmentCommand::handleRefusal(Dictionary* params) {
    if (params->text("errorCode") != Text::wearingNeedsHigherLevel) return;
    // The warning below gives the level that the piece asks for, so the command's own notice is
    // switched off. Other error codes have returned above and keep it.
    setRefusalNotice(RefusalNotice::None);
    CCCommonUtils::flyWarning(textFor(Text::wearingNeedsHigherLevel, CC_ITOA(equipment().getPiece(m_uuid).level)));
}

void EquipmentCommand::handleFailure() {
    // Nothing was changed, but whoever waits for a wearing request to end must hear of a failure
    // too.
    if (getCommand() == "equip.putOn" || getCommand() == "equip.takeOff") post(News::wardrobeChanged);
}

EquipmentCreateCommand::EquipmentCreateCommand(const std::string& itemId) : BannerCommand("equipment.create") {
    putParam("itemId", itemId);
}

void EquipmentCreateCommand::handleSuccess(Dictionary* params) { equipment().retCreateEquipment(params); }

HavestEquipCommand::HavestEquipCommand(const std::string& queueUuid, RefusalNotice notice)
    : CommandBase("equip.q.finish", CheckType::SameValues, Dictionary::create()) {
    // The uuid is set twice: here to recognise a second request for the same queue, below to be
    // sent.
    getCheckDict()->set("qUUID", queueUuid);
    putParam("qUUID", queueUuid);
    setRefusalNotice(notice);
}

void HavestEquipCommand::handleSuccess(Dictionary* params) { equipment().retFinishCrtEquipChina(params); }

MaterialMadeCommand::MaterialMadeCommand(const std::string& itemId, int itemNum, int gold)
    : BannerCommand("made.in.china"), m_itemId(itemId) {
    putParam("itemId", itemId);
    putParam("itemNum", itemNum);
    putParam("gold", gold);
}

void MaterialMadeCommand::handleSuccess(Dictionary* params) {
    auto& gold = player().gold;
    // Taken before the answer is read, as `gold` is a reference and shows the new balance
    // afterwards. With 500 before and 380 after, a purchase of 120 is reported.
    int64_t goldBefore = gold;
    equipment().retCreateEquipment(params);
    if (gold < goldBefore) Analytics::getInstance()->onPurchase(m_itemId, "1", goldBefore - gold, getCommand());
    if (params->has("reward")) equipment().retFinishCrtEquipChina(params);
    // Comes last, so that listeners find the answer already taken over.
    post(News::materialMakingAnswered);
}

void MaterialMadeCommand::handleFailure() { post(News::materialMakingAnswered); }

MaterialCreateCommand::MaterialCreateCommand(const std::string& itemId, int mode) : BannerCommand("material.create") {
    if (mode != Equipment) {
        putParam("material", itemId);
        return;
    }
    m_pieces = equipment().sparePiecesOf(intOf(itemId));
    if (m_pieces.size() < needed) return;
    // The pieces come weakest first, so the cut hands in the four weakest: of seven crystals, the
    // three strongest stay.
    m_pieces.resize(needed);
    putParam("equips", joined(m_pieces, ","));
}

void MaterialCreateCommand::handleSuccess(Dictionary* params) {
    // The request itself tells the two modes apart, as "material" is put in for materials alone.
    // An answer about pieces counts only with "equipAdd"; without it the pieces handed in are not
    // treated as spent.
    bool isOfPieces = !getData()->has("material");
    if (!isOfPieces || params->has("equipAdd")) equipment().retMaterialCreate(params, m_pieces);
}

void getScrollEquipInfoCommand::handleSuccess(Dictionary* params) { equipment().getScrollInfoEnd(params); }

void setScrollEquipSwitchCommand::handleSuccess(Dictionary* params) {
    // The setting follows the answer, not the request; an answer without "scrollEquip" leaves it
    // alone.
    params->readIfPresent("scrollEquip", player().scrollEquip);
}
