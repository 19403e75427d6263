#include "tests/game/app/RunningGame.h"

#include "engine/system/Json.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/base/NewsListener.h"
#include "game/common/Bonuses.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/net/CommandBase.h"

using namespace engine;

namespace {

constexpr float thereAndBack = 0.1f;

bool holds(const Object* data, const Object* wanted) {
    auto* entries = dynamic_cast<const Dictionary*>(wanted);
    if (!entries) return data && writeJson(data) == writeJson(wanted);
    auto* dictionary = dynamic_cast<const Dictionary*>(data);
    for (auto& [key, value] : *entries)
        if (!dictionary || !holds(dictionary->object(key), value)) return false;
    return true;
}

}  // namespace

void Journal::add(std::string_view name, Object* data) {
    // Anything else must be free to die when its time has come.
    m_entries.emplace_back(name, dynamic_cast<Value*>(data));
}

std::vector<std::string> Journal::names() const {
    std::vector<std::string> names;
    for (auto& [name, data] : m_entries) names.push_back(name);
    return names;
}

std::vector<std::string> Journal::take() {
    auto taken = names();
    clear();
    return taken;
}

int Journal::count(std::string_view name) const {
    return int(std::ranges::count_if(m_entries, [&](auto& entry) { return entry.first == name; }));
}

Object* Journal::last(std::string_view name) const {
    for (auto entry = m_entries.rbegin(); entry != m_entries.rend(); ++entry)
        if (entry->first == name) return entry->second;
    return nullptr;
}

testing::AssertionResult Journal::has(std::string_view name, std::string_view json) const {
    if (count(name) == 0) return testing::AssertionFailure() << name << " is not among " << testing::PrintToString(names());
    auto* wanted = parseJson(json);
    if (!wanted) return testing::AssertionFailure() << "this is no JSON: " << json;
    auto* data = last(name);
    if (holds(data, wanted)) return testing::AssertionSuccess();
    return testing::AssertionFailure() << name << " carried " << (data ? writeJson(data) : "nothing");
}

RunningGame::RunningGame(Size window) : PlayedGame(window) {
    server.wiretap = [this](const std::string& command, Dictionary* request) { sent.add(command, request); };
    setNewsListener([this](std::string_view name, Object* object) { posted.add(name, object); });
}

RunningGame::~RunningGame() {
    server.wiretap = nullptr;
    setNewsListener(nullptr);
}

void RunningGame::answerWith(std::string_view command, std::string_view json) {
    ASSERT_TRUE(parseJson(json)) << "this is no JSON: " << json;
    server.on(command, [json = std::string(json)](const Dictionary&, Reply& reply) { reply.params = parseJsonDictionary(json); });
}

void RunningGame::refuse(std::string_view command, std::string_view errorCode) {
    server.on(command, [code = std::string(errorCode)](const Dictionary&, Reply& reply) { reply.refuse(code); });
}

void RunningGame::deliver(CommandBase* command) {
    sent.clear();
    posted.clear();
    command->sendAndRelease();
    pass(server.delay + thereAndBack);
}

void RunningGame::deliverPush(std::string_view name, std::string_view json) {
    ASSERT_TRUE(parseJson(json)) << "this is no JSON: " << json;
    sent.clear();
    posted.clear();
    server.push(name, parseJsonDictionary(json));
    pass(thereAndBack);
}

int countOf(int itemId) { return toolOf(itemId).getCNT(); }

void setBonus(int effect, float value) { state().scienceEffect[effect] += value - CCCommonUtils::getEffectValueByNum(effect); }

struct Newsreader::Reader : Object {
    void hear(Object*) {
        if (owner) owner->heard.push_back(name);
    }
    Newsreader* owner = nullptr;
    std::string name;
};

Newsreader::Newsreader(std::initializer_list<const char*> names) {
    for (auto* name : names) {
        auto* reader = m_readers.emplace_back(make<Reader>()).get();
        reader->owner = this;
        reader->name = name;
        CCSafeNotificationCenter::sharedNotificationCenter()->addObserver(reader, &Reader::hear, name);
    }
}

Newsreader::~Newsreader() {
    for (auto& reader : m_readers) reader->owner = nullptr;  // they hear until the frame ends
}
