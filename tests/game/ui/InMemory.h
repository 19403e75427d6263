#pragma once

#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"

/// Whether a picture need not be read anew when somebody wants it.
inline bool isInMemory(std::string_view picture) {
    auto held = engine::TextureCache::shared();  // what is held is found without its file
    auto& files = engine::Files::shared();
    auto paths = files.getSearchPaths();
    files.setSearchPaths({});
    bool isFound = held.get(picture) != nullptr;
    files.setSearchPaths(paths);
    return isFound;
}
