#pragma once

#include "game/net/NetController.h"
#include "host/server/Delivery.h"
#include "tests/game/app/PlayedGame.h"

#include <deque>
#include <gtest/gtest.h>

/// The line is lost, and the server accepts no other until its `isOpen` is set again.
inline void cutLine(PracticeServer& server) {
    server.isOpen = false;
    server.loseConnection();
}

/// From then on only the server's news and the log-in data arrive.
inline void holdAnswers(PracticeServer& server) {
    server.carrier = [](const std::string& name, engine::Dictionary* params, bool isReply) {
        if (!isReply || name.starts_with("login")) deliver(name, params);
    };
}

/// The server does what it is asked. Its answer is lost, and the game fetches its data anew.
inline void loseAnswerTo(PracticeServer& server, const std::function<void()>& request) {
    server.carrier = [](auto&&...) {};
    request();
    PlayedGame::pass(0.1f);
    server.carrier = nullptr;
    server.loseConnection();
    PlayedGame::pass(0.2f);
    constexpr float longestPause = 16;  // before a line that has just been lost several times is made again
    EXPECT_TRUE(PlayedGame::passUntil([] { return transport().isAtRest(); }, longestPause + 4));
    PlayedGame::pass(0.5f);
}

/// The answer to a request arrives when the player has gone on to something else.
inline void answerLate(PracticeServer& server, const std::function<void()>& request, const std::function<void()>& goOn) {
    std::deque<std::pair<std::string, engine::Ref<engine::Dictionary>>> underWay;
    server.carrier = [&](const std::string& name, engine::Dictionary* params, bool) {
        underWay.emplace_back(name, static_cast<engine::Dictionary*>(params->clone()));
    };
    request();
    goOn();
    PlayedGame::pass(0.5f);
    server.carrier = nullptr;
    for (auto& [name, params] : underWay) deliver(name, params);
    PlayedGame::pass(0.5f);
}

/// The news that a request causes come before its answer.
inline void hearNewsFirst(PracticeServer& server, const std::function<void()>& request) {
    std::deque<std::pair<std::string, engine::Ref<engine::Dictionary>>> answers;
    server.carrier = [&](const std::string& name, engine::Dictionary* params, bool isReply) {
        if (isReply) answers.emplace_back(name, static_cast<engine::Dictionary*>(params->clone()));
        else deliver(name, params);
    };
    request();
    PlayedGame::pass(0.3f);
    server.carrier = nullptr;
    for (auto& [name, params] : answers) deliver(name, params);
    PlayedGame::pass(0.3f);
}
