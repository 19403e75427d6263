/*
 * Reads the data table and the text table, each from a downloaded copy or from the one packaged
 * with the app. The first call of shared() makes the controller and reads both; init() drops them
 * and reads again. The choice between the copies rests on versions kept in the device's store.
 * Finding out the language can write to that same store, which makes the order of steps in init()
 * matter.
 */
#include "game/base/LocalController.h"

#include "engine/system/Files.h"
#include "game/base/DeviceStore.h"
#include "game/base/java/CCDevice.h"
#include "game/base/text/Strings.h"

#include <ctime>

using namespace engine;

namespace {

constexpr std::string_view packagedDirectory = "local/";
constexpr std::string_view gameLanguage = "zh_TW";  // names the text table, whatever language that is in
constexpr std::string_view releasedDataVersion = "1.0.1487";

/// Whether the tables that came with the app are to be read, not those that were downloaded for an older app.
bool prefersPackagedTables() {
    auto& store = deviceStore();
    auto downloadedFor = store.text("current-app-version-code");
    if (downloadedFor.empty() || store.text("current-version-code") == releasedDataVersion) return true;
    // An app 2.1 passes over tables that were downloaded for 2.0; if they were downloaded for 2.1
    // itself, they are read.
    return CCCommonUtils::compareVersions(CCDevice::getVersionName(), downloadedFor) > 0;
}

template <class Table>
Table* readTable(const std::string& name, bool packaged) {
    auto downloaded = Files::shared().getWritablePath() + name;
    auto shipped = std::string(packagedDirectory) + name;
    // Decided for each table by itself: one that was not downloaded comes from the package, even
    // when downloads are preferred.
    return Table::parseWithFile(packaged || !Files::shared().exists(downloaded) ? shipped : downloaded, shipped);
}

}  // namespace

LocalController* LocalController::shared() {
    // The initialiser runs init() before the static is complete, so nothing that init() calls may
    // call shared().
    static LocalController* controller = [] {
        auto* created = new LocalController;
        created->init();
        return created;
    }();
    return controller;
}

void LocalController::init() {
    purgeData();
    // Must come before getLanguageFileName(), which empties the stored data version when the
    // language changes: this choice still reads the old one.
    bool packaged = prefersPackagedTables();

    auto start = std::clock();
    m_dataTable = readTable<CCRapidXMLParser>("database.local.xml", packaged);
    logInfo("rapidxml load Time {}", std::clock() - start);

    start = std::clock();
    m_textTable = readTable<CCINIParser>("text_" + getLanguageFileName() + ".ini", packaged);
    logInfo("iniParser load Time {}", std::clock() - start);
}

void LocalController::purgeData() {
    m_dataTable = nullptr;
    m_textTable = nullptr;
}

CCRapidXMLParser* LocalController::DBXMLManager() const {
    expect(m_dataTable, "Must init before use the XML!");
    return m_dataTable;
}

CCINIParser* LocalController::TextINIManager() const {
    expect(m_textTable, "Must init before use the INI!");
    return m_textTable;
}

const std::string& LocalController::getLanguageFileName() {
    if (m_language.empty()) {
        m_language = gameLanguage;
        auto& store = deviceStore();
        // The store is written and flushed only when it held another language; later calls skip
        // all this, as m_language is filled by then.
        if (store.text("preferred-language") != m_language) {
            store.set("preferred-language", m_language);
            store.set("current-version-code", "");  // has the tables downloaded anew, in this language
            store.flush();
        }
    }
    return m_language;
}

std::string LocalController::getLanguageFileNameBasedOnUserSystem() const {
    struct Language {
        std::string_view pattern, code;
    };
    static constexpr Language languages[] = {
        {"zh_TW", "zh_TW"}, {"zh-Hant", "zh_TW"}, {"zh_CN", "zh_CN"}, {"zh-Hans", "zh_CN"}, {"en", "en"},
        {"pt", "pt"},       {"tr", "tr"},         {"fr", "fr"},       {"no", "no"},         {"ko", "ko"},
        {"ja", "ja"},       {"nl", "nl"},         {"it", "it"},       {"de", "de"},         {"es", "es"},
        {"th", "th"},       {"ru", "ru"},         {"pl", "pl"},       {"ro", "ro"},         {"fa", "fa"},
    };
    auto device = CCDevice::getLanguage();
    logInfo("test lang {}", device);
    // The first pattern found anywhere in the device's text wins: "zh-Hant-HK" gives zh_TW by the
    // second entry, while a bare "zh" matches none and ends as "en".
    for (auto& language : languages) {
        if (device.find(language.pattern) != std::string::npos) return std::string(language.code);
    }
    return "en";
}
