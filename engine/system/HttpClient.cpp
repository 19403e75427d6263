/*
 * Runs web requests through one curl multi handle on a worker thread and brings their outcomes
 * back to the main thread. `send` notes the receiver under a new id and hands a Transfer to the
 * worker, whose loop takes up orders, drives the transfers and collects those that are done.
 * Answers and progress return through `runOnMainThread` and are matched by id with m_waiting, so
 * news of a cancelled or forgotten request ends there. The two threads share the lists of orders
 * and the count of unfinished transfers, guarded by the worker's mutex.
 */
#include "engine/system/HttpClient.h"

#include "engine/system/Tasks.h"

#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <curl/curl.h>
#include <mutex>
#include <thread>

namespace engine {

namespace {

constexpr auto progressInterval = std::chrono::milliseconds(50);
constexpr long leastBytesPerSecond = 1000;

/// One exchange with a server, as the worker sees it.
class Transfer {
public:
    using Progress = std::function<void(int64_t received, int64_t expected)>;

    Transfer(HttpClient::RequestId id, HttpRequest request, Progress progress)
        : id(id), m_request(std::move(request)), m_progress(std::move(progress)) {}
    // Curl keeps pointers to this object, to m_error and to the request's body, so a Transfer must
    // stay at one address. With the copy deleted there is no implicit move either.
    Transfer(const Transfer&) = delete;
    ~Transfer() {
        closeFile();
        if (!m_request.file.empty()) std::remove(draftPath().c_str());
        curl_slist_free_all(m_headers);
        curl_easy_cleanup(m_handle);
    }

    /// The handle to run, or null when the request can't even begin.
    CURL* begin() {
        if (!m_request.file.empty() && !(m_file = std::fopen(draftPath().c_str(), "wb"))) return nullptr;
        m_handle = curl_easy_init();
        if (!m_handle) return nullptr;
        set(CURLOPT_PRIVATE, this);
        setRules();
        setRequest();
        setCallbacks();
        return m_handle;
    }

    HttpAnswer end(CURLcode result) {
        HttpAnswer answer;
        if (m_handle) {
            long status = 0;
            curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &status);
            answer.status = int(status);
        }
        // Checked first, because `receive` ends an oversized exchange by refusing data, and curl
        // reports that as a mere write error.
        if (m_received > m_request.mostBytes) answer.error = "the answer is too large";
        else if (result != CURLE_OK) answer.error = *m_error ? m_error : curl_easy_strerror(result);
        answer.timedOut = result == CURLE_OPERATION_TIMEDOUT;
        answer.body = std::move(m_body);
        // Closing writes out what is still buffered, so a full disk may show only here, and the
        // rename has to wait for it. The final name is thus given only to a complete body.
        if (m_file && answer.error.empty()) {
            bool isWritten = closeFile() && std::rename(draftPath().c_str(), m_request.file.c_str()) == 0;
            if (!isWritten) answer.error = "cannot write " + m_request.file;
        }
        return answer;
    }

    const HttpClient::RequestId id;

private:
    std::string draftPath() const { return m_request.file + ".part"; }
    bool closeFile() { return !m_file || std::fclose(std::exchange(m_file, nullptr)) == 0; }

    template <class Value>
    void set(CURLoption option, Value value) {
        curl_easy_setopt(m_handle, option, value);
    }

    /// Sets where the exchange may lead, and how long it may take.
    void setRules() {
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
        set(CURLOPT_ACCEPT_ENCODING, "");  // all that curl can unpack
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_CONNECTTIMEOUT_MS, long(m_request.connectMilliseconds));
        set(CURLOPT_TIMEOUT_MS, long(m_request.totalMilliseconds));
        set(CURLOPT_LOW_SPEED_LIMIT, leastBytesPerSecond);
        set(CURLOPT_LOW_SPEED_TIME, long(m_request.patienceSeconds));
        set(CURLOPT_ERRORBUFFER, m_error);
        set(CURLOPT_FAILONERROR, m_file ? 1L : 0L);  // an error page is no download
    }

    void setRequest() {
        set(CURLOPT_URL, m_request.url.c_str());
        // POSTFIELDS makes curl send a POST, so another method with a body must be named on top:
        // PUT with a body differs from "POST" and becomes a custom request, while GET without one
        // is curl's default and needs nothing.
        bool hasBody = m_request.method == "POST" || !m_request.body.empty();
        if (hasBody) {
            set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(m_request.body.size()));
            set(CURLOPT_POSTFIELDS, m_request.body.c_str());
        }
        if (m_request.method == "HEAD") set(CURLOPT_NOBODY, 1L);
        else if (m_request.method != (hasBody ? "POST" : "GET")) set(CURLOPT_CUSTOMREQUEST, m_request.method.c_str());
        for (auto& header : m_request.headers) m_headers = curl_slist_append(m_headers, header.c_str());
        set(CURLOPT_HTTPHEADER, m_headers);
    }

    void setCallbacks() {
        set(CURLOPT_WRITEDATA, this);
        set(
            CURLOPT_WRITEFUNCTION,
            +[](char* data, size_t size, size_t count, Transfer* self) { return self->receive(data, size * count); });
        if (m_progress) {
            set(CURLOPT_NOPROGRESS, 0L);
            set(CURLOPT_XFERINFODATA, this);
            set(
                CURLOPT_XFERINFOFUNCTION, +[](Transfer* self, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t) {
                    self->report(received, expected);
                    return 0;
                });
        }
    }

    /// Returns less than came to end the exchange.
    size_t receive(const char* data, size_t size) {
        // Counted before anything is stored, so the limit holds for files and memory alike;
        // exactly mostBytes still passes. A short count from fwrite, as on a full disk, ends the
        // exchange the same way.
        m_received += int64_t(size);
        if (m_received > m_request.mostBytes) return 0;
        if (m_file) return std::fwrite(data, 1, size, m_file);
        m_body.append(data, size);
        return size;
    }

    // Thins out curl's frequent calls, but lets the last one through. After a report of 400 out of
    // 1000, 600 coming 20 ms later is held back, while 1000 passes at once.
    void report(int64_t received, int64_t expected) {
        auto now = std::chrono::steady_clock::now();
        bool isComplete = received == expected;
        if (received == m_reported || (!isComplete && now - m_reportTime < progressInterval)) return;
        m_reported = received;
        m_reportTime = now;
        m_progress(received, expected);
    }

    HttpRequest m_request;
    Progress m_progress;
    CURL* m_handle = nullptr;
    curl_slist* m_headers = nullptr;
    std::FILE* m_file = nullptr;
    std::string m_body;
    int64_t m_received = 0;  // unpacked
    char m_error[CURL_ERROR_SIZE] = "";
    int64_t m_reported = 0;
    std::chrono::steady_clock::time_point m_reportTime;
};

}  // namespace

/// The thread that all exchanges run on.
class HttpClient::Worker {
public:
    using Finish = std::function<void(RequestId, HttpAnswer)>;

    explicit Worker(Finish finish) : m_finish(std::move(finish)) {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        m_multi = curl_multi_init();
        m_thread = std::jthread([this](std::stop_token stop) { run(stop); });
    }
    // The wakeup spares a wait of up to a second in the poll. Only after the join may this thread
    // touch m_running. Requests dropped here get no answer.
    ~Worker() {
        m_thread.request_stop();
        curl_multi_wakeup(m_multi);
        m_thread.join();
        while (!m_running.empty()) drop(m_running.begin()->first);
        curl_multi_cleanup(m_multi);
    }

    // Counts the transfer on the caller's side, so that waitUntilIdle right after a `send` doesn't
    // miss one that the worker hasn't seen yet. A wakeup between two polls makes the next one
    // return at once.
    void start(std::unique_ptr<Transfer> transfer) {
        {
            std::lock_guard lock(m_mutex);
            m_started.push_back(std::move(transfer));
            ++m_unfinished;
        }
        curl_multi_wakeup(m_multi);
    }
    void cancel(RequestId id) {
        {
            std::lock_guard lock(m_mutex);
            m_cancelled.push_back(id);
        }
        curl_multi_wakeup(m_multi);
    }
    void waitUntilIdle() {
        std::unique_lock lock(m_mutex);
        m_idle.wait(lock, [this] { return m_unfinished == 0; });
    }

private:
    struct Running {
        std::unique_ptr<Transfer> transfer;
        CURL* handle;
    };

    void run(const std::stop_token& stop) {
        while (!stop.stop_requested()) {
            takeOrders();
            int running = 0;
            curl_multi_perform(m_multi, &running);
            int left = 0;
            while (auto* message = curl_multi_info_read(m_multi, &left))
                if (message->msg == CURLMSG_DONE) end(message->easy_handle, message->data.result);
            curl_multi_poll(m_multi, nullptr, 0, 1000, nullptr);  // new orders end the wait
        }
    }

    void takeOrders() {
        std::vector<std::unique_ptr<Transfer>> started;
        std::vector<RequestId> cancelled;
        {
            // Orders are swapped out so that the work below runs without the lock; countFinished
            // takes the same mutex and would block the thread on itself.
            std::lock_guard lock(m_mutex);
            started.swap(m_started);
            cancelled.swap(m_cancelled);
        }
        for (auto& transfer : started) {
            auto id = transfer->id;
            if (auto* handle = transfer->begin()) {
                m_running[id] = {std::move(transfer), handle};
                curl_multi_add_handle(m_multi, handle);
            } else {
                // A transfer that can't begin is answered and counted too, else its handler would
                // never hear of it and waitUntilIdle would never return.
                m_finish(id, transfer->end(CURLE_WRITE_ERROR));
                countFinished();
            }
        }
        // Cancels come after starts: a request sent and cancelled within one round must be in
        // m_running before `drop` can find it.
        for (auto id : cancelled)
            if (drop(id)) countFinished();
    }

    // The answer is taken first, as `drop` destroys the transfer. The count goes down last, so
    // when waitUntilIdle returns, the answer has already been handed to runOnMainThread.
    void end(CURL* handle, CURLcode result) {
        Transfer* transfer = nullptr;
        curl_easy_getinfo(handle, CURLINFO_PRIVATE, &transfer);
        auto id = transfer->id;
        auto answer = transfer->end(result);
        drop(id);
        m_finish(id, std::move(answer));
        countFinished();
    }

    void countFinished() {
        std::lock_guard lock(m_mutex);
        if (--m_unfinished == 0) m_idle.notify_all();
    }

    bool drop(RequestId id) {
        auto found = m_running.find(id);
        if (found == m_running.end()) return false;
        curl_multi_remove_handle(m_multi, found->second.handle);
        m_running.erase(found);
        return true;
    }

    Finish m_finish;
    CURLM* m_multi = nullptr;
    std::unordered_map<RequestId, Running> m_running;
    std::mutex m_mutex;
    std::vector<std::unique_ptr<Transfer>> m_started;
    std::vector<RequestId> m_cancelled;
    std::condition_variable m_idle;
    int m_unfinished = 0;
    std::jthread m_thread;
};

std::string escapeForUrl(std::string_view text) {
    // For a length of 0 curl would measure the text itself with strlen, and a view needn't end
    // with a zero.
    if (text.empty()) return {};
    std::unique_ptr<char, decltype(&curl_free)> escaped(curl_easy_escape(nullptr, text.data(), int(text.size())), curl_free);
    return escaped.get();
}

HttpClient& HttpClient::shared() {
    static HttpClient client;
    return client;
}

HttpClient::HttpClient() : m_self(std::make_shared<HttpClient*>(this)) {
    m_worker = std::make_unique<Worker>([self = std::weak_ptr(m_self)](RequestId id, HttpAnswer answer) {
        runOnMainThread([self, id, answer = std::move(answer)] {
            if (auto client = self.lock()) (*client)->finish(id, answer);
        });
    });
}

// m_self is declared last and so goes first; then the worker joins its thread, and whatever it
// still posts finds no client to lock.
HttpClient::~HttpClient() = default;

HttpClient::RequestId HttpClient::send(HttpRequest request, Object* target, Handler handler) {
    auto id = ++m_lastId;
    // The caller's function stays on the main thread's side in m_waiting; the worker gets only a
    // relay that posts there. Without a function there is no relay, so `progress` never meets an
    // empty one.
    auto onProgress = std::exchange(request.onProgress, {});
    Transfer::Progress report;
    if (onProgress) {
        report = [self = std::weak_ptr(m_self), id](int64_t received, int64_t expected) {
            runOnMainThread([=] {
                if (auto client = self.lock()) (*client)->progress(id, received, expected);
            });
        };
    }
    m_waiting[id] = {target, std::move(handler), std::move(onProgress)};
    m_worker->start(std::make_unique<Transfer>(id, std::move(request), std::move(report)));
    return id;
}

void HttpClient::cancel(RequestId id) {
    if (m_waiting.erase(id)) m_worker->cancel(id);
}

void HttpClient::forgetHandlers() {
    auto forgotten = std::exchange(m_waiting, {});  // whoever dies with its handler may cancel others
}

void HttpClient::finishRequests() { m_worker->waitUntilIdle(); }

void HttpClient::progress(RequestId id, int64_t received, int64_t expected) {
    auto waiting = m_waiting.find(id);
    if (waiting == m_waiting.end()) return;
    auto onProgress = waiting->second.onProgress;  // a copy: the call may cancel the request
    onProgress(received, expected);
}

void HttpClient::finish(RequestId id, const HttpAnswer& answer) {
    // Taken out before the call, so the handler may send or cancel freely; the node keeps the
    // target until this function ends.
    auto waiting = m_waiting.extract(id);
    if (waiting.empty()) return;
    if (!answer.error.empty()) logWarning("request {} failed: {}", id, answer.error);
    if (waiting.mapped().handler) waiting.mapped().handler(answer);
}

}  // namespace engine
