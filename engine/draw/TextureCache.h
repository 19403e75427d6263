#pragma once

#include "engine/draw/Texture.h"

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

/// Textures by file name.
class TextureCache {
public:
    static TextureCache& shared();

    /// The texture of a picture file, or null when there is none.
    Texture* get(std::string_view path);
    /// Reads the file on another thread; `done` runs on the main thread with the texture, or null.
    void getInBackground(std::string path, std::function<void(Texture*)> done);
    void add(std::string_view name, Texture* texture);
    void remove(std::string_view path);
    /// Drops what nobody but the cache holds, except the latest pictures.
    void removeUnused();
    /// Drops all that nobody but the cache holds, the latest pictures too.
    void removeAllUnused();

private:
    /// Null also when the name means another picture by now.
    Texture* find(const std::string& path);

    std::unordered_map<std::string, Ref<Texture>> m_textures;
    std::unordered_map<std::string, std::vector<std::function<void(Texture*)>>> m_waiting;
};

}  // namespace engine
