#pragma once

#include "engine/base/Values.h"
#include "game/login/packages/PackageFetcher.h"

/// Keeps the downloaded scripts with their layouts and pictures. They come as one package, and as a pack for each layout of a
/// gold pack. Nothing is fetched before it is asked for: a question that is answered with no starts the download that it needs.
class ScriptPackage : public engine::Object {
public:
    /// `onInstalled` is called whenever the files have changed.
    explicit ScriptPackage(std::function<void()> onInstalled);

    /// The folder of the scripts, without a "/" at its end.
    static std::string getLuaPath();
    static std::string getLuaFile() { return getLuaPath() + "/main.lua"; }
    /// The address of the game server's web pages, with a "/" at its end.
    static std::string getWebService();

    void readLoginReply(const engine::Dictionary* params);
    /// Whether the server has scripts at all.
    bool isLuaOpen() const { return isPlainName(m_serverLuaVersion) && m_serverLuaVersion != "0.0.0"; }
    /// Whether those of the server are installed and lie still. This alone starts no download.
    bool isCurrent() const { return isLuaOpen() && !m_fetcher.isBusy() && m_clientVersion == m_serverLuaVersion; }
    const std::string& clientVersion() const { return m_clientVersion; }
    /// What was installed when the program began.
    const std::string& startVersion() const { return m_startVersion; }

    bool hasOfferLayout(const std::string& layoutId, const std::string& md5, std::string_view packType);
    static bool hasOfferIcon(const std::string& layoutId);
    bool hasActivityLayout(const std::string& activityId);
    bool hasNoticeLayout();

    // Nothing in the game calls these.
    static bool checkSkeletonFile(const std::string& name);

private:
    /// An archive on the server: the package by its version, or a pack by its layout.
    struct Release {
        std::string name, checksum;

        std::string identity() const { return name + checksum; }
    };

    bool hasScripts();
    bool checkLuaFiles() const;
    /// Returns `isHere`. When something is not, the whole package is fetched, even where it is installed already.
    bool orFetchPackage(bool isHere);
    std::vector<std::string> listed(std::string_view key) const;

    void checkUpdate();
    void startDownload(const Release& release);
    void unpackPackage(const Release& release, std::function<void()> onFailure);
    void unpack(const Release& release, PackageFetcher::Done done);
    void saveDownloadVersion(const std::string& version);
    void saveClientVersion(const Release& release);

    void updateNewResource(const Release& pack);
    void installPack(const Release& pack);
    void replaceNewLuaFile() const;

    bool hasRoom(int64_t size, const Release& release);
    void initMD5Info();
    void finishInstallation(const Release& release, int64_t scriptVersion);

    std::function<void()> m_onInstalled;
    std::string m_serverLuaVersion, m_luaCode;  // what the server has, and its MD5
    int m_luaSize = 500, m_luazipSize = 350;    // the room that it needs as an archive, and unpacked
    std::string m_clientVersion, m_startVersion;
    std::string m_downloadedVersion;  // waits as an archive
    FileEntries m_fileCodes;          // the version file: lists of files, and the MD5 of each installed pack
    FetchPauses m_pauses;
    PackageFetcher m_fetcher;
};
