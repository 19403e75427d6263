/*
 * Keeps the testers' topics between the server and the form. The server's answer fills m_entries,
 * an edit announced as news rewrites its entry and marks it with fixFlag "1", and sendCmd() sends
 * each marked entry as one request. The entries are shared state: the views read the same
 * dictionaries that are changed here.
 */
#include "game/settings/community/TestFeedBackController.h"

#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/base/Observing.h"
#include "game/base/PlayerObjects.h"
#include "game/hud/UIComponent.h"
#include "game/net/SendAndThen.h"
#include "game/settings/community/TestFeedBackCommands.h"
#include "game/settings/News.h"

using namespace engine;

TestFeedBackController* TestFeedBackController::shared() { return PlayerObjects::get<TestFeedBackController>(); }

// Answers and edits are heard only once this object exists, so shared() has to be called before
// either can arrive.
TestFeedBackController::TestFeedBackController() {
    observe(this, News::feedbackAnswered, &TestFeedBackController::parseTestData);
    observe(this, News::feedbackWritten, &TestFeedBackController::dataChange);
}

void TestFeedBackController::initFeedBack() { (new TestFeedBackCommand)->sendAndRelease(); }

void TestFeedBackController::addEntry(const std::string& index, const std::string& content, const std::string& suggestion) {
    auto* entry = Dictionary::create();
    entry->set("index", index);
    entry->set("content", content);
    entry->set("suggestion", suggestion);
    entry->set("fixFlag", "0");
    m_entries.emplace_back(entry);
}

void TestFeedBackController::parseTestData(const Dictionary& params) {
    stopObserving(this, News::feedbackAnswered);  // a second answer would list everything twice
    m_version = params.text("version");
    m_name = params.text("name");
    m_serverId = params.text("serverId");
    // The server counts in milliseconds, the member in seconds: 1700000000000 becomes 1700000000.
    m_endTime = params.number("endTime") / 1000;
    for (auto* change : recordsOf(params.array("suggestion"))) {
        addEntry(change->text("index"), change->text("content"), change->text("suggestion"));
        m_hasAtLeastOne |= !change->text("suggestion").empty();
    }
    // Set before the news goes out, so that whoever hears it finds the list complete and
    // getHasInit() true.
    m_hasInit = true;
    post(News::feedbackListCame);
}

void TestFeedBackController::dataChange(const Dictionary& edit) {
    for (auto& entry : m_entries) {
        // Compared as numbers, since the index is stored as text. An edit for an unknown index
        // changes nothing.
        if (entry->integer("index") != edit.integer("index")) continue;
        entry->set("suggestion", edit.text("suggestion"));
        entry->set("fixFlag", "1");
        m_hasAtLeastOne = true;
        return;
    }
}

void TestFeedBackController::sendCmd() {
    bool isAnySent = false;
    for (auto& entry : m_entries) {
        if (!entry->flag("fixFlag")) continue;
        // Lowered before sending, so a second call does not send the same comment again, while an
        // edit made in the meantime raises it anew.
        entry->set("fixFlag", "0");
        auto* command = new TestFeedBackSaveCommand(m_version, entry->integer("index"), entry->text("suggestion"), m_name,
                                                    intOf(m_serverId));
        // The entry is captured by copy, because the loop's reference is gone when the answer
        // comes. Success empties the topic's kept draft.
        sendAndHear(command, this, [this, entry](NetResult* result) {
            if (result->isSuccess()) keptWords().write(boxFor(entry->integer("index")), {});
            else entry->set("fixFlag", "1");  // it goes out with the next ones
        });
        isAnySent = true;
    }
    if (!isAnySent) return;
    m_hasAtLeastOne = true;
    hud().setTestFBFlame();
}

// Nothing in the game calls these.

void TestFeedBackController::test() {
    std::string content;
    for (int times = 0; times < 6; ++times) content += "全服更新，赶紧去更新";
    for (int index = 0; index <= 10; ++index) addEntry(std::to_string(index), content, "这版很好");
    // No news is posted here, so a view that is already open is not told; one opened afterwards
    // shows the eleven samples, 0 to 10.
    m_hasInit = true;
}
