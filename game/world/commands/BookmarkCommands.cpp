#include "game/world/commands/BookmarkCommands.h"

#include "game/base/LocalController.h"
#include "game/hud/UIComponent.h"
#include "game/models/GlobalData.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldController.h"

using namespace engine;

WorldGetFavoriteCommand::WorldGetFavoriteCommand() : CommandBase("world.favo.get") {
    putParam("server", GlobalData::shared()->playerInfo.currentServerId);
}

void WorldGetFavoriteCommand::handleSuccess(Dictionary* params) {
    WorldController::getInstance()->onFavoriteInfoCallback(params->array("favo"));
}

WorldAddFavoriteCommand::WorldAddFavoriteCommand(const std::string& name, int point, int type, int server)
    : CommandBase("world.favo.add") {
    putParam("name", name);
    putParam("point", point);
    putParam("type", type);
    putParam("server", server);
}

bool WorldAddFavoriteCommand::handleRecieve(Dictionary* reply) {
    auto* params = reply->dictionary("params");
    bool isOwn = params->has("point") ? params->integer("point") == getData()->integer("point") : params->has("errorCode");
    return isOwn && CommandBase::handleRecieve(reply);
}

void WorldAddFavoriteCommand::handleSuccess(Dictionary* params) {
    auto* bookmark = static_cast<Dictionary*>(getData()->clone());
    bookmark->set("createTime", params->integer64("createTime"));
    WorldController::getInstance()->onAddFavoriteCallback(bookmark);
    CCCommonUtils::flyWarning(textFor("108871"));
    UIComponent::getInstance()->setFavoriteIconVisible(true);
}
