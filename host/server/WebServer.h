/*
 * Accepts connections on the loopback address and passes each request's text to a function that
 * makes the whole reply. One thread accepts, and each client is then read, answered and closed on
 * a thread of its own. The answer function may therefore run on several threads at once and has to
 * allow for that. The destructor waits for all of them.
 */
#pragma once

#include <arpa/inet.h>
#include <chrono>
#include <functional>
#include <future>
#include <string>
#include <string_view>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

/// A web server on a free port of this machine. It answers each connection once, on a thread of its own.
class WebServer {
public:
    using Answer = std::function<std::string(const std::string& request)>;  // "" keeps the client waiting

    explicit WebServer(Answer answer) : m_answer(std::move(answer)) {
        m_socket = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(m_socket, 16);
        // The port was left at 0, which lets the system choose; only now can the chosen one be
        // read.
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        url = "http://127.0.0.1:" + std::to_string(port);
        m_listener = std::jthread([this] {
            for (int client; (client = accept(m_socket, nullptr, nullptr)) >= 0;) {
                // Drops the clients that are done, so that their threads don't pile up while the
                // server runs.
                std::erase_if(m_clients,
                              [](auto& served) { return served.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
                m_clients.push_back(std::async(std::launch::async, [this, client] { serve(client); }));
            }
        });
    }
    // The order matters: the shutdown makes `accept` fail, which ends the listener, and after that
    // no client can be added. Clearing the futures waits for those still being served, and the
    // socket is closed last.
    ~WebServer() {
        shutdown(m_socket, SHUT_RDWR);
        m_listener.join();
        m_clients.clear();
        close(m_socket);
    }
    WebServer(const WebServer&) = delete;

    /// An answer in the form in which it is sent.
    static std::string page(const std::string& status, const std::string& body) {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\nConnection: close\r\n\r\n" +
               body;
    }

    int port = 0;
    std::string url;
    std::chrono::milliseconds pauseBetweenBytes{0};

private:
    void serve(int client) {
        std::string request;
        char buffer[4096];
        size_t needed = std::string::npos;
        // The length is unknown until the headers have ended. If the blank line starts at 50 and
        // the body has 10 bytes, 50 + 4 + 10 = 64 are needed. A "Content-Length" found after the
        // blank line belongs to the body and doesn't count.
        while (request.size() < needed) {
            auto count = recv(client, buffer, sizeof buffer, 0);
            if (count <= 0) break;
            request.append(buffer, size_t(count));
            auto end = request.find("\r\n\r\n");
            auto length = request.find("Content-Length: ");
            if (end != std::string::npos) needed = end + 4 + (length < end ? std::stoul(request.substr(length + 16)) : 0);
        }
        auto answer = m_answer(request);
        if (answer.empty()) recv(client, buffer, sizeof buffer, 0);  // until the client has had enough
        deliver(client, answer);
        close(client);
    }

    // With a pause set, sends one byte at a time. A client that has gone ends the loop, and
    // `MSG_NOSIGNAL` keeps that from ending the process.
    void deliver(int client, std::string_view answer) const {
        size_t atOnce = pauseBetweenBytes.count() > 0 ? 1 : answer.size();
        while (!answer.empty() && send(client, answer.data(), atOnce, MSG_NOSIGNAL) == ssize_t(atOnce)) {
            answer.remove_prefix(atOnce);
            std::this_thread::sleep_for(pauseBetweenBytes);
        }
    }

    Answer m_answer;
    int m_socket;
    std::jthread m_listener;
    std::vector<std::future<void>> m_clients;  // a thread keeps its stack until this goes
};
