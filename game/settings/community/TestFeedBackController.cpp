#include "game/settings/community/TestFeedBackController.h"

#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/PlayerObjects.h"
#include "game/hud/UIComponent.h"
#include "game/settings/community/TestFeedBackCommands.h"

using namespace engine;

TestFeedBackController* TestFeedBackController::shared() { return PlayerObjects::get<TestFeedBackController>(); }

TestFeedBackController::TestFeedBackController() {
    auto* center = CCSafeNotificationCenter::sharedNotificationCenter();
    center->addObserver(this, &TestFeedBackController::parseTestData, "TESTFEEDBACK_CMDBACK");
    center->addObserver(this, &TestFeedBackController::dataChange, "TESTFEEDBACK_DATACHANGE");
}

void TestFeedBackController::initFeedBack() { (new TestFeedBackCommand)->sendAndRelease(); }

void TestFeedBackController::test() {
    std::string content;
    for (int times = 0; times < 6; ++times) content += "全服更新，赶紧去更新";
    for (int index = 0; index <= 10; ++index) addEntry(std::to_string(index), content, "这版很好");
    m_hasInit = true;
}

void TestFeedBackController::addEntry(const std::string& index, const std::string& content, const std::string& suggestion) {
    auto* entry = Dictionary::create();
    entry->set("index", index);
    entry->set("content", content);
    entry->set("suggestion", suggestion);
    entry->set("fixFlag", "0");
    m_entries->add(entry);
}

void TestFeedBackController::parseTestData(Object* object) {
    auto* params = dynamic_cast<Dictionary*>(object);
    if (!params) return;
    auto* center = CCSafeNotificationCenter::sharedNotificationCenter();
    center->removeObserver(this, "TESTFEEDBACK_CMDBACK");
    m_version = params->text("version");
    m_name = params->text("name");
    m_serverId = params->text("serverId");
    m_endTime = params->number("endTime") / 1000;
    for (auto& change : *params->array("suggestion")) {
        auto* data = dynamic_cast<Dictionary*>(change.get());
        if (!data) continue;
        addEntry(data->text("index"), data->text("content"), data->text("suggestion"));
        m_hasAtLeastOne |= !data->text("suggestion").empty();
    }
    m_hasInit = true;
    center->postNotification("TESTFEEDBACK_OPEN");
}

void TestFeedBackController::dataChange(Object* object) {
    auto* edit = dynamic_cast<Dictionary*>(object);
    if (!edit) return;
    for (auto& element : *m_entries) {
        auto* entry = static_cast<Dictionary*>(element.get());
        if (entry->integer("index") != edit->integer("index")) continue;
        entry->set("suggestion", edit->text("suggestion"));
        entry->set("fixFlag", "1");
        m_hasAtLeastOne = true;
        return;
    }
}

void TestFeedBackController::sendCmd() {
    bool isAnySent = false;
    for (auto& element : *m_entries) {
        auto* entry = static_cast<Dictionary*>(element.get());
        if (!entry->flag("fixFlag")) continue;
        entry->set("fixFlag", "0");
        (new TestFeedBackSaveCommand(m_version, entry->integer("index"), entry->text("suggestion"), m_name, intOf(m_serverId)))
            ->sendAndRelease();
        isAnySent = true;
    }
    if (!isAnySent) return;
    m_hasAtLeastOne = true;
    hud().setTestFBFlame();
}
