#pragma once

#include "game/login/packages/PackageFetcher.h"

#include <array>

namespace CCCommonUtils {

/// The common sheets of which the server may have newer ones, as packs named "Common_" and the number.
inline constexpr std::array SmallCommonList{4,   5,   6,   7,   8,   11,  100, 101, 102, 104, 105, 200, 201, 202, 203, 204, 205,
                                            206, 207, 208, 209, 305, 308, 310, 500, 501, 502, 503, 504, 505, 506, 508, 509};

}  // namespace CCCommonUtils

/// The place of a pack in that list.
std::optional<size_t> smallCommonIndex(std::string_view pack);

/// A pack of pictures or sounds, as the server announces it.
struct DynamicResource {
    enum PackType : int { ByVersion = 1, ByName = 2 };

    std::string name;
    std::string version;  // of a pack that is checked by name, its checksum
    std::string md5;
    int size = 1024;           // the room that it needs
    bool withPlatform = true;  // made for this kind of device, with a mask beside each picture
    PackType packType = ByVersion;
};

/// Remembers which version of each pack is in use, and which one waits as an archive. The key-value store decides; two files
/// among the packs repeat what it says of those that are checked by name.
class PackVersions {
public:
    explicit PackVersions(const std::string& folder);

    /// Where the device remembers the version of a pack that is in use.
    static std::string clientKey(const DynamicResource& pack) { return "DRVersion_client_" + pack.name; }
    bool isInstalled(const DynamicResource& pack) const;
    /// Whether any version of a pack is in use. While another one is moved in, none is.
    bool isAnyInstalled(const DynamicResource& pack) const;
    bool isWaiting(const DynamicResource& pack) const;
    void saveDownloadVersion(const DynamicResource& pack);
    void forgetDownloadVersion(const DynamicResource& pack);
    void saveClientVersion(const DynamicResource& pack);
    /// Brings the two files up to date.
    void mirror(const DynamicResource& pack);

    // The small common packs are asked for before any log-in, so the last verdict on each is kept. A new version of the app
    // forgets them all: its own sheets may be newer.
    bool isCommonCurrent(std::string_view pack) const;
    void saveCommonStatus(std::string_view pack, bool current);
    /// Marks a common pack as one that the server no longer has, so what is here of it may be wrong.
    void withdrawCommon(std::string_view pack);
    bool isWithdrawn(std::string_view pack) const;

private:
    struct Mirror {
        explicit Mirror(const std::string& path) : path(path), entries(readEntries(path)) {}
        void set(const std::string& key, const std::string& value);

        std::string path;
        FileEntries entries;
    };

    void forgetVerdictsOfOtherApp();
    void setDownloadVersion(const DynamicResource& pack, std::string_view version);

    Mirror m_versionMap, m_unzipMap;
};
