#pragma once

#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"

/// Whether a picture need not be read anew when somebody wants it.
inline bool isInMemory(std::string_view picture) {
    auto cache = engine::TextureCache::shared();  // a copy: looking adds nothing to the game's own
    auto& files = engine::Files::shared();
    auto paths = files.getSearchPaths();
    files.setSearchPaths({});  // what the cache holds is found without its file
    bool isFound = cache.get(picture) != nullptr;
    files.setSearchPaths(paths);
    return isFound;
}
