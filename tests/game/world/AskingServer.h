#pragma once

#include "game/net/CommandBase.h"
#include "host/server/Delivery.h"
#include "host/server/Records.h"
#include "tests/game/world/WorldGame.h"

#include <map>

/// As Rowena, talks to the practice server past the game, which hears nothing of it unless it listens in.
class AskingServer : public WorldGame {
protected:
    using Answer = engine::Ref<engine::Dictionary>;

    AskingServer() {
        server.carrier = [this](const std::string& name, engine::Dictionary* params, bool) {
            told[name] = copyOf(*params);
            if (gameListensIn) ::deliver(name, params);
        };
    }
    ~AskingServer() override { server.carrier = nullptr; }

    /// What the server replies. The keys are JSON without its braces.
    Answer ask(const std::string& command, std::string_view keys = "") {
        auto* request = new CommandBase(command);
        for (auto& [key, value] : *json(fmt::format("{{{}}}", keys))) request->putParam(key, value.get());
        return answerTo(request);
    }
    Answer answerTo(CommandBase* request) {
        auto name = request->getCommand();
        told.clear();
        request->sendAndRelease();
        passUntil([&] { return told.contains(name); }, 1);
        return told.contains(name) ? told[name] : Answer(recordOf({{"errorCode", "no reply"}}));
    }

    bool gameListensIn = false;
    std::map<std::string, Answer> told;  // the latest reply or push of each name since a command was sent
};
