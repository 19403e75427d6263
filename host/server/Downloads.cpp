/*
 * Packs files into zip archives in memory and serves them over HTTP by address. The offering
 * methods zip their files, register a page through `show`, and note versions and MD5s, most of
 * which `announce` copies into the log-in reply; so an offer has to come before the log-in that
 * should mention it. `answer` looks up the page for a request and counts the request. The mutex
 * covers only pages and counts, not the announcements, gold layouts or common packs.
 */
#include "host/server/Downloads.h"

#include "engine/system/Files.h"
#include "game/base/text/Strings.h"
#include "host/server/Records.h"
#include "host/server/WebServer.h"

#include <atomic>
#include <filesystem>
#include <fmt/ranges.h>
#include <minizip/zip.h>
#include <set>

using engine::Dictionary;

namespace {

constexpr auto getFile = "/gameservice/getfile";

// A file that cannot be read gives empty content and no error, so a misspelt name shows up only as
// an empty entry in an archive.
std::string asset(const std::string& name) { return engine::Files::shared().read(name).value_or(""); }
std::string layout(const std::string& name) { return asset("downloads/layouts/" + name + ".ccbi"); }

/// Adds a sheet of pictures. The game knows them by their content, whatever their files are called.
void addSheet(Downloads::Files& files, const std::string& sheet, const std::string& folder, const std::string& name,
              const std::string& picture) {
    // The plist names its picture by file name, so the name inside must change along with the
    // file's: for "downloads/ckf_map", "ckf_map.png" becomes "_alpha_ckf_map.pkm".
    auto ownPicture = std::filesystem::path(sheet).filename().string() + ".png";
    files[folder + name + ".plist"] = CCCommonUtils::replaceString(asset(sheet + ".plist"), ownPicture, picture);
    files[folder + picture] = asset(sheet + ".png");
}

void addScriptSheet(Downloads::Files& files, const std::string& name) {
    addSheet(files, "downloads/scripted", "lua/resources/", name, name + ".pvr.ccz");
}

/// Knows no language, and marks a text with the one that was asked for.
std::string translate(const std::string& request) {
    // Takes the last "key=" in the request, up to the next "&" or space, or to the end. Nothing is
    // decoded: "text=hello&target=de" yields the translation "[de]%20hello".
    auto field = [&](const std::string& key) {
        auto start = request.rfind(key + "=");
        if (start == request.npos) return std::string();
        start += key.size() + 1;
        return request.substr(start, request.find_first_of("& ", start) - start);
    };
    return WebServer::page("200 OK", fmt::format("source=en&text={0}&translation=[{1}]%20{0}", field("text"), field("target")));
}

}  // namespace

void Downloads::offerAll() {
    // The version follows the content, so that a changed script reaches a game that has the old one.
    auto scripts = scriptFiles();
    offerScripts(fmt::format("1.1.{}", std::hash<std::string>()(zip(scripts)) % 1'000'000), scripts);
    show("/gameservice/translate", translate);
    auto fightMap = packFiles("ckf_map", "downloads/ckf_map");
    // Has to be added before `offerPack`, which zips the files at once.
    fightMap["dresource/ServerFight.tmx"] = asset("downloads/ServerFight.tmx");
    offerPack("ckf_map", "1.0.0", fightMap);
    offerGoldLayout("harvest", goldLayoutFiles("harvest"));

    // Paths are resolved now, but the tables are read anew for each download, so an edited table
    // is served without another offer.
    Files paths;
    for (std::string table : {"database.local.xml", "text_zh_TW.ini"})
        paths[table] = engine::Files::shared().fullPath("local/" + table);
    offerTables("1.1.0", [paths] {
        Files tables;
        for (auto& [name, path] : paths) tables[name] = engine::readFile(path).value_or("");
        return tables;
    });
}

void Downloads::offerScripts(const std::string& version, const Files& files) {
    m_announcements["luaVersion"] = version;
    m_announcements["luaCode"] = offer("/lz/" + version + ".zip", files);
}

std::string Downloads::offerGoldLayout(const std::string& layout, const Files& files) {
    // The layout's name travels as the "luaVersion" of the query. Its MD5 is kept apart from the
    // announcements, so the log-in reply does not carry it.
    return m_goldLayouts[layout] = offer(fmt::format("{}?luaVersion={}", getFile, layout), files);
}

void Downloads::offerPack(const std::string& name, const std::string& version, const Files& files) {
    // "goods" in version "1.0.0" is served at "drVersion=goods1.0.0_android" and announced as
    // "goodsVersion", "goodsMd5Android" and "goodsMd5Ios". Both platforms get the checksum of this
    // one archive.
    auto checksum = offer(fmt::format("{}?drVersion={}{}_android", getFile, name, version), files);
    constexpr std::array usualKeys = {"Version", "Md5Android", "Md5Ios"};
    constexpr std::array keysOfMiniMap = {"_version", "_md5_android", "_md5_ios"};
    auto& [versionKey, androidKey, iosKey] = name == "miniMapView" ? keysOfMiniMap : usualKeys;
    m_announcements[name + versionKey] = version;
    for (auto* key : {androidKey, iosKey}) m_announcements[name + key] = checksum;
}

std::string Downloads::offerNamedPack(const std::string& name, const Files& files) {
    auto checksum = offer(fmt::format("{}?drVersion={}_android", getFile, name), files);
    m_commonPacks->add(
        recordOf({{"name", name}, {"version", "1"}, {"checksize", 1024}, {"androidmd5", checksum}, {"iosmd5", checksum}}));
    return checksum;
}

void Downloads::offerTables(const std::string& version, std::function<Files()> files) {
    m_announcements["xmlVersion"] = version;
    // `files` runs at each request, on the web server's thread, so it must own or safely share
    // what it reads. No MD5 is returned, as the content may differ from one request to the next.
    show("/lz/xml_" + version + ".zip", [files](auto&) { return WebServer::page("200 OK", zip(files())); });
}

std::string Downloads::offer(const std::string& address, const Files& files) {
    auto archive = zip(files);
    // The page keeps its own copy of the archive, so the bytes served are those that the MD5 was
    // taken from.
    show(address, [archive](auto&) { return WebServer::page("200 OK", archive); });
    return CCCommonUtils::md5(archive);
}

void Downloads::show(const std::string& address, Page page) {
    std::lock_guard lock(m_mutex);
    m_pages[address] = std::move(page);
}

Downloads::Files Downloads::scriptFiles(const std::vector<std::string>& activityIds) {
    Files files;
    std::set<std::string> names;
    // The folder is found by way of a file known to be in it. If it cannot be listed, the error
    // code keeps the iterator from throwing and the loop adds nothing.
    auto folder = std::filesystem::path(engine::Files::shared().fullPath("downloads/scripts/main.lua")).parent_path();
    std::error_code none;
    for (auto& script : std::filesystem::directory_iterator(folder, none)) {
        // The set sorts the names, so the list in "luaVersion.bin" does not depend on the order in
        // which the folder is read.
        names.insert(script.path().stem());
        files["lua/" + script.path().filename().string()] = asset(script.path());
    }
    files["lua/luaVersion.bin"] = fmt::format("1\nfiles={}\nnoticeFiles=ccbi/ChatNotice.ccbi\n", fmt::join(names, ","));
    files["lua/ccbi/ChatNotice.ccbi"] = layout("Notice");
    for (auto& id : activityIds) {
        files["lua/ccbi/Activity" + id + "AdLuaCell.ccbi"] = layout("Card");
        files["lua/ccbi/Activity" + id + "LuaIcon.ccbi"] = layout("Icon");
        addScriptSheet(files, "activity_" + id);
    }
    return files;
}

Downloads::Files Downloads::goldLayoutFiles(const std::string& name) {
    Files files;
    for (auto& card : {name + "LuaView", "Adv" + name + "LuaCell"})
        files["lua/ccbi/GoldExchange" + card + ".ccbi"] = layout("Offer");
    for (auto& icon : std::vector<std::string>{name + "LuaIcon", "LuaCell", "LuaCell1"})
        files["lua/ccbi/GoldExchange" + icon + ".ccbi"] = layout("Icon");
    // For "harvest" these are the sheets "harvest", "harvestadv" and "harvesticon", all with the
    // same picture.
    for (auto* use : {"", "adv", "icon"}) addScriptSheet(files, name + use);
    return files;
}

Downloads::Files Downloads::packFiles(const std::string& name, const std::string& sheet) {
    Files files{{"dresource/_alpha_" + name + "_alpha.pkm", "none"}};  // these pictures need no mask
    addSheet(files, sheet, "dresource/", name, "_alpha_" + name + ".pkm");
    return files;
}

std::string Downloads::zip(const Files& files) {
    static std::atomic<int> count;
    // The process id keeps running programs apart, and the atomic count keeps apart calls on
    // different threads.
    auto path = std::filesystem::temp_directory_path() / fmt::format("tavrel-download-{}-{}.zip", getpid(), ++count);
    auto* archive = zipOpen64(path.c_str(), APPEND_STATUS_CREATE);
    for (auto& [name, content] : files) {
        // Without file information the entry gets no date. Together with the map's fixed order,
        // this gives equal files equal bytes, on which the script version and the MD5s rely.
        zipOpenNewFileInZip(archive, name.c_str(), nullptr, nullptr, 0, nullptr, 0, nullptr, Z_DEFLATED, Z_BEST_SPEED);
        zipWriteInFileInZip(archive, content.data(), unsigned(content.size()));
        zipCloseFileInZip(archive);
    }
    // Closing writes the archive's directory, so the file can be read back only after this.
    zipClose(archive, nullptr);
    auto content = engine::readFile(path).value_or("");
    std::remove(path.c_str());
    return content;
}

void Downloads::announce(Dictionary& loginReply) const {
    for (auto& [key, value] : m_announcements) loginReply.set(key, value);
}

std::optional<std::string> Downloads::answer(const std::string& request) {
    // The address stands between the first two spaces: "GET /lz/1.1.5.zip HTTP/1.1" gives
    // "/lz/1.1.5.zip".
    auto start = request.find(' ') + 1;
    auto address = request.substr(start, request.find(' ', start) - start);
    auto path = address.substr(0, address.find('?'));
    std::unique_lock lock(m_mutex);
    // Counts by the whole address, query included, and also when no page is found.
    ++m_requests[address];
    // A page for the exact query goes before one for the bare path.
    auto found = m_pages.contains(address) ? m_pages.find(address) : m_pages.find(path);
    if (found == m_pages.end()) {
        // These addresses belong to downloads alone, so a missing one is refused here; for others
        // the caller gets nothing and can answer itself.
        if (path == getFile || path.starts_with("/lz/") || path.starts_with("/pictures/"))
            return WebServer::page("404 Not Found", "");
        return std::nullopt;
    }
    // Copied so that it can run unlocked: a page may zip files, and `show` may replace the entry
    // meanwhile.
    auto page = found->second;
    lock.unlock();
    return page(request);
}

int Downloads::requestsFor(const std::string& address) {
    std::lock_guard lock(m_mutex);
    return m_requests[address];
}
