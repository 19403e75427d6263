#pragma once

#include "engine/base/Values.h"
#include "game/ui/pictures/VqUrlImage.h"

#include <map>
#include <string>
#include <vector>

/// Fetches pictures from the web and keeps them on the device for three days: what is older goes when the game begins to show
/// pictures. However many ask for a picture, it is fetched once.
class VqUrlImageCache : public engine::Object {
public:
    VqUrlImageCache();
    static VqUrlImageCache* shared();
    /// Forgets who waits. What is on its way still gets onto the device.
    static void purge();

    /// Runs the callback with the path of the picture's file as a text, or with null when there is no picture: at once where
    /// the device has it.
    void loadImageAsync(const std::string& url, engine::Callback* callback);
    /// Withdraws one callback of that target. The picture still gets onto the device.
    void cancelImageLoad(const std::string& url, const engine::Object* target);

    /// The file that a picture is kept in, whether it is there or not.
    static std::string getCachePath(const std::string& url);
    static bool isCacheExpired(const std::string& path);
    static bool isHeadImgExist(const std::string& path);
    /// The path of a picture that the device has and that is not too old, or null.
    engine::TextValue* initWithCache(const std::string& url) const;

    // Nothing in the game calls these.
    /// Fetches a picture that nobody waits for yet.
    void downHeadImage(const std::string& url);
    /// What is fetching a picture, or null.
    VqUrlImage* getLoader(const std::string& url) const;

private:
    struct Download {
        CCSafeObject<VqUrlImage> picture;
        std::vector<CCSafeObject<engine::Callback>> waiting;  // in the order they came
    };

    Download& download(const std::string& url);
    static void imageLoadCompletedCallback(VqUrlImage* picture);
    void doLoadCompletedCallback(VqUrlImage* picture, engine::TextValue* path);

    std::map<std::string, Download> m_downloads;  // by URL
};
