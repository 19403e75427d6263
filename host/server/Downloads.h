#pragma once

#include "engine/base/Values.h"

#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

/// What the practice server has on the web: scripts, packs, tables, and a translator. `server.part<Downloads>()` has nothing
/// before it is told to, so that no test meets a download that it has not asked for. What is offered, the next log-in announces.
class Downloads {
public:
    using Files = std::map<std::string, std::string>;  // contents by their paths in an archive
    /// Gives the whole HTTP answer, on a thread of the web server.
    using Page = std::function<std::string(const std::string& request)>;

    /// Offers the scripts of `assets/downloads/` with the translator, a gold pack's layout, the map between kingdoms, and the
    /// game's own tables.
    void offerAll();

    // Those that return a text return the archive's MD5.
    void offerScripts(const std::string& version, const Files& files);
    /// Gold packs that name this layout as "popup_image", and this "md5", are drawn with it.
    std::string offerGoldLayout(const std::string& layout, const Files& files);
    /// The MD5 of a gold pack's layout; empty for one that is not offered.
    std::string checksumOfGoldLayout(const std::string& layout) { return m_goldLayouts[layout]; }
    /// Offers a large pack, such as "goods".
    void offerPack(const std::string& name, const std::string& version, const Files& files);
    /// A pack that is checked by name: a city's skin, or a common sheet or sounds, which "drconfig.get" lists.
    std::string offerNamedPack(const std::string& name, const Files& files);
    void offerTables(const std::string& version, std::function<Files()> files);
    /// Sets what an address shows, by its path and query. A path without a query stands for all its queries.
    void show(const std::string& address, Page page);

    // What archives are made of
    /// The scripts, with layouts for these activities.
    static Files scriptFiles(const std::vector<std::string>& activityIds = {});
    static Files goldLayoutFiles(const std::string& layout);
    /// A sheet of the assets as the pack of a name.
    static Files packFiles(const std::string& name, const std::string& sheet);
    static std::string zip(const Files& files);

    void announce(engine::Dictionary& loginReply) const;
    engine::Array* commonPacks() const { return m_commonPacks; }
    /// The HTTP answer to a request; nothing for one that is not for a download.
    std::optional<std::string> answer(const std::string& request);
    /// How often an address has been asked for.
    int requestsFor(const std::string& address);

private:
    std::string offer(const std::string& address, const Files& files);

    std::map<std::string, std::string> m_announcements;
    std::map<std::string, std::string> m_goldLayouts;
    engine::Ref<engine::Array> m_commonPacks = engine::Array::create();
    std::mutex m_mutex;  // for what follows
    std::map<std::string, Page> m_pages;
    std::map<std::string, int> m_requests;
};
