#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <string>

/// The lists of servers for those who ask with a Facebook id: each leads to the character that is bound to it. The web server
/// reads them on threads of its own.
class FacebookLists {
public:
    using Lists = std::map<std::string, std::string>;  // JSON by id

    void show(Lists lists) {
        std::lock_guard lock(m_mutex);
        m_lists = std::move(lists);
    }

    /// The list that answers a request; nothing unless that names an id that is bound.
    std::optional<std::string> listFor(const std::string& request) const {
        std::lock_guard lock(m_mutex);
        for (auto& [id, list] : m_lists)
            if (request.find("&fbid=" + id + "&") != request.npos) return list;
        return std::nullopt;
    }

private:
    mutable std::mutex m_mutex;
    Lists m_lists;
};
