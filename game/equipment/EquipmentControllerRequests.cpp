/*
 * Sends the requests of the forge and the wardrobe and applies their answers. The start methods
 * build a command; the ret methods take what came back, move pieces between the bag and the worn
 * map, book resources and then post news for the screens. News follow the changes, so a listener
 * finds the new state. Answers about forging, whether a piece comes at once or from a finished
 * queue, meet in retFinishCrtEquip. Lines about what others have made are sorted into three short
 * lists.
 */
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/Strings.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/common/Resources.h"
#include "game/equipment/EquipmentCommands.h"
#include "game/equipment/EquipmentController.h"
#include "game/equipment/forge/ForgeViews.h"
#include "game/equipment/forge/Forging.h"
#include "game/equipment/News.h"
#include "game/events/PortActController.h"
#include "game/hud/UIComponent.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/net/Sent.h"
#include "game/quests/News.h"
#include "game/texts/items/Equipment.h"
#include "game/ui/hints/Hints.h"

#include <fmt/format.h>

using namespace engine;

namespace {

/// Moves a piece; false when it was not there.
bool movePiece(const std::string& uuid, EquipmentController::Pieces& from, EquipmentController::Pieces& to) {
    // Extracting an unknown uuid yields an empty node, and inserting that reports false, so
    // neither map changes. A found piece moves with its node and is not copied, so references to
    // it stay valid.
    return to.insert(from.extract(uuid)).inserted;
}

void takeItem(const Dictionary* params, const char* key) {
    // An answer without this part changes nothing.
    if (auto* item = params->as<Dictionary>(key)) tools().pushAddTool(item);
}

std::string nameWithColour(const std::string& itemId) {
    auto* item = rowFor(itemId);
    return fmt::format("{} ({})", textFor(item->text("name")), EquipmentController::GetColorStr(item->integer("color")));
}

void addLine(std::vector<std::string>& lines, std::string line) {
    // The first four lines stay and later ones are dropped, until the list is emptied as
    // getScrollInfoEnd does.
    constexpr size_t mostLines = 4;
    if (lines.size() < mostLines) lines.push_back(std::move(line));
}

}  // namespace

void EquipmentController::startCreateEquipment(const std::string& itemId) {
    auto* command = new EquipmentCreateCommand(itemId);
    // A recipe without a price goes out without an advance.
    if (auto price = Forging::priceOf(getKind(intOf(itemId))))
        command->setAdvance(AdvancePayment::ofResources({{price->resource, price->amount}}));
    command->sendAndRelease();
}

void EquipmentController::retCreateEquipment(const Dictionary* params) {
    takeItem(params, "dec");
    // Runs before the answer's own queue is added below, so the search in there for a finished
    // forging queue does not meet the new one.
    retFinishCrtEquip(params->dictionary("add"));
    if (auto* queue = params->as<Dictionary>("queue")) queues().addQueueInfo(queue);
    takeResources(params);
    player().readGold(params, "gold");
    post(News::forgingBegan);
    post(News::newMaterialCame);
}

void EquipmentController::startFinishCrtEquip(const std::string& queueUuid) { sendAndWait(new HavestEquipCommand(queueUuid)); }

void EquipmentController::retFinishCrtEquipChina(const Dictionary* params) {
    port().endTimeRwd(params);
    // The port has had the answer by now. Without a type, neither a queue nor a piece is touched.
    if (!params->has("type")) return;
    int type = params->integer("type");
    if (type == QueueType::Sweep) state().sweepRewards = Array::create();
    // The queue may be gone already; the piece is still taken in below.
    if (auto* queue = queues().findOfType(type)) queues().startFinishQueue(queue->qid, false);
    retFinishCrtEquip(params);
    post(News::stageChanged);
}

void EquipmentController::retFinishCrtEquip(const Dictionary* piece) {
    // When the piece is not added, the forging queue stays as it is and no forged piece is shown.
    if (!addPiece(piece)) return;
    if (auto* finished = queues().findDone(QueueType::Forging)) {
        queues().startFinishQueue(finished->qid, false);
        post(News::productsTaken, boxed(city().getMaxLvBuildByType(BuildingType::Armoury)));
    }
    ForgeViews::showForged(piece->integer("itemId"));
}

// Returns whether a request went out. A level equal to the lord's is enough: a piece of level 12
// is sent at lord level 12, while at 11 the player gets a warning and false comes back.
bool EquipmentController::startPutOnEquipment(const std::string& uuid) {
    int level = getPiece(uuid).level;
    if (level <= player().level) return sent(new EquipmentCommand(uuid, "equip.putOn"));
    CCCommonUtils::flyWarning(textFor(Text::wearingNeedsHigherLevel, CC_ITOA(level)));
    return false;
}

void EquipmentController::retPutOnEquipment(const std::string& uuid) {
    // Has to be found before the move, while the worn map holds just the old piece for this place.
    // Afterwards both would match.
    auto replaced = FindOnEquipBySite(getPiece(uuid).site);
    if (movePiece(uuid, m_bagEquipMap, m_wornEquipMap)) {
        // With an empty place the uuid is empty, and the move does nothing.
        movePiece(replaced, m_wornEquipMap, m_bagEquipMap);
        // Comes after both moves, so that it works on the final set of worn pieces.
        MakeEffectValue();
        showPowerChangeEff(replaced, uuid);
        post(News::piecePutOn, boxed(uuid));
        post(News::belongingsChanged);
    }
    // Goes out even if the piece was not in the bag, so whoever waits for an answer hears of it.
    post(News::wardrobeChanged);
}

void EquipmentController::startTakeOffEquipment(const std::string& uuid) {
    (new EquipmentCommand(uuid, "equip.takeOff"))->sendAndRelease();
}

void EquipmentController::retTakeOffEquipment(const std::string& uuid) {
    if (movePiece(uuid, m_wornEquipMap, m_bagEquipMap)) {
        MakeEffectValue();
        // The empty uuid says that nothing takes the piece's place.
        showPowerChangeEff(uuid, {});
        post(News::pieceTakenOff, boxed(uuid));
        post(News::belongingsChanged);
    }
    post(News::wardrobeChanged);
}

void EquipmentController::showPowerChangeEff(const std::string& offUuid, const std::string& onUuid) {
    // Both pieces must still be in the player's maps here, as their power is looked up by uuid.
    // Replacing a piece of power 300 by one of 450 gives 150.
    auto change = double(getPiece(onUuid).power - getPiece(offUuid).power);
    // Where the transport counts equipPower, the player's total is left alone here; the news below
    // still tell the change.
    if (!transport().isCounted("equipPower")) player().equipPower += change;
    if (state().isHudCreated) hud().setUserData();
    post(News::wornPowerChanged, boxed(change));
    post(News::wornPowerChangedInBag, boxed(change));
}

void EquipmentController::startDesEquipment(const std::string& uuid) {
    (new EquipmentCommand(uuid, "equipment.break"))->sendAndRelease();
}

void EquipmentController::retDesEquipment(const Dictionary* params, const std::string& uuid) {
    logDebug("destroy equipment end");
    giveAway(uuid);
    takeResources(params);
    // The object sent along marks a piece that was taken apart. EquipInfoView tells of the silver
    // only when it gets one, and retSellLongEquipment sends none.
    post(News::piecesGone, boxed(""));
}

void EquipmentController::startSellLongEquipment(const std::string& uuid) {
    (new EquipmentCommand(uuid, "dragonshard.sell"))->sendAndRelease();
}

void EquipmentController::retSellLongEquipment(const Dictionary* params, const std::string& uuid) {
    giveAway(uuid);
    takeCrystals(params, "crystal");
    post(News::piecesGone);
}

void EquipmentController::startMaterialCreate(int itemId, int mode) {
    sendAndWait(new MaterialCreateCommand(std::to_string(itemId), mode));
}

// The pieces used up come from the caller in consumed and are not read from the answer, which
// brings the changed items and the new pieces.
void EquipmentController::retMaterialCreate(const Dictionary* params, const Uuids& consumed) {
    takeItem(params, "dec");
    takeItem(params, "add");
    addEquip(params->as<Array>("equipAdd"));
    for (auto& uuid : consumed) giveAway(uuid);
    post(News::materialsCombined);
}

void EquipmentController::getScrollInfo() { (new getScrollEquipInfoCommand)->sendAndRelease(); }

void EquipmentController::setScrollEquipSwitch(int setting) { (new setScrollEquipSwitchCommand(setting))->sendAndRelease(); }

void EquipmentController::getScrollInfoEnd(const Dictionary* params) {
    if (auto* lines = params->as<Array>("broadcast")) {
        // A broadcast replaces all three lists. Without one the old lines stay, but the news below
        // is posted all the same.
        equipScrollLines = materialScrollLines = partyScrollLines = {};
        for (size_t i = 0; i < lines->size(); ++i) insertScrollInfo(lines->text(i));
    }
    post(News::forgedByOthersCame);
}

void EquipmentController::insertScrollInfo(const std::string& line) {
    constexpr auto forgedPiece = "0", craftedMaterial = "1", celebration = "2";
    auto fields = CCCommonUtils::splitString(line, "|");
    // A line reads "player|kind|subject". A fourth field is let through for a forged piece alone
    // and is not used: "A|0|12|x" counts, "A|1|12|x" is dropped. The size is checked before
    // fields[1] is read, so short lines do no harm.
    if (fields.size() != 3 && (fields.size() != 4 || fields[1] != forgedPiece)) return;
    auto &player = fields[0], &kind = fields[1], &subject = fields[2];
    if (kind == forgedPiece) addLine(equipScrollLines, textFor(Text::newsOfForgedEquipment, player, nameWithColour(subject)));
    if (kind == craftedMaterial)
        addLine(materialScrollLines, textFor(Text::newsOfCraftedMaterial, player, nameWithColour(subject)));
    // The subject of a celebration goes into the text as it came; for the other two kinds it is an
    // item id that has to be looked up.
    if (kind == celebration) addLine(partyScrollLines, textFor(Text::newsOfCelebration, player, subject));
}
