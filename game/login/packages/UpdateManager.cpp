/*
 * Brings the data table and the texts to the version that the server names. `update` lets
 * `checkUpdate` choose the version, then unpacks an archive that is already here or downloads it
 * first. The store holds the installed version, the downloaded one and the app version to which
 * the tables belong, so an update that was cut short can go on in a later run. The end is reported
 * to the delegate, which `TableUpdate` supplies and uses for the log.
 */
#include "game/login/packages/UpdateManager.h"

#include "engine/system/Disk.h"
#include "engine/system/Files.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/base/PlayerObjects.h"
#include "game/base/Settings.h"
#include "game/models/State.h"

#include <filesystem>

using namespace engine;

namespace {

constexpr auto tableFile = "database.local.xml";
constexpr auto installedKey = "current-version-code", downloadedKey = "downloaded-version-code",
               appKey = "current-app-version-code";

std::string stored(std::string_view name) { return Files::shared().getWritablePath() + std::string(name); }

/// Whether a file of the update may be stored. The update comes over an open line without a checksum, so it is no way in for
/// anything but the data table and the texts.
bool isTable(std::string_view file) {
    // The beginning and the end alone would let "text_/../x.ini" through; `isPlainName` refuses it
    // for its slashes.
    bool isText = file.starts_with("text_") && file.ends_with(".ini") && isPlainName(file);
    return isText || file == tableFile;
}

/// Every package brings the texts, but not every one the data table.
bool areTablesWhole(const std::string& textFile) {
    std::error_code notThere;
    // A missing data table passes, since `is_empty` returns false when it fails. A table that is
    // there but empty does not, nor does a text file without content.
    return hasContent(stored(textFile)) && !std::filesystem::is_empty(stored(tableFile), notThere);
}

class TableUpdate : public Object, private UpdateManagerDelegateProtocol {
public:
    TableUpdate() { m_manager->setDelegate(this); }
    // The manager is counted by references and may outlive this object, so it must not keep the
    // pointer.
    ~TableUpdate() override { m_manager->setDelegate(nullptr); }

    void start() { m_manager->update(); }

private:
    void onError(UpdateManager::UMErrorCode code) override {
        logWarning("$update error code:{}", int(code));
        logVersion();
    }
    void onSuccess() override {
        logInfo("$update success");
        logVersion();
    }
    void logVersion() const { logInfo("$xml version:{}", m_manager->getVersion()); }

    const Ref<UpdateManager> m_manager = make<UpdateManager>();
};

}  // namespace

bool UpdateManager::checkUpdate() {
    auto textFile = "text_" + localization().getLanguageFileName() + ".ini";
    logDebug("iniFileName {}", textFile);
    // Has to come before the check of the files: what it removes makes the tables incomplete, and
    // so leads to a new download even of the same version.
    forgetTablesOfOtherApp(textFile);

    // If the server has named no version, the installed one is wanted, and just damaged files can
    // cause an update. If that is empty too, `isPlainName` refuses it and there is nothing to do.
    auto version = state().xmlVersion.empty() ? getVersion() : state().xmlVersion;
    if (!isPlainName(version) || (version == getVersion() && areTablesWhole(textFile))) {
        logInfo("there is no new version");
        // The delegate is told here, so `update` can return without a word of its own.
        sendErrorMessage(UMErrorCode::NoNewVersion);
        return false;
    }
    logInfo("there is a new version: {}", version);
    // The callbacks of a running update read `m_version` when they end. A change now would note a
    // version as installed that did not come.
    if (!isRunning()) m_version = version;
    return true;
}

void UpdateManager::forgetTablesOfOtherApp(const std::string& textFile) {
    if (deviceStore().text(appKey) == state().version) return;
    std::remove(stored(tableFile).c_str());
    std::remove(stored(textFile).c_str());
    // Noted after the removal, so that a game which ends in between removes the files again at the
    // next check.
    remember(appKey, state().version);
}

void UpdateManager::update() {
    if (isRunning()) {
        logWarning("pthread error!");
        return sendErrorMessage(UMErrorCode::AlreadyRunning);
    }
    if (!checkUpdate()) return;
    // The archive of this version came earlier but was not unpacked to the end.
    if (deviceStore().text(downloadedKey) == m_version) uncompress();
    else downLoad();
}

std::string UpdateManager::getVersion() const { return deviceStore().text(installedKey); }

// With nothing noted as installed, the next check takes a valid version named by the server as
// new, even if its files are here.
void UpdateManager::deleteVersion() { deviceStore().set(installedKey, ""); }

void UpdateManager::downLoad() {
    auto& packages = Settings::shared().packageAddress;
    if (packages.empty()) return sendErrorMessage(UMErrorCode::Network);
    auto archive = stored(archiveName());
    // Creating the file empty shows before the download whether it can be written at all, and
    // gives that failure its own error code.
    if (!writeFile(archive, "")) {
        logError("can not create file {}", archive);
        return sendErrorMessage(UMErrorCode::CreateFile);
    }
    auto onEnd = [this, archive](bool arrived) {
        if (!arrived) {
            std::remove(archive.c_str());
            return sendErrorMessage(UMErrorCode::Network);
        }
        // Noted before the unpacking, so that an interruption there does not cost a second
        // download.
        remember(downloadedKey, m_version);
        uncompress();
    };
    logInfo("XML URL {}{}", packages, archiveName());
    m_fetcher.download(packages + archiveName(), archive, onEnd, [this](int percent) {
        // Asked for at each call, because the delegate may have been taken away during the
        // download.
        if (m_delegate) m_delegate->onProgress(percent);
    });
}

void UpdateManager::uncompress() {
    auto archive = stored(archiveName());
    m_fetcher.unpack({.path = archive, .checksum = std::nullopt, .isWanted = isTable, .versionKey = installedKey},
                     [this, archive](bool succeeded) {
                         // The fetcher emptied this entry before it moved the first file. It is
                         // filled again after a success and stays empty if the move failed.
                         if (succeeded) deviceStore().set(installedKey, m_version);
                         // Forgotten in both cases: the fetcher has deleted an archive that
                         // failed, and one that succeeded is removed below. After a failure the
                         // next update therefore downloads again.
                         remember(downloadedKey, "");
                         if (!succeeded) return sendErrorMessage(UMErrorCode::Uncompress);
                         if (std::remove(archive.c_str()) != 0) logWarning("can not remove downloaded zip file {}", archive);
                         if (m_delegate) m_delegate->onSuccess();
                     });
}

void UpdateManager::sendErrorMessage(UMErrorCode code) {
    if (m_delegate) m_delegate->onError(code);
}

void startTableUpdate() {
    // Set before the start, because `update` can report its end before it returns.
    state().isDownloadingXml = true;
    PlayerObjects::get<TableUpdate>()->start();
}
