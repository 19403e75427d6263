#pragma once

#include "engine/system/Files.h"
#include "engine/system/HttpClient.h"
#include "engine/system/Tasks.h"
#include "host/java/Device.h"
#include "host/server/Downloads.h"
#include "tests/game/app/RunningGame.h"

#include <filesystem>

/// What the game's server offers. From now on the game has a device, too, that says whether there is room for it.
inline Downloads& downloadsOf(PlayedGame& game) {
    game.server.part<Device>();
    return game.server.part<Downloads>();
}

/// Waits until what is being fetched has come and is unpacked, or has failed. The game fetches the next pack two seconds later:
/// the caller has to let them pass.
inline void finishDownloads() {
    constexpr int longestChain = 4;  // a waiting archive fails, the download, its unpacking, what follows from that
    for (int step = 0; step < longestChain; ++step) {
        engine::HttpClient::shared().finishRequests();
        engine::finishBackgroundWork();
        PlayedGame::pass(0.01f);
    }
}

/// A game that has downloaded nothing yet, and leaves nothing behind.
class Downloading : public RunningGame {
protected:
    Downloading() { engine::Files::shared().setWritablePath(m_usualPath + "downloading"); }
    ~Downloading() override {
        finishDownloads();
        std::filesystem::remove_all(engine::Files::shared().getWritablePath());
        engine::Files::shared().setWritablePath(m_usualPath);
    }

    static std::string stored(const std::string& name) { return engine::Files::shared().getWritablePath() + name; }
    /// The answer to "login" as it would be now.
    engine::Dictionary* announcement() {
        auto* reply = engine::Dictionary::create();
        downloads.announce(*reply);
        return reply;
    }
    /// An address answers with these very bytes.
    void spoil(const std::string& address, const std::string& answer) {
        downloads.show(address, [answer](auto&) { return answer; });
    }

    static constexpr auto cutAnswer = "HTTP/1.1 200 OK\r\nContent-Length: 9000\r\n\r\nPK";
    Downloads& downloads = downloadsOf(*this);

private:
    const std::string m_usualPath = engine::Files::shared().getWritablePath();
};
