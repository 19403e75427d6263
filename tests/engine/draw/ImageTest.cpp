/*
 * Makes small pictures with SDL, alters their bytes at known offsets and checks what Image::decode
 * does with them. Intact PNG and JPEG files give their size; oversized, cut or contradictory ones
 * give an empty image of width 0. Decoding that might loop forever runs on a separate thread with
 * a time limit, so a failure is reported instead of hanging the tests.
 */
#include "engine/draw/Texture.h"
#include "engine/system/Files.h"

#include <filesystem>
#include <future>
#include <gtest/gtest.h>
#include <SDL_image.h>
#include <thread>

using namespace engine;

namespace {

/// A small picture in one of the formats that a server could send.
std::string written(int (*write)(SDL_Surface*, SDL_RWops*), int width = 5) {
    auto path = testing::TempDir() + "picture";
    auto* surface = SDL_CreateRGBSurfaceWithFormat(0, width, 3, 24, SDL_PIXELFORMAT_RGB24);
    // The writers passed in are given 1 as their flag to close the file, so its content is
    // complete before it is read back.
    EXPECT_EQ(write(surface, SDL_RWFromFile(path.c_str(), "wb")), 0);
    SDL_FreeSurface(surface);
    auto content = readFile(path).value_or("");
    std::filesystem::remove(path);
    return content;
}

std::string asPng(int width = 5) {
    return written([](SDL_Surface* surface, SDL_RWops* file) { return IMG_SavePNG_RW(surface, file, 1); }, width);
}
std::string asJpeg() {
    return written([](SDL_Surface* surface, SDL_RWops* file) { return IMG_SaveJPG_RW(surface, file, 1, 90); });
}
std::string asBitmap() {
    return written([](SDL_Surface* surface, SDL_RWops* file) { return SDL_SaveBMP_RW(surface, file, 1); });
}

/// Lets a picture claim 60,000 x 60,000 pixels.
std::string claimingMore(std::string picture, size_t widthAt, size_t heightAt, std::string_view number) {
    // Replaces as many bytes as it writes, so later offsets stay valid.
    for (size_t at : {widthAt, heightAt}) picture.replace(at, number.size(), number);
    return picture;
}

/// Makes a JPEG one that grows sharper with each scan, and adds some without any news.
std::string withScans(std::string picture, int scans) {
    using namespace std::string_view_literals;
    constexpr size_t lastFrequency = 12;  // in the head of a scan
    // C0 marks a baseline frame, C2 a progressive one. There the scan with frequency 0 may hold no
    // others, so its last frequency becomes 0. Offset 12 skips marker 2, length 2, count 1, three
    // components of 2 and first frequency 1.
    picture[picture.find("\xFF\xC0") + 1] = '\xC2';
    picture[picture.find("\xFF\xDA") + lastFrequency] = 0;
    // Goes in before the two bytes of the end marker. Each scan announces frequencies 1 to 63 (3F)
    // of one component and brings no data.
    for (int i = 0; i < scans; ++i) picture.insert(picture.size() - 2, "\xFF\xDA\0\x08\x01\x01\0\x01\x3F\0"sv);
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
    // Two marker bytes, two of length and one of precision come before the height at + 5 and the
    // width at + 7.
    size_t frame = jpeg.find("\xFF\xC0");
    ASSERT_NE(frame, jpeg.npos);
    using namespace std::string_view_literals;
    // Behind the 8-byte signature, this chunk puts 5 by 3 at bytes 16 to 23, where the size
    // normally stands, while the real head says 5000.
    constexpr auto smallerHead = "\0\0\0\x08otHr\0\0\0\x05\0\0\0\x03\x6D\x39\x66\xAA"sv;
    const std::pair<const char*, std::string> greedy[] = {
        {"PNG", claimingMore(asPng(), 16, 20, "\x00\x00\xEA\x60"sv)},
        {"PNG that hides its head behind a smaller one", asPng(5000).insert(8, smallerHead)},
        {"JPEG", claimingMore(jpeg, frame + 7, frame + 5, "\xEA\x60"sv)},
        {"JPEG of a thousand scans", withScans(jpeg, 1000)},
        {"a bitmap of 54 bytes", claimingMore(asBitmap().substr(0, 54), 18, 22, "\x60\xEA\x00\x00"sv)},
    };
    // Ten extra scans must still pass, so a limit on scans has to leave room for ordinary
    // progressive pictures.
    EXPECT_EQ(Image::decode(withScans(jpeg, 10)).width, 5);
    for (auto& [what, picture] : greedy) EXPECT_TRUE(Image::decode(picture).empty()) << what;
    EXPECT_TRUE(Image::decode(asBitmap()).empty());
}

/// The width of a picture, or what came instead. A thread of its own decodes it: one that never ends is left behind.
std::string widthInTime(std::string picture) {
    std::packaged_task<int()> decode([picture = std::move(picture)] { return Image::decode(picture).width; });
    auto width = decode.get_future();
    std::thread thread([decode = std::move(decode)]() mutable {
        decode();
        SDL_TLSCleanup();
    });
    bool hasEnded = width.wait_for(std::chrono::seconds(10)) == std::future_status::ready;
    // A thread that never ends cannot be joined, and destroying it while joinable would terminate
    // the program. The task owns its picture, so it may outlive this call.
    hasEnded ? thread.join() : thread.detach();
    return hasEnded ? std::to_string(width.get()) : "never ends";
}

TEST(Image, APngEndsWithItsFile) {
    using namespace std::string_literals;
    const std::string whole = asPng();
    // 8 bytes of signature and 25 of the head chunk: length 4, name 4, data 13, checksum 4.
    const std::string head = whole.substr(0, 33), pixels = whole.substr(33);
    const std::string note = "\0\0\0\5tEXta\0bcd\x41\xBC\x7E\x6F"s;
    // FFFFFFF4 is -12 as a signed number. Added to the 12 bytes of length, name and checksum it
    // gives 0, so a careless reader would stay on the same chunk forever.
    struct {
        const char* what;
        std::string picture, width;
    } const cases[] = {
        {"a note before the pixels", head + note + pixels, "5"},
        {"letters behind the end", whole + "and so on", "5"},
        {"a note that claims to be longer than the file", head + "\0\0\x10\0tEXtand so on and so on"s, "0"},
        {"a note that claims to reach back to its own beginning", head + "\xFF\xFF\xFF\xF4tEXtand so on" + pixels, "0"},
        {"cut behind a note", head + note, "0"},
        {"cut behind the head", head, "0"},
    };
    for (auto& [what, picture, width] : cases) EXPECT_EQ(widthInTime(picture), width) << what;
}

}  // namespace
