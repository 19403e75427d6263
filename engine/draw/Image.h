#pragma once

#include <cstdint>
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
    /// The picture that a file's content stands for; empty when it is none. Any thread may call it.
    static Image decode(std::string_view content);
    bool savePng(const std::string& path) const;
};

}  // namespace engine
