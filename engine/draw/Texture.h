#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Pixels in memory: premultiplied RGBA, top row first.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    bool empty() const { return pixels.empty(); }
    /// Reads a picture file through the search paths; empty when it can't be read.
    static Image load(std::string_view path);
    bool savePng(const std::string& path) const;
};

enum class TextureWrap : uint8_t { Clamp, Repeat };

/// A picture that the graphics chip can draw with. It exists without a graphics context: the pixels go over at the first draw.
class Texture : public Object {
public:
    static Texture* create(Image image);
    ~Texture() override;

    Size getSize() const { return m_size; }
    /// Smooth (the default) or with hard pixels.
    void setSmooth(bool smooth);
    void setWrap(TextureWrap wrap);

    /// The chip's name for the texture; hands the pixels over when they are not there yet. Needs a graphics context.
    uint32_t bind() const;

protected:
    Texture() = default;

    Size m_size;

private:
    mutable Image m_image;  // until handed over
    mutable uint32_t m_name = 0;
    bool m_smooth = true;
    TextureWrap m_wrap = TextureWrap::Clamp;
    mutable bool m_settingsStale = true;
};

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
    /// Drops what nobody but the cache holds.
    void removeUnused();
};

}  // namespace engine
