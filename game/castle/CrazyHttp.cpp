/*
 * Keeps a list of requests by id and answers without a network: `httpRequest` notes one, and a
 * background worker marks the front entry and hands its listener to the main thread.
 * `threadRunPost` goes the other way and really sends the last request. `m_mutex` guards
 * `m_pending`, which the main thread and the workers share.
 */
#include "game/castle/CrazyHttp.h"

#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"

#include <algorithm>

using namespace engine;

CrazyHttp* CrazyHttp::getInstance() {
    static auto* client = new CrazyHttp;
    return client;
}

void CrazyHttp::httpRequest(std::string_view url, std::string_view body, int id, Listener listener) {
    m_url = url;
    m_body = body;
    m_last = {id, Waiting, std::move(listener)};
    note(m_last);
    // The `Ref` in the second callback keeps this object alive while the worker runs.
    runInBackground([this] { threadRunPostFake(); }, [kept = Ref<CrazyHttp>(this)] {});
}

CrazyHttp::Status CrazyHttp::getHttpStatus(int id) const {
    std::lock_guard lock(m_mutex);
    auto found = std::ranges::find(m_pending, id, &Request::id);
    return found == m_pending.end() ? Unknown : found->status;
}

void CrazyHttp::threadRunPost() {
    note(m_last);
    // The id is copied, as `m_last` may be another request by the time the answer comes.
    HttpClient::shared().send({.url = m_url, .method = "POST", .body = m_body, .connectMilliseconds = 30'000}, this,
                              [this, id = m_last.id](const HttpAnswer& answer) { httpPostCallback(id, answer); });
}

void CrazyHttp::note(const Request& request) {
    std::lock_guard lock(m_mutex);
    auto found = std::ranges::find(m_pending, request.id, &Request::id);
    if (found == m_pending.end()) m_pending.push_back(request);
    else *found = request;
}

void CrazyHttp::threadRunPostFake() {
    std::lock_guard lock(m_mutex);
    if (m_pending.empty()) return;
    auto& oldest = m_pending.front();
    oldest.status = Answered;
    if (oldest.listener) runOnMainThread([listener = oldest.listener] { listener("{}"); });
}

void CrazyHttp::httpPostCallback(int id, const HttpAnswer& answer) {
    std::unique_lock lock(m_mutex);
    auto found = std::ranges::find(m_pending, id, &Request::id);
    if (found == m_pending.end() || !answer.succeeded()) return;
    auto listener = std::move(found->listener);
    m_pending.erase(found);
    // Unlocked before the call: a listener that makes a new request comes back to `note`, which
    // takes the same mutex and would wait for ever.
    lock.unlock();
    if (listener) listener(answer.body);
}
