#include "engine/draw/Texture.h"
#include "engine/system/Files.h"

#include <SDL_image.h>

#include <cstdio>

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

}  // namespace

Image Image::decode(std::string_view content) {
    // Threads that decode their first pictures side by side must not load the format libraries side by side.
    static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG | IMG_INIT_WEBP);
    if (formats == 0) return {};
    Surface read(IMG_Load_RW(SDL_RWFromConstMem(content.data(), int(content.size())), 1), SDL_FreeSurface);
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
