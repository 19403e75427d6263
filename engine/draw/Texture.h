#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Object.h"
#include "engine/draw/GraphicsContext.h"
#include "engine/draw/Image.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

enum class TextureWrap : uint8_t { Clamp, Repeat };

/// A picture that the graphics chip can draw with. It exists without a graphics context: the pixels go over at the first draw,
/// and again when the context was lost.
class Texture : public Object {
public:
    static Texture* create(Image image) { return make<Texture>(std::move(image)); }
    /// A texture that is read again from its file instead of keeping the pixels in memory as well.
    static Texture* create(Image image, std::string_view path) { return make<Texture>(std::move(image), path); }
    explicit Texture(Image image, std::string_view path = {});
    ~Texture() override;

    Size getSize() const { return m_size; }
    /// Sets whether the texture is drawn smooth (the default) or with hard pixels.
    void setSmooth(bool smooth);
    void setWrap(TextureWrap wrap);

    /// Brings the picture to the chip where it is not there yet. Needs a graphics context, as `bind` does.
    virtual void prepare();
    /// Makes the texture the current one.
    void bind();

protected:
    explicit Texture(Size size) : m_size(size) {}
    /// Replaces what the chip holds; without pixels the texture is transparent.
    void handOver(const uint8_t* pixels);

    Size m_size;
    ChipName m_name;

private:
    Image m_image;
    std::string m_path;
    bool m_smooth = true;
    TextureWrap m_wrap = TextureWrap::Clamp;
    bool m_settingsStale = true;
};

}  // namespace engine
