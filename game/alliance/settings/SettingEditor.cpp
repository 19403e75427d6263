#include "game/alliance/settings/SettingEditor.h"

#include "game/models/GlobalData.h"
#include "game/net/CommandBase.h"
#include "game/net/SendAndThen.h"

using namespace engine;

AllianceInfo& SettingEditor::alliance() { return GlobalData::shared()->playerInfo.allianceInfo; }

void SettingEditor::save(CommandBase* command, Node* busy, std::function<void(Dictionary*)> onSaved) {
    command->waitOver(busy);
    sendAndThen(command, [kept = Ref(this), onSaved](Dictionary* params) { onSaved(params); });
}
