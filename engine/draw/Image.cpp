#include "engine/draw/Image.h"

#include "engine/system/Files.h"

#include <cstdio>
#include <SDL_image.h>

namespace engine {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Surface surfaceOver(std::vector<uint8_t>& pixels, int width, int height) {
    return {SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32),
            SDL_FreeSurface};
}

void premultiply(std::vector<uint8_t>& pixels) {
    for (size_t i = 0; i < pixels.size(); i += 4) {
        unsigned alpha = pixels[i + 3];
        if (alpha == 255) continue;
        for (size_t channel = i; channel < i + 3; ++channel) pixels[channel] = uint8_t((pixels[channel] * alpha + 127) / 255);
    }
}

void unpremultiply(std::vector<uint8_t>& pixels) {
    for (size_t i = 0; i < pixels.size(); i += 4) {
        unsigned alpha = pixels[i + 3];
        if (alpha == 255 || alpha == 0) continue;
        for (size_t channel = i; channel < i + 3; ++channel)
            pixels[channel] = uint8_t(std::min((pixels[channel] * 255 + alpha / 2) / alpha, 255u));
    }
}

/// What a picture's file says of it, before anything is decoded.
struct PictureHead {
    SDL_Surface* (*load)(SDL_RWops*) = nullptr;  // null for what is neither a PNG nor a JPEG
    uint32_t width = 0, height = 0;

    /// Whether this is a picture, and of a size that can be true. Other players' pictures come this way: a few bytes may claim to
    /// be larger than any memory. Sheets reach 4096 pixels.
    bool isSensible() const {
        constexpr uint32_t longestSide = 4096;
        return load && width > 0 && height > 0 && std::max(width, height) <= longestSide;
    }
};

/// The number that stands in so many bytes, the highest first; 0 behind the end.
uint32_t numberAt(std::string_view content, size_t at, size_t bytes) {
    uint32_t number = 0;
    if (at + bytes <= content.size())
        for (size_t i = at; i < at + bytes; ++i) number = number << 8 | uint8_t(content[i]);
    return number;
}

/// Walks from section to section to the one that ends the picture: behind the end of a file that is cut before it, the library
/// would read the same section for ever.
PictureHead headOfPng(std::string_view content) {
    constexpr size_t signature = 8, width = 16, height = 20;
    constexpr size_t frame = 12;  // a section's length, its name and, behind the content, its checksum
    auto nameAt = [&](size_t at) { return content.substr(at + 4, 4); };
    if (content.size() < signature + frame || nameAt(signature) != "IHDR") return {};
    for (size_t at = signature; at + frame <= content.size();) {
        if (nameAt(at) == "IEND") return {IMG_LoadPNG_RW, numberAt(content, width, 4), numberAt(content, height, 4)};
        size_t length = numberAt(content, at, 4);
        if (length > content.size() - at - frame) break;
        at += frame + length;
    }
    return {};
}

/// Whether a JPEG goes over the whole picture more often than any that is meant to be seen. A small file could keep a thread for
/// minutes so.
bool hasTooManyScans(std::string_view content) {
    constexpr int mostScans = 500;
    constexpr std::string_view scan = "\xFF\xDA";
    int scans = 0;
    for (size_t at = content.find(scan); at != content.npos; at = content.find(scan, at + scan.size())) ++scans;
    return scans > mostScans;
}

/// Walks from section to section, each with a marker and its length, to the one that begins the picture.
PictureHead headOfJpeg(std::string_view content) {
    if (hasTooManyScans(content)) return {};
    auto beginsPicture = [](uint32_t marker) {
        constexpr uint32_t huffmanTable = 0xFFC4, reserved = 0xFFC8, arithmeticTable = 0xFFCC;
        return marker >= 0xFFC0 && marker <= 0xFFCF && marker != huffmanTable && marker != reserved && marker != arithmeticTable;
    };
    auto hasLength = [](uint32_t marker) { return (marker >= 0xFFC0 && marker <= 0xFFCF) || marker >= 0xFFDA; };
    constexpr uint32_t fill = 0xFFFF;        // sections may stand apart
    constexpr size_t height = 5, width = 7;  // in the section that begins the picture
    for (size_t at = 2; at + 4 <= content.size();) {
        auto marker = numberAt(content, at, 2);
        if (beginsPicture(marker)) return {IMG_LoadJPG_RW, numberAt(content, at + width, 2), numberAt(content, at + height, 2)};
        if (!hasLength(marker)) break;
        at += marker == fill ? 1 : 2 + numberAt(content, at + 2, 2);
    }
    return {};
}

PictureHead headOf(std::string_view content) {
    if (content.starts_with("\x89PNG\r\n\x1A\n")) return headOfPng(content);
    if (content.starts_with("\xFF\xD8\xFF")) return headOfJpeg(content);
    return {};
}

}  // namespace

Image Image::decode(std::string_view content) {
    // Threads that decode their first pictures side by side must not load the format libraries side by side.
    static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    auto head = headOf(content);
    if (formats == 0 || !head.isSensible()) return {};
    std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> file(SDL_RWFromConstMem(content.data(), int(content.size())), SDL_RWclose);
    Surface read(head.load(file.get()), SDL_FreeSurface);
    if (!read) return {};

    Image image{read->w, read->h, std::vector<uint8_t>(size_t(read->w) * size_t(read->h) * 4)};
    Surface converted = surfaceOver(image.pixels, image.width, image.height);
    SDL_SetSurfaceBlendMode(read.get(), SDL_BLENDMODE_NONE);
    if (!converted || SDL_BlitSurface(read.get(), nullptr, converted.get(), nullptr) != 0) return {};
    premultiply(image.pixels);
    return image;
}

Image Image::load(std::string_view path) {
    auto content = Files::shared().read(path);
    Image image = content ? decode(*content) : Image{};
    if (image.empty()) logWarning("no picture {}", path);
    return image;
}

bool Image::savePng(const std::string& path) const {
    if (empty()) return false;
    auto plain = pixels;
    unpremultiply(plain);
    Surface surface = surfaceOver(plain, width, height);
    std::FILE* file = surface ? std::fopen(path.c_str(), "wbe") : nullptr;
    if (!file) return false;
    // The encoder takes no notice of a full disk.
    bool isWritten = IMG_SavePNG_RW(surface.get(), SDL_RWFromFP(file, SDL_FALSE), 1) == 0 && !std::ferror(file);
    return std::fclose(file) == 0 && isWritten;
}

}  // namespace engine
