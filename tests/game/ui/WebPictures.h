/*
 * Gives tests a small web server with known pictures and an empty download folder, so that the
 * picture cache can be watched from request to file. The server answers through answer(), which
 * counts requests and holds back "/slow" paths until letGo() opens the gate. The gate is closed
 * from the start, and the destructor opens it before it waits for the last load and clears cache
 * and folder.
 */
#pragma once

#include "engine/system/Files.h"
#include "game/lord/UploadImageController.h"
#include "game/ui/pictures/VqUrlImageCache.h"
#include "host/server/WebServer.h"
#include "tests/engine/system/RunUntil.h"

#include <atomic>
#include <filesystem>
#include <gtest/gtest.h>
#include <map>
#include <mutex>

/// Pictures on the web: "/80" is one 80 wide, "/slow/80" comes when it is let go, "/broken" is none, and "/gone" is not there.
class WebPictures : public testing::Test {
protected:
    WebPictures() {
        uploads().setUploadImageFlag(1);
        std::filesystem::remove_all(downloads());  // what tests before have left
        std::filesystem::create_directories(downloads());
    }
    ~WebPictures() override {
        uploads().setUploadImageFlag(0);
        // A slow request may still be waiting at the gate; without this the wait below would have
        // no end to look for.
        letGo();
        tests::runUntil([&] { return !cache()->getLoader(slow); });
        VqUrlImageCache::purge();
        std::filesystem::remove_all(downloads());
    }

    static std::string downloads() { return engine::Files::shared().getWritablePath(); }
    static VqUrlImageCache* cache() { return VqUrlImageCache::shared(); }
    void letGo() {
        if (m_closed) m_closed.unlock();
    }

    std::atomic<int> requests = 0;

private:
    std::string answer(const std::string& request) {
        // Skips "GET " and reads to the next space, so "GET /slow/80 HTTP/1.1" gives "/slow/80".
        auto path = request.substr(4, request.find(' ', 4) - 4);
        ++requests;
        // The lock is released at once: it only waits for the gate, and later requests pass too.
        if (path.starts_with("/slow")) std::lock_guard waits(m_gate);
        if (path == "/gone") return WebServer::page("404 Not Found", "gone");
        auto size = path.find_first_of("0123456789");
        return WebServer::page("200 OK", size == std::string::npos ? "no picture" : m_pictures.at(std::stoi(path.substr(size))));
    }
    /// A square picture as a file's content.
    static std::string pictureFile(int size) {
        auto path = testing::TempDir() + "square.png";
        engine::Image{size, size, std::vector<uint8_t>(size_t(size * size * 4), 255)}.savePng(path);
        auto content = *engine::readFile(path);
        std::filesystem::remove(path);
        return content;
    }

    const std::map<int, std::string> m_pictures{{80, pictureFile(80)}, {45, pictureFile(45)}};
    std::mutex m_gate;
    std::unique_lock<std::mutex> m_closed{m_gate};

protected:
    // Declared after pictures and gate, which its answers use, and so destroyed before them.
    WebServer server{[this](const std::string& request) { return answer(request); }};
    const std::string slow = server.url + "/slow/80";
};
