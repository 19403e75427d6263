#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Geometry.h"
#include "engine/base/Values.h"

#include <map>
#include <string>

struct WorldCityInfo;

namespace FavoriteType {
enum : int { All = -1, Favourite = 0, Friend = 1, Enemy = 2 };
}

struct FavoriteTile {
    int index = 0;
    engine::Vec2 point;
    std::string name;
    int type = FavoriteType::Favourite;
    bool isNew = false;  // added since the player last looked at the list
    int kingdom = 0;
    int64_t createTime = 0;  // server time
};

/// The tiles that the player has marked, in all kingdoms.
class Bookmarks {
public:
    static int64_t getFavoriteKey(int index, int kingdom) { return index + int64_t(kingdom) * 10'000'000; }

    /// Fetches the bookmarks, unless some are known.
    void initFavoriteInfo();
    void onFavoriteInfoCallback(const engine::Array* list);
    /// Asks the server to mark a tile, or to rename it. Kingdom 0 is the one that it was fetched from.
    static void addFavorite(const std::string& name, int index, int type, int kingdom = 0, engine::Callback* onAdded = nullptr);
    void onAddFavoriteCallback(const engine::Dictionary* bookmark);
    bool isInFavorite(const WorldCityInfo& tile, int kingdom) const;

    std::map<int64_t, FavoriteTile> favorites;  // by `getFavoriteKey`

private:
    void storeFavorite(const engine::Dictionary* bookmark, bool isNew);
};
