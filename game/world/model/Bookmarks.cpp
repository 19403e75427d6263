/*
 * Keeps the player's marked tiles in step with the server. Requests go out through
 * initFavoriteInfo() and addFavorite(); the answers come back through the two callbacks, which
 * store each bookmark by kingdom and tile and post news of it. A bookmark is thus stored when the
 * server answers, not when the player asks.
 */
#include "game/world/model/Bookmarks.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/world/commands/BookmarkCommands.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"

using namespace engine;

void Bookmarks::initFavoriteInfo() {
    // An empty map also stands for a player without bookmarks, for whom each call asks again.
    if (favorites.empty()) (new WorldGetFavoriteCommand)->sendAndRelease();
}

void Bookmarks::onFavoriteInfoCallback(const Array* list) {
    auto earlier = std::exchange(favorites, {});
    for (auto* bookmark : recordsOf(list)) storeFavorite(bookmark, false);
    // The whole list is replaced, so the marks of new bookmarks are carried over. A key that
    // wasn't known before gets a default entry, whose `isNew` is false.
    for (auto& [key, bookmark] : favorites) bookmark.isNew = earlier[key].isNew;
    post(News::bookmarksCame);
}

void Bookmarks::addFavorite(const std::string& name, int index, int type, int kingdom, Callback* onAdded) {
    if (kingdom == 0) {
        auto* tile = world().findTile(index);
        kingdom = tile ? tile->serverId : shownKingdom();
    }
    auto* command = new WorldAddFavoriteCommand(name, index, type, kingdom);
    command->setSuccessCallback(onAdded);
    command->sendAndRelease();
}

void Bookmarks::onAddFavoriteCallback(const Dictionary* bookmark) {
    initFavoriteInfo();  // else the new bookmark would pass for all that there are
    storeFavorite(bookmark, true);
    post(News::bookmarkAdded);
}

bool Bookmarks::isInFavorite(const WorldCityInfo& tile, int kingdom) const {
    // A large object may have been marked on any of its four tiles.
    auto isMarked = [&](int back) { return favorites.contains(getFavoriteKey(tile.getMainIndex(), kingdom) - back); };
    int width = world().mapWidth;
    return tile.parentCityIndex == -1 ? isMarked(0) : std::ranges::any_of(std::array{0, 1, width, width + 1}, isMarked);
}

void Bookmarks::storeFavorite(const Dictionary* bookmark, bool isNew) {
    int index = bookmark->integer("point"), kingdom = bookmark->integer("server");
    // Storing under the same key overwrites, so a renamed bookmark doesn't appear twice.
    favorites[getFavoriteKey(index, kingdom)] = {.index = index,
                                                 .point = world().getPointIn(kingdom, index),
                                                 .name = bookmark->text("name"),
                                                 .type = bookmark->integer("type"),
                                                 .isNew = isNew,
                                                 .kingdom = kingdom,
                                                 .createTime = bookmark->integer64("createTime")};
}
