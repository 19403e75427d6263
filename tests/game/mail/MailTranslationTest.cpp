/*
 * Checks both ways in which a letter gets its translation: by the game server or by a web service.
 * Letters from another lord are heard first, then queued or collected by uid, and the result is
 * read from the dialogs of their conversation. The web service is a local WebServer whose address
 * is put into the shared settings.
 */
#include "engine/system/HttpClient.h"
#include "game/base/Settings.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/MailRequests.h"
#include "game/mail/MailTranslation.h"
#include "game/mail/store/MailStore.h"
#include "host/server/WebServer.h"
#include "tests/game/mail/MailFixture.h"

using namespace engine;

namespace {

struct MailTranslationTest : MailFixture {
    // The settings are shared and outlive the test, so the address of the stopped web server has
    // to be taken out again.
    ~MailTranslationTest() override { Settings::shared().translationAddress.clear(); }

    /// Another lord writes in his language.
    std::string hear(std::string_view words) {
        return receive(fmt::format(R"({{"type": 1, "fromUid": "7", "contents": "{}"}})", words));
    }
};

// Only the uid of the other lord's letter is collected; the player's own is left out. Asking twice
// gives nothing new, and an unknown uid in the command does no harm to the known one.
TEST_F(MailTranslationTest, TheServerTranslatesWhatOthersWrote) {
    auto uid = hear("Hallo");
    MailRequests::sendMail({.toName = "Osmund", .contents = "Mine"});
    settle();
    state().isTranslationOn = true;
    auto [messageUids, mailUids] = mailTranslation().initTranslateMails();
    EXPECT_EQ(messageUids, uid);
    EXPECT_EQ(mailTranslation().initTranslateMails().messageUids, "") << "once is enough";
    deliver(new MailDialogTranslateCommand(messageUids, "gone," + mailUids));
    EXPECT_EQ(MailStore::findMail(uid)->dialogs[0]->originalLang, "en");
}

// The queue holds a letter whose translation fails, one that no longer exists and a good one.
// Neither of the first two may stop the third.
TEST_F(MailTranslationTest, WebTranslationsGoOnAfterAFailureAndADeletion) {
    WebServer web([](const std::string& request) {
        if (!request.ends_with("q=Hallo%20Freund")) return WebServer::page("500 Broken", "");
        // The pieces of the answer are joined with a space, and the language stands apart from
        // them.
        return WebServer::page("200 OK", R"([[["Hello","Hallo"],["friend","Freund"]],,"de",,,,0.9])");
    });
    Settings::shared().translationAddress = web.url;
    auto first = hear("Kaputt"), second = hear("Hallo Freund");
    for (auto& uid : {first, std::string("deleted"), second}) mailTranslation().m_dialogTranslateQueue.add(uid);
    mailTranslation().localTranslate();
    // Both letters come from the same lord, so they lie in one conversation in the order they were
    // heard.
    auto& lines = MailStore::findMail(first)->dialogs;
    ASSERT_TRUE(passUntil([&] {
        HttpClient::shared().finishRequests();
        return !lines[1]->translationMsg.empty();
    }));
    EXPECT_EQ(lines[0]->translationMsg, "");
    EXPECT_EQ(lines[1]->translationMsg, "Hello friend");
    EXPECT_EQ(lines[1]->originalLang, "de");
}

}  // namespace
