#include "game/alliance/settings/SettingEditor.h"

#include "game/models/State.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"

using namespace engine;

AllianceInfo& SettingEditor::alliance() { return ownAlliance(); }

void SettingEditor::save(CommandBase* command, std::function<void(Dictionary*)> onSaved) {
    Node* layout = getChildren().front();  // the wheel over it goes with the editor when its row closes
    command->waitOver(layout);
    sendAndThen(command, [kept = Ref(this), onSaved](Dictionary* params) { onSaved(params); });
}
