/*
 * Builds the requests about generals and their skills, and carries the answers into
 * GeneralManager. The constructors put the parameters in, and the success handlers read them back
 * through getData, so a parameter's name has to match in both places. Where a parameter is
 * optional it is left out altogether, and its presence later tells the handler which case was
 * asked for. Only the raised skill is kept in a member, as it is not sent.
 */
#include "game/lord/GeneralCommands.h"

#include "game/base/News.h"
#include "game/buildings/status/SkillStatus.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/lord/GeneralManager.h"
#include "game/lord/News.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

GeneralAbilityChooseCommand::GeneralAbilityChooseCommand(const std::string& generalUid, int index)
    : DialogCommand("ability.confirm") {
    putParam("gUid", generalUid);
    putParam("aIndex", index);
}

GeneralSkillSaveCommand::GeneralSkillSaveCommand(const std::string& generalUid, const std::string& abilityId, Dictionary* levels,
                                                 const std::string& raisedSkillId)
    : DialogCommand("skill.save"), m_raisedSkillId(raisedSkillId) {
    putParam("gUid", generalUid);
    putParam("abilityId", abilityId);
    putParam("skill", levels);
}

// Notes the levels that were sent, as the answer itself carries none that are read here. The
// manager is brought up to date before the news goes out, so that listeners find the saved state.
void GeneralSkillSaveCommand::handleSuccess(Dictionary*) {
    generals().endSaveSkill(getData()->text("gUid"), getData()->text("abilityId"), getData()->dictionary("skill"));
    post(News::skillSaved, boxed(m_raisedSkillId));
}

void GeneralSkillSaveCommand::handleFailure() {
    // A save that names no raised skill has nothing to take back, so its failure changes no level
    // and posts no news.
    if (m_raisedSkillId.empty()) return;
    generals().saveSkillFail(getData()->text("abilityId"), m_raisedSkillId);
    post(News::skillNotSaved, boxed(m_raisedSkillId));
}

GeneralSkillResetCommand::GeneralSkillResetCommand(const std::string& generalUid, const std::string& itemUuid)
    : DialogCommand("skill.clear") {
    putParam("gUid", generalUid);
    if (!itemUuid.empty()) putParam("itemUUid", itemUuid);
}

void GeneralSkillResetCommand::handleSuccess(Dictionary* params) {
    player().readGold(params, "gold");
    // The item is taken off only if one was sent; a reset for gold has no such parameter.
    if (getData()->has("itemUUid")) tools().takeOne(ItemId::SkillReset);
    // Has to stay ahead of endResetSkills, which sets the levels to zero.
    callSuccess(NetResult::createWithSuccess(params));
    generals().endResetSkills(getData()->text("gUid"));
}

// Nothing in the game calls these.

GeneralFireCommand::GeneralFireCommand(const std::string& generalUid) : DialogCommand("general.fire") {
    putParam("uuid", generalUid);
}

void GeneralFireCommand::handleSuccess(Dictionary*) { generals().endRemoveGeneral(getData()->text("uuid")); }

GeneralAbilityResetCommand::GeneralAbilityResetCommand(const std::string& generalUid, int index, const std::string& reset)
    : DialogCommand("ability.random") {
    putParam("gUid", generalUid);
    // With -1 the parameter is missing, and then handleSuccess does not post abilitiesReset
    // either.
    if (index != -1) putParam("index", index);
    if (!reset.empty()) putParam("reset", reset);
}

void GeneralAbilityResetCommand::handleSuccess(Dictionary* params) {
    // Looked up again by id, since the general may have gone while the request was under way.
    auto* general = GeneralManager::findGeneral(getData()->text("gUid"));
    if (general && params->has("ids")) generals().resetGeneralAbility(*general, params->text("ids"));
    if (getData()->has("index")) post(News::abilitiesReset);
    player().readGold(params, "gold");
}

UseSkillCommand::UseSkillCommand(const std::string& skillId, const std::string& generalUid) : DialogCommand("skill.use") {
    putParam("skillId", skillId);
    putParam("gUid", generalUid);
}

void UseSkillCommand::handleSuccess(Dictionary* params) {
    // A reference into the map, so that the object created at a skill's first use is stored there.
    // Later uses refill the same object.
    auto& coolDown = generals().skillCDs[getData()->text("skillId")];
    if (!coolDown) coolDown = SkillCDInfo::create();
    coolDown->parse(params);
    params->dictionary("effectState")->readIfPresent(int(SkillStatus::Protection), player().skillStateEndTime);
}
