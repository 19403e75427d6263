/*
 * These tests drive the mail code of the game from both ends: a fixture's server delivers mail or
 * answers commands, and the tests then look at the client's mail list, its counts and the news it
 * posts. Most changes are made on the client first and confirmed or taken back when the answer
 * arrives, so a test acts, lets the traffic settle and then checks. Setting a server delay opens
 * the gap between the two, in which other mail can come or further commands can go out. The mail
 * list, counts, popups and item holdings are shared state, so the steps within a test depend on
 * their order.
 */
#include "game/base/News.h"
#include "game/initdata/InitSteps.h"
#include "game/items/ToolController.h"
#include "game/mail/commands/MailReadCommands.h"
#include "game/mail/commands/MailRewardCommands.h"
#include "game/mail/commands/MailSendCommands.h"
#include "game/mail/MailOpening.h"
#include "game/mail/MailRequests.h"
#include "game/mail/News.h"
#include "game/mail/reports/MailMonsterListView.h"
#include "game/mail/reports/MailResourcePopUpView.h"
#include "game/mail/store/MailConversations.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailSelection.h"
#include "game/mail/store/MailStore.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/mail/MailFixture.h"

using namespace engine;
using testing::ElementsAre;

namespace {

// Holds the sample mails as JSON text and two helpers. Samples with a sender or a gathering type
// are merged by the client into one conversation or one group, so receiving them twice does not
// give two entries in the mail list.
class MailboxTest : public MailFixture {
protected:
    static constexpr auto notice = R"({"type": 2, "title": "Hello", "contents": "105551|Friends|luck"})";
    // The reward names 500 wood and two pieces of item 200013; the reward test checks exactly
    // these amounts.
    static constexpr auto gift = R"({"type": 6, "rewardId": "wood,0,500|goods,200013,2"})";
    static constexpr auto report = R"({"type": 9})";
    static constexpr auto message = R"({"type": 1, "fromUid": "7", "fromName": "Ada", "contents": "Good day"})";
    static constexpr auto gathering = R"({"type": 5, "reward": [{"t": 3, "v": 70}]})";

    // Gives the texts in the order the conversation holds them, so a comparison with ElementsAre
    // checks order as well as content.
    static std::vector<std::string> wordsOf(const MailInfo& conversation) {
        std::vector<std::string> words;
        for (auto& line : conversation.dialogs) words.push_back(line->contents);
        return words;
    }
    /// Fills the mailbox with what a log-in would bring now.
    void reload() { CCCommonUtils::initMails(Mailbox(server).overview()); }
};

TEST_F(MailboxTest, EachKindIsCountedInItsTabUntilItIsReadAndDeleted) {
    // The uids keep the order of the types below, so index 1 is the announcement and index 3 the
    // battle report.
    std::vector<std::string> uids;
    for (int type : {+MailType::KeyedNotice, +MailType::Announcement, +MailType::Studio, +MailType::Battle, +MailType::WorldBoss})
        uids.push_back(receive(fmt::format(R"({{"type": {}}})", type)));
    // Each pair is unread first, then total, one pair for each tab. Here the battle and world boss
    // reports share the last tab and give it {2, 2}.
    expectCounts({{0, 0}, {1, 1}, {1, 1}, {1, 1}, {2, 2}});
    EXPECT_EQ(counts().upR, 1);
    EXPECT_EQ(posted.count(News::savedMailsChanged), 5);
    EXPECT_EQ(MailStore::getCountByType(MailTab::System), 4);

    // The announcement is marked twice on purpose: a mail already read must neither lower the
    // count again nor send another command, so three calls lead to two requests.
    for (int i : {1, 1, 3}) MailStore::markRead(*MailStore::findMail(uids[i]));
    settle();
    EXPECT_EQ(sent.count("mail.read.status"), 2);
    expectCounts({{0, 0}, {1, 1}, {0, 1}, {1, 1}, {1, 2}});

    // An unknown uid in the list is dropped from the request and does not stop the others. The
    // studio mail and the world boss report are left, both still unread.
    MailRemoval::removeMail(uids[3] + ",unknown," + uids[1] + "," + uids[0], 4);
    settle();
    EXPECT_TRUE(sent.has("mail.delete", fmt::format(R"({{"uids": "{},{},{}", "num": 2}})", uids[3], uids[1], uids[0])));
    EXPECT_TRUE(posted.has(News::mailDeleted, "4"));
    expectCounts({{0, 0}, {0, 0}, {0, 0}, {1, 1}, {1, 1}});
    EXPECT_EQ(counts().upR, 0);
}

TEST_F(MailboxTest, AMailThatComesTwiceCountsOnce) {
    for (auto* mail : {notice, report}) {
        auto uid = receive(mail);
        // The same mail is pushed again once while unread and once after it was read. The repeat
        // must neither add to the total nor make a read mail unread, so each of the two kinds ends
        // at {0, 1}.
        for (bool isRead : {false, true}) {
            if (isRead) MailStore::markRead(*MailStore::findMail(uid));
            settle();
            server.push("push.mail", Mailbox::lineOf(*Mailbox(server).find(uid)));
            settle();
        }
    }
    expectCounts({{0, 0}, {0, 1}, {0, 0}, {0, 0}, {0, 1}});
}

TEST_F(MailboxTest, WhatTheServerRefusesIsTakenBack) {
    // Both messages come from the same sender and form one conversation, so removing the second
    // alone later changes its number of lines while the conversation stays.
    auto plain = receive(notice), talk = receive(message), second = receive(message);
    receive(gathering);
    auto group = MailStore::firstMailOfType(MailType::ResourceFolder)->uid;
    for (auto* name : {"mail.read.status", "chatMail.read", "mail.save", "chatMail.save", "mail.delete", "chatMail.delete"})
        refuse(name, Refusal::NotAllowed);

    // The refusals set up above serve all of these attempts. The last one stacks two changes on
    // the same mail, marking and removing, and both have to be undone for the mail to return
    // unread.
    const std::function<void()> attempts[] = {
        [&] { MailStore::markRead(*MailStore::findMail(plain)); },
        [&] { MailConversations::exitMailDialog(*MailStore::findMail(talk)); },
        [&] { (new MailSaveCommand(plain, 2))->sendAndRelease(); },
        [&] { (new MailDialogSaveCommand(*MailStore::findMail(group), true))->sendAndRelease(); },
        [&] { MailRemoval::removeMail(plain, 0); },
        [&] { MailRemoval::removeDialogMail(talk, 0); },
        [&] { MailRemoval::removeResourceMail(group, 0); },
        [&] { MailRemoval::removeMailDialog(talk, second); },
        [&] {
            MailStore::markRead(*MailStore::findMail(plain));
            MailRemoval::removeMail(plain, 0);
        },
    };
    // Puts the counts and the changeable parts of each mail into one text, so a single comparison
    // shows any difference in status, saving, unread number or lines.
    auto portrait = [] {
        auto text = fmt::format("{} {} {} {}", counts().perR, counts().perT, counts().sysR, counts().sysT);
        for (auto& [uid, held] : state().mailList)
            text += fmt::format(", {} {} {} {} {}", uid, held->status, held->save, held->unread, held->dialogs.size());
        return text;
    };
    auto before = portrait();
    for (auto& attempt : attempts) {
        attempt();
        // The change must show at once, before the server has answered. Without this check an
        // attempt that did nothing at all would pass the comparison after settling. The pointer
        // difference prints the index of the failing attempt.
        EXPECT_NE(portrait(), before) << &attempt - attempts;
        settle();
        EXPECT_EQ(portrait(), before) << &attempt - attempts;
    }
}

TEST_F(MailboxTest, WhatIsDeletedDoesNotComeBackWhileTheAnswerIsMissing) {
    // One round each for a single mail, a conversation and a group, as these are deleted in
    // different ways.
    for (auto* mail : {notice, message, gathering}) {
        receive(mail);
        auto line = PoorLine::losing(server);
        // The first entry is the mail just received only because the round before left the list
        // empty.
        MailRemoval::deleteMail(*state().mailList.begin()->second, 0);
        settle();
        line.heal();
        server.loseConnection();
        // The wait is expected to run out: the mail must stay away for the whole time after the
        // line heals and the connection drops, not just at one moment.
        EXPECT_FALSE(passUntil([] { return !state().mailList.empty(); }, 40)) << mail;
    }
}

TEST_F(MailboxTest, WhatComesBeforeTheServerDeletesGoesToo) {
    auto talk = receive(message);
    receive(gathering);
    // The delay keeps both deletions on their way while a new message and a new report arrive.
    // They delete a whole conversation and a whole group, so what reaches the server before them
    // goes as well.
    server.delay = 2;
    MailRemoval::removeDialogMail(talk, 0);
    MailRemoval::removeResourceMail(MailStore::firstMailOfType(MailType::ResourceFolder)->uid, 0);
    receive(message);
    receive(gathering);
    // The new arrivals do appear on the client first. Without this step the empty list at the end
    // would also fit mail that was never taken in.
    ASSERT_EQ(state().mailList.size(), 2);
    pass(3);
    expectCounts({});
    EXPECT_TRUE(state().mailList.empty());
}

TEST_F(MailboxTest, AConversationKeepsItsUidWhileTheServerHasAMessageOfIt) {
    auto talk = receive(message);
    server.delay = 1;
    MailRequests::sendMail({.toName = "Ada", .contents = "Hail"});
    // The conversation goes by the uid of its first message, and just that message is deleted
    // here. The reply already on its way keeps the conversation alive, so both sides must still
    // find it under the old uid.
    MailRemoval::removeMailDialog(talk, talk);
    pass(2);
    ASSERT_TRUE(MailStore::findMail(talk));
    EXPECT_THAT(wordsOf(*MailStore::findMail(talk)), ElementsAre("Hail"));
    EXPECT_TRUE(Mailbox(server).find(talk));
}

TEST_F(MailboxTest, ALettersReplyDoesNotCountWhatIsDeletedMeanwhile) {
    auto write = [] { MailRequests::sendMail({.toName = "Osmund", .contents = "Hail", .getUnread = true}); };
    write();
    pass(0.1f);
    auto talk = MailConversations::findConversation(osmund, MailType::Player)->uid;
    server.delay = 1;
    // The second letter goes out before the deletion, so its answer can be counted while the first
    // letter is still there. After both, one of the two letters is left, and the total must be 1
    // rather than 2.
    write();
    MailRemoval::removeMailDialog(talk, talk);
    pass(2);
    EXPECT_EQ(MailStore::findMail(talk)->totalNum, 1);
    expectCounts({{0, 1}});
}

TEST_F(MailboxTest, ContentsComeWhenAskedForAndAreAnnounced) {
    auto first = receive(notice), second = receive(R"({"type": 9, "detail": {"pointId": 77, "reportUid": "r1"}})");
    MailStore::takeMail(receive(notice));
    // This read is for a report seen in chat, asked for by its report uid, and must not announce a
    // change in the mailbox.
    auto* shared = new MailReadCommand("r1", "9");
    shared->setFromChat();
    deliver(shared);
    EXPECT_EQ(posted.count(News::mailsChanged), 0);

    // Uids and types are parallel lists split by bars, with a bar at the end. The uid in the
    // middle belongs to no mail, so three are asked for and two announcements follow.
    MailRequests::readMailFromServer(first + "|gone|" + second + "|", "2|2|9|");
    settle();
    // The raw contents are parts split by bars; what the player reads is a sentence with the two
    // words set into it.
    EXPECT_EQ(MailStore::findMail(first)->showContent, "Friends bring you luck.");
    EXPECT_EQ(MailStore::findMail(second)->contentPointId, 77);
    EXPECT_TRUE(MailStore::findMail(second)->isReadContent);
    EXPECT_EQ(posted.count(News::mailContentCame), 2);
    EXPECT_TRUE(posted.has(News::mailContentCame, '"' + second + '"'));
}

TEST_F(MailboxTest, OlderMailsAndReportsComeByPages) {
    // The mails are put straight into the server's mailbox, and the client learns of them only
    // from the reload, which brings a first page of 20 of the 23 reports.
    for (int i = 0; i < 23; ++i)
        for (auto* kind : {report, gathering, message}) Mailbox(server).keep(*json(kind));
    reload();
    // Both references are used across the paging below, so older entries have to be added to these
    // same objects and not to replacements.
    auto& group = dynamic_cast<MailResourceCellInfo&>(*MailStore::firstMailOfType(MailType::ResourceFolder));
    auto& talk = *MailConversations::findConversation("7", MailType::Player);
    EXPECT_EQ(MailStore::getCountByType(MailTab::Reports), 20);

    for (int held : {20, 19}) {  // the second page overlaps, as after news
        MailRequests::reloadMailMore(MailList::Reports, held);
        MailRequests::reloadMailMore(MailList::Gathering, held);
        MailRequests::requestMoreMail("7", talk.uid, held);
        settle();
        // The news carries how many came, not how many were new. With 20 held, 3 come; with 19
        // held, 4 come, one of them known already, and the lists stay at 23.
        EXPECT_TRUE(posted.has(News::olderMailsCame, std::to_string(23 - held)));
        EXPECT_EQ(MailStore::getCountByType(MailTab::Reports), 23);
        EXPECT_EQ(group.folderList.size(), 23u);
        EXPECT_EQ(talk.dialogs.size(), 23u);
    }
    // The two lists run in opposite directions: a conversation from the oldest line to the newest,
    // a group of reports from the newest to the oldest.
    EXPECT_TRUE(std::ranges::is_sorted(talk.dialogs, {}, [](auto& line) { return line->uid; }));
    EXPECT_TRUE(std::ranges::is_sorted(group.folderList, std::greater(), [](auto& entry) { return entry->uid; }));
    // Unread counts every message, while the total counts a conversation or group as one mail: 23
    // unread messages in one conversation give {23, 1}. Plain reports count singly, hence {23,
    // 23}.
    expectCounts({{23, 1}, {23, 1}, {0, 0}, {0, 0}, {23, 23}});

    // Starting at 23 is past the last message, so nothing can come. The news is still posted with
    // 0, as it is after a refusal, so a listener gets an answer in each case.
    deliver(new MailDialogReadBatchCommand("7", talk.uid, 23, 10));
    EXPECT_TRUE(posted.has(News::olderMailsCame, "0"));
    refuse("mread.batch", Refusal::NotYet);
    deliver(new MailReadBatchCommand(MailList::Mailbox, 0, 20));
    EXPECT_TRUE(posted.has(News::olderMailsCame, "0"));
}

TEST_F(MailboxTest, ReportsOfAKindShareOneMail) {
    auto oldest = receive(gathering);
    // The first drop has no value and must not keep the item counts after it from being taken
    // over. As the newer report, this one also supplies the group's first reward value, 9.
    auto newest = receive(R"({"type": 5, "reward": [{"t": 2, "v": 9}], "drop": [{"type": 1},
        {"type": 7, "value": {"itemId": 200013, "count": 41}}, {"type": 7, "value": {"itemId": 200014, "count": 42}}]})");
    receive(R"({"type": 21})");
    EXPECT_EQ(countOf(200013), 41);
    EXPECT_EQ(countOf(200014), 42);
    EXPECT_EQ(posted.count(News::gatheringReportsChanged), 3);
    auto& group = dynamic_cast<MailResourceCellInfo&>(*MailStore::firstMailOfType(MailType::ResourceFolder));
    EXPECT_EQ(group.folderList.front()->uid, newest);
    EXPECT_EQ(group.firstRewardValue, 9);
    // The two gathering reports form one group and the help report another: three unread in two
    // mails.
    expectCounts({{0, 0}, {3, 2}});

    MailConversations::exitMailDialog(group);
    MailRemoval::removeOneMailResource(group.uid, oldest);
    MailRemoval::removeResourceMail(MailStore::firstMailOfType(MailType::ResourceHelpFolder)->uid, 0);
    settle();
    expectCounts({{0, 0}, {0, 1}});
    // Removing the last report removes the group too. That is why the next check looks the group
    // up afresh instead of using the reference from before.
    MailRemoval::removeOneMailResource(group.uid, newest);
    settle();
    expectCounts({});
    receive(gathering);
    // A new group must go by the uid of a mail the server really holds, since later commands name
    // it by that uid.
    EXPECT_TRUE(Mailbox(server).find(MailStore::firstMailOfType(MailType::ResourceFolder)->uid)) << "can be marked and deleted";
    expectCounts({{0, 0}, {1, 1}});
}

TEST_F(MailboxTest, ADamagedMailIsNotTakenForTheReportsThatAreOpen) {
    // This mail has neither uid nor type, and the infos opened below are not given any here
    // either. Such blanks must not count as a match when fresh state arrives, so each view has to
    // stay in front.
    store(R"({"contents": "of nobody"})");
    // The casts give both views one pointer type; without them the braced list has no common
    // element type to loop over.
    for (PopupBaseView* view : {static_cast<PopupBaseView*>(MailMonsterListView::create(MailMonsterCellInfo::create())),
                                static_cast<PopupBaseView*>(MailResourcePopUpView::create(MailResourceCellInfo::create()))}) {
        openFullView(view);
        post(News::freshState);
        EXPECT_EQ(front(), view);
        popups().removeAllPopupView();
    }
}

TEST_F(MailboxTest, ARefusedReportReturnsToItsPlaceAmongNewerOnes) {
    receive(gathering);
    auto deleted = receive(gathering);
    refuse("mail.delete", Refusal::NotAllowed);
    server.delay = 1;
    auto group = MailStore::firstMailOfType(MailType::ResourceFolder)->uid;
    // The older of two reports is left while the newer one is being deleted. A third arrives
    // before the refusal, so the returning report belongs in the middle, at index 1, and not at
    // the front.
    MailRemoval::removeOneMailResource(group, deleted);
    auto newest = receive(gathering);
    EXPECT_TRUE(passUntil([] { return transport().isAtRest(); }));
    auto& reports = dynamic_cast<MailResourceCellInfo&>(*MailStore::findMail(group)).folderList;
    ASSERT_EQ(reports.size(), 3);
    EXPECT_EQ(reports[0]->uid, newest);
    EXPECT_EQ(reports[1]->uid, deleted);
}

TEST_F(MailboxTest, AConversationIsBegunAnsweredReadAndDeleted) {
    // The conversation exists on the client before any letter is sent. It holds no message yet and
    // must not show in the counts.
    auto& talk = MailConversations::conversationWith("Osmund", osmund, "", MailType::Player);
    EXPECT_FALSE(MailRequests::sendMail({.toName = "Osmund"}));
    // A letter to a lord who does not exist is refused by the server, so no sending is announced
    // and no conversation is counted.
    MailRequests::sendMail({.toName = "Nobody", .contents = "Anybody there?"});
    settle();
    EXPECT_EQ(posted.count(News::mailSent), 0);
    expectCounts({});

    MailRequests::sendMail({.toName = "Osmund", .contents = "Hail", .mailUid = talk.uid, .getUnread = true});
    settle();
    EXPECT_EQ(posted.count(News::mailSent), 1);
    // Once the letter is sent, the conversation is found under the server's uid. It has to be the
    // same object, as the reference is still in use, and it must not be listed a second time under
    // the lord's own id.
    EXPECT_EQ(MailStore::findMail(Mailbox(server).all().front()->text("uid")), &talk);
    EXPECT_FALSE(MailStore::findMail(osmund));
    expectCounts({{0, 1}});

    skip(61);
    receive(R"({"type": 20, "fromUid": "100000102", "contents": "Rally"})");
    // The letter to all members joins the conversation with its sender and is marked by a prefix.
    // Osmund's answer and this letter are the two unread messages; the player's own line does not
    // count.
    EXPECT_THAT(wordsOf(talk), ElementsAre("Hail", testing::StartsWith("Thank you"), "[To all members] Rally"));
    EXPECT_EQ(&MailConversations::conversationWith("Osmund", osmund, "", MailType::Player), &talk);
    expectCounts({{2, 1}});

    MailConversations::exitMailDialog(talk);
    settle();
    expectCounts({{0, 1}});
    MailRemoval::removeDialogMail(talk.uid, 0);
    settle();
    expectCounts({});
}

TEST_F(MailboxTest, ModeratorsAndRoomsAreApartFromWhatAPlayerWrites) {
    // Room, player and moderator conversations all have sender 7, so the sender alone cannot tell
    // them apart. The reply must be sorted by its type as well, and the room is left out of the
    // counts.
    auto& room = store(R"({"uid": "a_room", "type": 31, "fromUid": "7"})");
    auto talk = receive(message), official = receive(R"({"type": 24, "fromUid": "7", "fromName": "Ada", "contents": "Behave"})");
    MailRequests::sendMail({.toName = "Ada", .contents = "I will", .type = MailType::Moderator});
    settle();
    EXPECT_TRUE(sent.has("mail.send", R"({"type": 24})"));
    EXPECT_TRUE(room.dialogs.empty());
    EXPECT_THAT(wordsOf(*MailStore::findMail(official)), ElementsAre("Behave", "I will"));
    expectCounts({{2, 2}});

    MailConversations::exitMailDialog(*MailStore::findMail(official));
    settle();
    EXPECT_TRUE(sent.has("chatMail.read", R"({"fromUser": "7", "mod": 1})"));
    // Reading the moderator's conversation must leave the player's message unread, which is why
    // the command above carries the mod mark.
    EXPECT_EQ(MailStore::findMail(talk)->unread, 1);
    expectCounts({{1, 2}});
    reload();
    EXPECT_EQ(MailStore::findMail("a_room"), &room);
}

TEST_F(MailboxTest, ARewardIsTakenOnce) {
    auto uid = receive(gift);
    auto& wood = state().resourceInfo.wood;
    auto& boxes = toolOf(200013);
    // The pair copies the amounts, while the wood and boxes references follow the state. The
    // checks below therefore compare with the values from before the first taking.
    auto [woodBefore, boxesBefore] = std::pair(wood, boxes.getCNT());
    // The second round asks for the same reward again: the answer is announced as before, but the
    // amounts stay at plus 500 wood and plus two boxes.
    for (int i = 0; i < 2; ++i) {
        deliver(new MailGetRewardCommand(uid, 6));
        EXPECT_TRUE(posted.has(News::mailRewardAnswered, '"' + uid + '"'));
        EXPECT_EQ(wood, woodBefore + 500);
        EXPECT_EQ(boxes.getCNT(), boxesBefore + 2);
        EXPECT_FALSE(MailStore::findMail(uid)->hasRewardToTake());
    }

    receive(gift);
    receive(message);
    // Reading everything also takes the reward of the second gift, so the wood ends at plus 1000,
    // and all mails remain but are read.
    deliver(new MailReadAllCommand);
    EXPECT_EQ(wood, woodBefore + 1000);
    expectCounts({{0, 1}, {0, 0}, {0, 0}, {0, 0}, {0, 2}});
}

TEST_F(MailboxTest, MarkedMailsGoUnlessSavedOrHoldingAReward) {
    auto withReward = receive(gift), saved = receive(report), marked = receive(notice), markedLate = receive(notice);
    receive(report);
    deliver(new MailSaveCommand(saved, 9));
    auto mark = [&] {
        mailSelection().addToOpMails(marked);
        for (int tab : {MailTab::System, MailTab::Notices, MailTab::Reports}) mailSelection().addToOpMails("", tab);
    };
    mark();
    mailSelection().removeAllOpMails();
    // This notice is marked after the batch has gone out but before its answer. It must not be
    // deleted with the batch, and the selection is still empty once the answer is in.
    mailSelection().addToOpMails(markedLate);
    settle();
    EXPECT_TRUE(sent.has("mail.delete.batch", fmt::format(R"({{"uids": "{}", "types": "1,3"}})", marked)));
    EXPECT_TRUE(sent.has("mread.batch", R"({"type": 2, "num": 0, "offset": 20})"));
    // The gift survives because its reward is not taken, the report because it is saved, though
    // both lie in a marked tab. The unsaved report is gone.
    EXPECT_THAT(state().mailList, ElementsAre(testing::Key(withReward), testing::Key(saved), testing::Key(markedLate)));
    EXPECT_FALSE(mailSelection().canOp());
    expectCounts({{0, 0}, {1, 1}, {0, 0}, {0, 0}, {2, 2}});

    mark();
    mailSelection().addToOpMails(markedLate);
    mailSelection().rewardAllOpMails();
    settle();
    EXPECT_TRUE(sent.has("mail.reward.batch", fmt::format(R"({{"uids": "{}", "types": "1,3"}})", marked)));
    // With the reward taken and the saving cancelled, nothing holds a mail back any longer, so the
    // same marking now empties the mailbox.
    deliver(new MailCancelSaveCommand(saved, 9));
    mark();
    mailSelection().addToOpMails(markedLate);
    mailSelection().removeAllOpMails();
    settle();
    EXPECT_TRUE(state().mailList.empty());
    expectCounts({});
}

TEST_F(MailboxTest, AGiftCostsItsItemsOnlyWhenItGoes) {
    constexpr int box = 200013, messenger = 200014, item = 200201;
    for (int id : {box, messenger, item}) {
        ServerCity(server).addItem(id, 1).set("count", 5);
        toolOf(id).setCNT(5);
    }
    // Besides returning the three counts, this compares each with the server's, so every use also
    // checks that both sides agree.
    auto held = [&] {
        std::vector<int> counts;
        for (int id : {box, messenger, item}) {
            counts.push_back(countOf(id));
            EXPECT_EQ(counts.back(), ServerCity(server).item(id)->integer("count"));
        }
        return counts;
    };
    // Six are asked for where five are held. The whole gift fails, and neither the box nor any of
    // the items may be spent.
    deliver(new MailGiftSendCommand("Osmund", box, item, "For you", "", 6));
    EXPECT_TRUE(posted.has(News::giftAnswered, "0"));
    EXPECT_THAT(held(), ElementsAre(5, 5, 5));

    // Without a number the gift is a single item: one messenger and one item go, and no
    // conversation is begun.
    deliver(new MailGiftSendCommand("Osmund", messenger, item, "For you", osmund));
    EXPECT_THAT(held(), ElementsAre(5, 4, 4));
    expectCounts({});

    deliver(new MailGiftSendCommand("Osmund", box, item, "For you", "", 3));
    EXPECT_TRUE(posted.has(News::giftAnswered, "1"));
    // One box goes along with the three items, so the box count falls from 5 to 4 and the items
    // from 4 to 1.
    EXPECT_THAT(held(), ElementsAre(4, 4, 1));
    expectCounts({{0, 1}});
}

TEST_F(MailboxTest, LimitsOrderAndTheWarning) {
    store(R"({"uid": "a", "type": 2, "createTime": 5000, "save": 1})");
    store(R"({"uid": "b", "type": 2, "createTime": 9000})");
    store(R"({"uid": "c", "type": 1, "createTime": 5000})");
    std::vector<std::string> uids{"a", "gone", "b", "c"};
    MailStore::getSortMailByTime(uids);
    // The newest comes first, a and c of equal time stay in that order, and a uid without a mail
    // goes to the end instead of being dropped.
    EXPECT_THAT(uids, ElementsAre("b", "a", "c", "gone"));

    state().mailMaxK1 = state().mailMaxK3 = 1;
    state().mailMaxK2 = 2;
    for (int limit : {0, 1, 2, 3}) EXPECT_EQ(MailStore::isMailFull(limit), limit != MailStore::OtherMails) << limit;

    popups().removeAllPopupView();
    // The warning starts at 300 mails. The popups are not closed between rounds, so the round with
    // 500 also shows that a second warning is not stacked on the first.
    for (auto [total, dialogs] : {std::pair{299, 0}, {300, 1}, {500, 1}}) {
        counts().total = total;
        MailOpening::showMailWarning();
        EXPECT_EQ(popups().getCurrViewCount(), dialogs) << total;
    }
}

}  // namespace
