#pragma once

#include "engine/base/Object.h"
#include "game/login/packages/PackVersions.h"

#include <deque>

/// Fetches and installs missing packs, one after the other. `News::packageCame` names each that has come.
class PackQueue : public engine::Object {
public:
    explicit PackQueue(PackVersions& versions) : m_versions(versions) {}

    /// Queues a pack, unless it waits already, or was tried a moment ago.
    void add(const DynamicResource& pack);
    /// Lets a pack that has failed soon be tried anew: a player waits for it.
    void shortenPause(const DynamicResource& pack);
    bool has(std::string_view name) const;

private:
    const DynamicResource& current() const { return m_queue.front(); }
    /// Begins with the first pack, which stays in the queue.
    void popFromQueue();
    void unpackWaitingArchive();
    void startDownload();
    void unZipFile(PackageFetcher::Done done);
    void putInUse();
    void finishLater();
    void finishAndtryNext(float = 0);

    PackVersions& m_versions;
    std::deque<DynamicResource> m_queue;  // the first is being worked on
    FetchEnd m_end{};                     // of the first pack in the queue
    FetchPauses m_pauses;
    PackageFetcher m_fetcher;
};
