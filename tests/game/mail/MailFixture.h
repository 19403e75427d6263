#pragma once

#include "game/chat/service/ChatServiceVantor.h"
#include "game/mail/store/MailCounters.h"
#include "game/mail/store/MailStore.h"
#include "game/models/mail/MailFolderInfo.h"
#include "game/models/State.h"
#include "host/server/mail/Mailbox.h"
#include "tests/game/app/RunningGame.h"

/// Rowena, logged in with an empty mailbox.
class MailFixture : public RunningGame {
protected:
    MailFixture() {
        server.changePlayer(rowena);
        server.player()->remove("mails");
        logInWithoutScene();
    }
    ~MailFixture() override {
        ChatServiceVantor::enableNativeMail = ChatServiceVantor::isChatShowing = false;
        popups().removeAllPopupView();
    }

    static MailCountObj& counts() { return state().mailCountObj; }

    /// Has the server send a mail, and returns its uid.
    std::string receive(std::string_view text) {
        auto uid = sendMail(server, json(text));
        settle();
        return uid;
    }
    /// A mail that only the game knows.
    static MailInfo& store(std::string_view text, bool withContent = false) {
        MailStore::addMail(json(text), withContent);
        return *MailStore::findMail(json(text)->text("uid"));
    }
    /// How much is on each of the pages that wait for the chat service.
    static std::vector<size_t> sizesOf(const engine::Dictionary* pages) {
        std::vector<size_t> sizes;
        for (size_t index = 0; index < pages->size(); ++index) sizes.push_back(pages->array(index)->size());
        return sizes;
    }

    /// Unread and all mails of each tab, as game and server count them.
    void expectCounts(std::vector<std::pair<int, int>> expected) {
        expected.resize(MailTab::Moderator + 1);
        std::vector<std::pair<int, int>> inGame, onServer;
        auto* kept = Mailbox(server).counts();
        for (int tab = 0; tab <= MailTab::Moderator; ++tab) {
            inGame.emplace_back(MailCounters::ofTab(tab));
            onServer.emplace_back(kept->integer(Mailbox::counterOf(tab) + "R"), kept->integer(Mailbox::counterOf(tab) + "T"));
        }
        EXPECT_EQ(inGame, expected);
        EXPECT_EQ(onServer, expected);
    }
};
