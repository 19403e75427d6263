/*
 * Turns a picture's address into a file path, without touching the file itself.
 */
#include "game/ui/VqUrlImageCache.h"

#include "game/app/CCDevice.h"
#include "game/common/Strings.h"

#include "engine/system/Files.h"

VqUrlImageCache* VqUrlImageCache::shared() {
    static VqUrlImageCache cache;
    return &cache;
}

std::string VqUrlImageCache::getCachePath(const std::string& url) const {
    auto folder = CCDevice::getSDcardPath();
    // The app's own folder serves when the device names no card.
    if (folder.empty()) folder = engine::Files::shared().getWritablePath();
    // The hash gives any address a short name without slashes.
    return folder + "cache_" + CCCommonUtils::md5(url);
}
