/*
 * Tests what becomes of records that an earlier version left on the device. The fixture logs the
 * lord out and sets the form of her records to 0. Each test then plants or removes records under
 * keys that hold her uid, and `comeBack()` logs her in. After that the tests look at kept words,
 * letter drafts, sent requests or the device store itself.
 */
#include "game/app/EarlierRecords.h"

#include "game/base/DeviceStore.h"
#include "game/chat/ChatController.h"
#include "game/chat/KeptWords.h"
#include "game/login/LogoutCommand.h"
#include "game/mail/letters/MailWritePopUpView.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/text/InputFieldMultiLine.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/Story.h"
#include "tests/game/ui/Finding.h"

using namespace engine;

namespace {

/// Rowena has played with a version that numbered no records, and comes back with this one.
struct EarlierRecordsTest : Story {
    EarlierRecordsTest() {
        LogoutCommand::logOutHere();
        settle();
        setForm(0);
        // From here on `sent` holds only what goes out after the log-out.
        sent.clear();
    }
    void setForm(int form) const { remember("form_of_records_" + uid, form); }
    void comeBack() {
        logIn();
        dismissGreetings();
        EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }, 20));
    }

    // Member initialisers run before the constructor's body, so the uid is read before the log-out
    // there.
    const std::string uid = player().uid;
    const int64_t sentAt = unixTime() - 100;
};

TEST_F(EarlierRecordsTest, WordsThatWereWrittenStillWait) {
    remember("sent_words_" + uid, fmt::format(R"([{{"readers": 0, "words": "Hear me", "time": {}, "isBack": true}},
                                                  {{"readers": 1, "id": "al_ravens", "words": "Allies!", "time": {}}}])",
                                              sentAt, sentAt));
    remember("letter_draft_" + uid + "///", R"({"toName": "Osmund", "contents": "Make haste", "sentAt": 0})");
    remember("letter_draft_" + uid + "/Edda//", fmt::format(R"({{"toName": "Edda", "contents": "Come", "sentAt": {}}})", sentAt));
    // This key also begins with her whole uid, but a 1 follows, so it is another lord's. Taking
    // over every key with that beginning would catch it too; the last check expects it untouched.
    remember("letter_draft_" + uid + "1///", R"({"toName": "Osmund", "contents": "From another lord", "sentAt": 0})");
    comeBack();
    EXPECT_EQ(keptWords().take(WordsBox::ofList(ChatChannel::Country)).words, "Hear me");
    EXPECT_EQ(keptWords().take(WordsBox::ofList(ChatChannel::Alliance)).words, "Allies!");
    for (auto& [name, words] : {std::pair{"", "Make haste"}, {"Edda", "Come"}}) {
        openFullView(MailWritePopUpView::create(name));
        settle();
        EXPECT_EQ(allShown<InputFieldMultiLine>().back()->getText(), words);
        tapAndWait("Cancel");
        // A cancelled draft is not offered again, so the same letter opens empty the second time.
        openFullView(MailWritePopUpView::create(name));
        EXPECT_EQ(allShown<InputFieldMultiLine>().back()->getText(), "");
        popups().removeAllPopupView();
    }
    EXPECT_TRUE(deviceStore().has("letter_draft_" + uid + "1///"));
}

TEST_F(EarlierRecordsTest, LinesThatWaitedForTheServerGoOutToTheirReaders) {
    // `{0}` is the time and `{1}` Osmund's uid; doubled braces stand for single ones in the JSON.
    remember("unsent_lines_" + uid, fmt::format(R"([
        {{"command": "chat.country", "params": {{"msg": "Who is awake?"}}, "allianceId": "al_ravens", "time": {0}}},
        {{"command": "al.msg", "params": {{"msg": "Allies!"}}, "allianceId": "al_ravens", "time": {0}}},
        {{"command": "al.msg", "params": {{"msg": "Wolves!"}}, "allianceId": "al_wolves", "time": {0}}},
        {{"command": "mail.send", "params": {{"name": "Osmund", "contents": "Any news?", "targetUid": "{1}"}}, "time": {0}}}])",
                                                sentAt, osmund));
    comeBack();
    EXPECT_TRUE(sent.has("chat.country", R"({"msg": "Who is awake?"})"));
    EXPECT_TRUE(sent.has("al.msg", R"({"msg": "Allies!"})"));
    EXPECT_EQ(sent.count("al.msg"), 1) << "the others were meant for her former alliance";
    EXPECT_TRUE(sent.has("mail.send", R"({"contents": "Any news?"})"));
}

TEST_F(EarlierRecordsTest, APhoneThatKnowsALordFromAnEarlierVersionStillOwesHimHisLessons) {
    // The two rounds differ only in whether a `guideStep` record exists. With it, `guideHospital`
    // must still be empty after the guide starts; without it, something must have been written
    // there.
    for (bool isKnown : {true, false}) {
        deviceStore().remove(uid + "notesLessons");
        if (isKnown) deviceStore().set(uid + "guideStep", std::string());
        else deviceStore().remove(uid + "guideStep");
        deviceStore().remove(uid + "guideHospital");
        comeBack();
        GuideController::share()->start();
        EXPECT_EQ(deviceStore().text(uid + "guideHospital").empty(), isKnown);
        LogoutCommand::logOutHere();
        settle();
        // The log-in may have raised the form, so it goes back to 0 for the second round to start
        // from old records again.
        setForm(0);
    }
}

TEST_F(EarlierRecordsTest, WhatALaterVersionHasKeptStaysBeside) {
    setForm(7);
    auto words = fmt::format(R"([{{"readers": 1, "id": "al_ravens", "words": "Allies!", "time": {}, "state": 9}}])", sentAt);
    remember("sent_words_" + uid, words);
    comeBack();
    // Writes new words after the log-in, so that the check below shows the later version's record
    // outlasting them under a key of its own.
    keptWords().write(WordsBox::ofList(ChatChannel::Country), {"Hear me"});
    EXPECT_EQ(deviceStore().text("sent_words_" + uid + "_of_form_7"), words);
}

}  // namespace
