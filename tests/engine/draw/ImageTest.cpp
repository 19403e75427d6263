#include "engine/draw/Texture.h"
#include "engine/system/Files.h"

#include <filesystem>
#include <gtest/gtest.h>
#include <SDL_image.h>

using namespace engine;

namespace {

/// A small picture in one of the formats that a server could send.
std::string written(int (*write)(SDL_Surface*, SDL_RWops*)) {
    auto path = testing::TempDir() + "picture";
    auto* surface = SDL_CreateRGBSurfaceWithFormat(0, 5, 3, 24, SDL_PIXELFORMAT_RGB24);
    EXPECT_EQ(write(surface, SDL_RWFromFile(path.c_str(), "wb")), 0);
    SDL_FreeSurface(surface);
    auto content = readFile(path).value_or("");
    std::filesystem::remove(path);
    return content;
}

std::string asPng() {
    return written([](SDL_Surface* surface, SDL_RWops* file) { return IMG_SavePNG_RW(surface, file, 1); });
}
std::string asJpeg() {
    return written([](SDL_Surface* surface, SDL_RWops* file) { return IMG_SaveJPG_RW(surface, file, 1, 90); });
}
std::string asBitmap() {
    return written([](SDL_Surface* surface, SDL_RWops* file) { return SDL_SaveBMP_RW(surface, file, 1); });
}

/// Lets a picture claim 60,000 x 60,000 pixels.
std::string claimingMore(std::string picture, size_t widthAt, size_t heightAt, std::string_view number) {
    for (size_t at : {widthAt, heightAt}) picture.replace(at, number.size(), number);
    return picture;
}

TEST(Image, ReadsPicturesOfASensibleSizeOnly) {
    for (auto& picture : {asPng(), asJpeg()}) {
        auto image = Image::decode(picture);
        EXPECT_EQ(image.width, 5);
        EXPECT_EQ(image.height, 3);
        for (size_t length = 0; length < 24; ++length) EXPECT_TRUE(Image::decode(picture.substr(0, length)).empty()) << length;
    }
    auto jpeg = asJpeg();
    size_t frame = jpeg.find("\xFF\xC0");
    ASSERT_NE(frame, jpeg.npos);
    using namespace std::string_view_literals;
    const std::pair<const char*, std::string> greedy[] = {
        {"PNG", claimingMore(asPng(), 16, 20, "\x00\x00\xEA\x60"sv)},
        {"JPEG", claimingMore(jpeg, frame + 7, frame + 5, "\xEA\x60"sv)},
        {"a bitmap of 54 bytes", claimingMore(asBitmap().substr(0, 54), 18, 22, "\x60\xEA\x00\x00"sv)},
    };
    for (auto& [what, picture] : greedy) EXPECT_TRUE(Image::decode(picture).empty()) << what;
    EXPECT_TRUE(Image::decode(asBitmap()).empty());
}

}  // namespace
