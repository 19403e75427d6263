#pragma once

#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/chat/KeptWords.h"

#include <string>

/// Collects what testers say about the changes of a version, and sends what they have written.
class TestFeedBackController : public engine::Object {
public:
    static TestFeedBackController* shared();
    TestFeedBackController();

    /// Asks the server for the list of changes. `News::feedbackListCame` tells when it is there.
    void initFeedBack();
    /// Sends the comments that were edited since the last time.
    void sendCmd();

    bool getHasInit() const { return m_hasInit; }
    /// Whether the tester has commented on anything.
    bool getHasAtLeastOne() const { return m_hasAtLeastOne; }
    double getEndTime() const { return m_endTime; }
    const std::string& getServerId() const { return m_serverId; }
    const std::string& getName() const { return m_name; }
    void setServerId(const std::string& id) { m_serverId = id; }
    void setName(const std::string& name) { m_name = name; }
    /// One dictionary for each change: "index", "content", "suggestion", and "fixFlag" "1" while an edit is still to be sent.
    const std::vector<CCSafeObject<engine::Dictionary>>& getEntries() const { return m_entries; }
    /// Where a topic's comment is written.
    WordsBox boxFor(int index) const { return WordsBox::ofForm("feedback/" + m_version + "/" + std::to_string(index)); }

    // Nothing in the game calls these.
    /// Fills the list with samples, to try the form's layout without a server.
    void test();
    const std::string& getVersion() const { return m_version; }

private:
    void addEntry(const std::string& index, const std::string& content, const std::string& suggestion);
    void parseTestData(const engine::Dictionary& params);
    void dataChange(const engine::Dictionary& edit);

    std::string m_version, m_name, m_serverId;
    double m_endTime = 0;  // server's Unix time
    std::vector<CCSafeObject<engine::Dictionary>> m_entries;
    bool m_hasInit = false;
    bool m_hasAtLeastOne = false;
};

inline TestFeedBackController& feedback() { return *TestFeedBackController::shared(); }
