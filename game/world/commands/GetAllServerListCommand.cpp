/*
 * Has the world controller read the kingdoms before the news goes out, so listeners find them
 * there.
 */
#include "game/world/commands/GetAllServerListCommand.h"

#include "game/base/News.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;

void GetAllServerListCommand::handleSuccess(Dictionary* params) {
    world().parseServerList(params);
    post(News::kingdomsCame, params);
}
