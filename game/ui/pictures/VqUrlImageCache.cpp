/*
 * Serves pictures from files on the device and downloads those it lacks, once for all who ask at
 * the same time. A request without a usable file joins the entry for its URL in m_downloads. When
 * VqUrlImage is done, imageLoadCompletedCallback writes the file and loads its texture in the
 * background, and doLoadCompletedCallback removes the entry and tells all who wait. These late
 * steps go through shared() and not through a kept pointer, as the cache may have been purged in
 * between.
 */
#include "game/ui/pictures/VqUrlImageCache.h"

#include "engine/draw/TextureCache.h"
#include "engine/system/Files.h"
#include "engine/system/Tasks.h"
#include "game/base/DeviceTime.h"
#include "game/base/java/CCDevice.h"
#include "game/base/Lists.h"
#include "game/base/text/Strings.h"

#include <filesystem>
#include <sys/stat.h>

using namespace engine;

namespace {

constexpr int64_t secondsKept = 3 * 24 * 60 * 60;
constexpr std::string_view prefix = "cache_";

/// The device may have other files in the same folder.
bool isCacheFile(const std::string& name) {
    // The length of an MD5 sum in hexadecimal. With the six characters of the prefix a name has
    // exactly 38, so an ending or a capital letter rules a file out.
    constexpr size_t digits = 32;
    return name.size() == prefix.size() + digits && name.starts_with(prefix) &&
           name.find_first_not_of("0123456789abcdef", prefix.size()) == name.npos;
}

void removeExpired(const std::filesystem::path& folder) {
    std::error_code error;
    // Errors go into `error` instead of being thrown: a folder that can't be opened gives the end
    // at once, and nothing is removed.
    for (std::filesystem::directory_iterator at(folder, error), end; at != end; at.increment(error))
        if (isCacheFile(at->path().filename().string()) && VqUrlImageCache::isCacheExpired(at->path().string()))
            std::filesystem::remove(at->path(), error);
}

CCSafeObject<VqUrlImageCache> instance;

}  // namespace

VqUrlImageCache* VqUrlImageCache::shared() {
    // The first call also starts the removal of old files, through the constructor, and so does
    // the first one after a purge.
    if (!instance) instance = make<VqUrlImageCache>();
    return instance;
}

void VqUrlImageCache::purge() { instance = nullptr; }

VqUrlImageCache::VqUrlImageCache() {
    // Only the folder of this path is used. It is worked out here, before the task starts, so that
    // the task itself doesn't have to ask the device.
    runInBackground([folder = std::filesystem::path(getCachePath("")).parent_path()] { removeExpired(folder); }, [] {});
}

// The hash gives each name the same length and none of the characters that a file name can't have.
// The folder is joined without a separator, so it must end with one. The result is absolute and
// normalised because VqHeadImgNode compares such paths as text.
std::string VqUrlImageCache::getCachePath(const std::string& url) {
    auto folder = CCDevice::getSDcardPath();
    if (folder.empty()) folder = Files::shared().getWritablePath();
    return std::filesystem::absolute(folder + std::string(prefix) + CCCommonUtils::md5(url)).lexically_normal().string();
}

bool VqUrlImageCache::isCacheExpired(const std::string& path) {
    struct stat file {};
    // A file that can't be examined counts as expired. The limit is 259200 seconds: at exactly
    // that age a file is still kept, one second later it is not. A file dated ahead of the
    // device's clock has a negative age and is kept.
    return stat(path.c_str(), &file) != 0 || deviceTime() - file.st_mtime > secondsKept;
}

bool VqUrlImageCache::isHeadImgExist(const std::string& path) { return Files::shared().exists(path); }

TextValue* VqUrlImageCache::initWithCache(const std::string& url) const {
    auto path = getCachePath(url);
    return isHeadImgExist(path) && !isCacheExpired(path) ? TextValue::create(path) : nullptr;
}

VqUrlImage* VqUrlImageCache::getLoader(const std::string& url) const {
    auto* download = findIn(m_downloads, url);
    return download ? download->picture.get() : nullptr;
}

// The callback may run before this returns, for an empty URL or a file at hand, so a caller must
// have its own state ready beforehand.
void VqUrlImageCache::loadImageAsync(const std::string& url, Callback* callback) {
    if (!expect(callback, "loadImageAsync callback is null")) return;
    if (url.empty()) return callback->run();
    if (auto* path = initWithCache(url)) {
        logDebug("loadImageAsync textureFile != nullptr");
        return callback->runWith(path);
    }
    download(url).waiting.emplace_back(callback);
}

void VqUrlImageCache::downHeadImage(const std::string& url) {
    if (!url.empty()) download(url);
}

void VqUrlImageCache::cancelImageLoad(const std::string& url, const Object* target) {
    auto found = m_downloads.find(url);
    if (found == m_downloads.end()) return;
    auto& waiting = found->second.waiting;
    // Only the earliest callback of the target is taken off; one that asked twice still gets the
    // other. The entry stays even with nobody waiting, so a later request can join the download.
    auto mine = std::find_if(waiting.begin(), waiting.end(), [&](auto& callback) { return callback->target() == target; });
    if (mine != waiting.end()) waiting.erase(mine);
}

VqUrlImageCache::Download& VqUrlImageCache::download(const std::string& url) {
    // Creates an empty entry for a new URL, which the missing picture below reveals. The returned
    // reference stays valid while other entries come and go, as a std::map doesn't move its
    // elements.
    auto& download = m_downloads[url];
    if (!download.picture) {
        logDebug("loader == nullptr");
        download.picture = VqUrlImage::create();
        download.picture->startLoadImageAsync(url, Callback::create(nullptr, [](Object* picture) {
                                                  imageLoadCompletedCallback(dynamic_cast<VqUrlImage*>(picture));
                                              }));
    }
    return download;
}

void VqUrlImageCache::imageLoadCompletedCallback(VqUrlImage* picture) {
    logDebug("imageLoadCompletedCallback");
    if (!picture) return;
    // A failure also removes the entry, so the next request for this URL tries the download again.
    if (picture->getImageLoadStat() != VqUrlImage::LoadState::Done) return shared()->doLoadCompletedCallback(picture, nullptr);

    auto path = getCachePath(picture->getImageUrl());
    // Carries the result from the background task to the step after it, and starts as false.
    auto written = std::make_shared<bool>();
    runInBackground([path, written, content = picture->getContent()] { *written = writeFile(path, *content); },
                    [path, written, picture = Ref(picture)] {
                        // Those who wait are given a path, so without a file the picture counts as
                        // failed even though it was downloaded.
                        if (!*written) return shared()->doLoadCompletedCallback(picture, nullptr);
                        // Who shows the picture next need not wait for its file.
                        TextureCache::shared().getInBackground(
                            path, [=](Texture*) { shared()->doLoadCompletedCallback(picture, TextValue::create(path)); });
                    });
}

void VqUrlImageCache::doLoadCompletedCallback(VqUrlImage* picture, TextValue* path) {
    logDebug("doLoadCompletedCallback");
    auto found = m_downloads.find(picture->getImageUrl());
    // After a purge the same URL may have a new entry with another loader. The old loader must not
    // end that one.
    if (found == m_downloads.end() || found->second.picture != picture) return;
    auto download = std::move(found->second);
    // The entry has to go before the callbacks run: one of them may ask for the same URL again, as
    // VqHeadImgNode does after a damaged file, and needs a fresh download instead of joining this
    // finished one.
    m_downloads.erase(found);
    for (auto& callback : download.waiting) callback->runWith(path);
}
