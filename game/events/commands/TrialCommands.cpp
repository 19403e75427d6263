/*
 * Passes the answers of the trial commands on to the trial state, which the activity controller
 * provides.
 */
#include "game/events/commands/TrialCommands.h"

#include "game/events/ActivityController.h"

using namespace engine;

namespace {

TrialState& trial() { return *ActivityController::getInstance(); }

}  // namespace

void TrialStartCmd::handleSuccess(Dictionary* params) {
    // The type is copied from the command's own data, since `endStartTrialCmd` gets only this
    // dictionary.
    params->set("type", getData()->text("type"));
    trial().endStartTrialCmd(params);
}

TrialAtkCmd::TrialAtkCmd(const Dictionary* attack) : DialogCommand("trial.atk") {
    for (auto* key : {"gold", "ids"}) putParam(key, attack->object(key));
}

void TrialAtkCmd::handleSuccess(Dictionary* params) { trial().endAtkCmd(params); }

// `endAtkCmd` is called only on success, so a failed attack lowers the flag here.
void TrialAtkCmd::handleFailure() { trial().trialAttacking = false; }

void TrialBuyCmd::handleSuccess(Dictionary* params) { trial().endTrialBuyCmd(params); }

void TrialRwdCmd::handleSuccess(Dictionary* params) { trial().endTrialRwdCmd(params); }

void TrialFinishCmd::handleSuccess(Dictionary* params) { trial().endTrialFinishCmd(params); }
