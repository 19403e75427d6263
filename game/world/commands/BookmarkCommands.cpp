/*
 * Keeps the world controller's bookmarks in step with the server's answers. Adding and removing
 * work from the params that were sent: the reply gives an addition its creation time and is not
 * read for a removal. The list thus changes after an answer, not when the player taps.
 */
#include "game/world/commands/BookmarkCommands.h"

#include "game/base/LocalController.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/texts/world/World.h"
#include "game/ui/hints/Hints.h"
#include "game/world/WorldController.h"

using namespace engine;

WorldGetFavoriteCommand::WorldGetFavoriteCommand() : CommandBase("world.favo.get") {
    putParam("server", player().currentServerId);
}

void WorldGetFavoriteCommand::handleSuccess(Dictionary* params) { world().onFavoriteInfoCallback(params->array("favo")); }

/// Forgets the bookmarks: the game knows all or none, and then asks again before it shows them.
void WorldGetFavoriteCommand::handleFailure() { world().favorites.clear(); }

WorldAddFavoriteCommand::WorldAddFavoriteCommand(const std::string& name, int point, int type, int server)
    : TileCommand("world.favo.add", point) {
    putParam("name", name);
    putParam("type", type);
    putParam("server", server);
    setRefusalNotice(RefusalNotice::Banner);
}

void WorldAddFavoriteCommand::handleSuccess(Dictionary* params) {
    // A copy of what was sent becomes the bookmark, so the creation time is not written into the
    // command's own data.
    auto* bookmark = static_cast<Dictionary*>(getData()->clone());
    bookmark->set("createTime", params->integer64("createTime"));
    world().onAddFavoriteCallback(bookmark);
    CCCommonUtils::flyWarning(textFor(Text::placeBookmarked));
    hud().setFavoriteIconVisible(true);
}

WorldDelFavoriteCommand::WorldDelFavoriteCommand(int point, int server) : TileCommand("world.favo.del", point) {
    putParam("server", server);
    setRefusalNotice(RefusalNotice::Banner);
}

void WorldDelFavoriteCommand::handleSuccess(Dictionary*) {
    // The key needs both tile and kingdom, since the same index occurs in each kingdom.
    world().favorites.erase(Bookmarks::getFavoriteKey(getPoint(), getData()->integer("server")));
}
