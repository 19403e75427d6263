#pragma once

#include "engine/base/Object.h"
#include "game/login/packages/PackageFetcher.h"

class UpdateManagerDelegateProtocol;

/// Fetches the server's newer data table and texts, which the game reads from its next start on.
class UpdateManager : public engine::Object {
public:
    enum class UMErrorCode { CreateFile = 0, Network = 1, NoNewVersion = 2, Uncompress = 3, AlreadyRunning = 4 };

    /// Sets who hears of the update. The delegate is called on the main thread, and may release the manager.
    void setDelegate(UpdateManagerDelegateProtocol* delegate) { m_delegate = delegate; }
    /// Whether there is something to fetch. Tables that were fetched for another version of the app are deleted first.
    bool checkUpdate();
    void update();
    bool isRunning() const { return m_fetcher.isBusy(); }

    /// The version of the installed tables.
    std::string getVersion() const;
    /// Has the next update fetch the tables anew.
    static void deleteVersion();

private:
    static void forgetTablesOfOtherApp(const std::string& textFile);
    std::string archiveName() const { return "xml_" + m_version + ".zip"; }
    void downLoad();
    void uncompress();
    void sendErrorMessage(UMErrorCode code);

    std::string m_version;  // to install
    UpdateManagerDelegateProtocol* m_delegate = nullptr;
    PackageFetcher m_fetcher;
};

class UpdateManagerDelegateProtocol {
public:
    virtual ~UpdateManagerDelegateProtocol() = default;
    virtual void onError(UpdateManager::UMErrorCode) {}
    virtual void onProgress(int percent) {}
    virtual void onSuccess() {}
};

/// Starts an update that lasts at most until the log-out, and tells the log how it went.
void startTableUpdate();
