#include "game/alliance/settings/SettingEditor.h"

#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"

using namespace engine;

AllianceInfo& SettingEditor::alliance() { return ownAlliance(); }

void SettingEditor::save(CommandBase* command, Node* busy, std::function<void(Dictionary*)> onSaved) {
    command->waitOver(busy);
    sendAndThen(command, [kept = Ref(this), onSaved](Dictionary* params) { onSaved(params); });
}
