#include "host/server/SavedGame.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "host/server/Characters.h"
#include "host/server/EarlierSaves.h"
#include "host/server/Players.h"
#include "host/server/PracticeServer.h"

#include <cstring>
#include <filesystem>

using namespace engine;

namespace {

constexpr double secondsAfterCommands = 2;  // at most; a burst of them is saved at once
constexpr double secondsWhenIdle = 60;      // what time alone brings can be caught up with

bool isThere(const std::string& path) {
    std::error_code unknown;
    return std::filesystem::symlink_status(path, unknown).type() != std::filesystem::file_type::not_found;
}

/// Whether a number is higher than anything in the game counts. It is damaged then, and taken for none: a sum would overflow.
bool isImpossible(const Object* value) {
    constexpr double most = 1e15;  // hundreds of times what the clock shows in milliseconds
    auto* number = isExactly<TextValue>(value) ? nullptr : dynamic_cast<const Value*>(value);
    return number && std::abs(number->number()) > most;
}

void removeImpossibleNumbers(Object* saved) {
    if (auto* list = dynamic_cast<Array*>(saved))
        for (size_t at = 0; at < list->size(); ++at) removeImpossibleNumbers(list->object(at));
    if (auto* record = dynamic_cast<Dictionary*>(saved))
        for (auto& key : record->keys()) {
            if (isImpossible(record->object(key))) record->remove(key);
            else removeImpossibleNumbers(record->object(key));
        }
}

}  // namespace

SavedGame::SavedGame(PracticeServer& server, const std::string& folder)
    : m_server(server),
      m_path(std::filesystem::path(folder) / "server.json"),
      m_lock(folder),
      m_lastTry(Scheduler::shared().now()) {
    if (m_lock.isHeldByOther())
        m_obstacle = fmt::format("The game is running already with {}. End it, or name another folder with --data.", folder);
    else if (isThere(m_path)) load();
    if (!m_obstacle.empty()) return;
    Scheduler::shared().scheduleUpdate(this, 1, [this](float) {
        keepTime();
        saveIfDue();
    });
}

SavedGame::~SavedGame() {
    if (m_obstacle.empty()) save();
    finishWriting();
    ServerTime::lead = 0;
}

void SavedGame::load() {
    auto* saved = parseJsonDictionary(readFile(m_path).value_or(""));
    removeImpossibleNumbers(saved);
    int format = saved->integer("format");
    if (format > EarlierSaves::presentForm) {
        constexpr auto advice = "The saved game {} is of a newer version. Play with that, or name another folder with --data.";
        m_obstacle = fmt::format(advice, m_path);
        return;
    }
    auto& state = *saved->dictionary("state");
    if (format < 1 || !m_server.players().restore(state)) return setAside();
    EarlierSaves::bringUpToDate(state, format);
    m_savedAt = saved->integer64("savedAt");
    ServerTime::lead = saved->integer64("lead");
    m_deviceTime = m_savedAt - ServerTime::lead;
    keepTime();
    Characters(m_server).publish();
}

/// Lets the server's time go on when the device's clock is set back: all that is under way would stand still until that time has
/// come again.
void SavedGame::keepTime() {
    int64_t now = Clock::shared().wallTime();
    ServerTime::lead += std::max<int64_t>(m_deviceTime - now, 0);
    m_deviceTime = now;
}

void SavedGame::setAside() {
    auto aside = m_path + ".damaged";
    for (int number = 2; isThere(aside); ++number) aside = fmt::format("{}.damaged{}", m_path, number);
    if (std::rename(m_path.c_str(), aside.c_str()) == 0)
        logError("The saved game {} is damaged. It is kept as {}, and a new game begins.", m_path, aside);
    else
        m_obstacle = fmt::format("The saved game {} is damaged and can't be set aside: {}. Move it away.", m_path,
                                 std::strerror(errno));
}

void SavedGame::saveIfDue() {
    if (m_writing.valid() && m_writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    finishWriting();
    bool hasNews = m_server.answersGiven() != m_answersSaved;
    if (Scheduler::shared().now() - m_lastTry >= (hasNews ? secondsAfterCommands : secondsWhenIdle)) save();
}

/// Saves the game. Only the text is made here: no frame waits for the disk.
void SavedGame::save() {
    finishWriting();
    m_lastTry = Scheduler::shared().now();
    m_answersSaved = m_server.answersGiven();
    auto state = writeJson(&m_server.players().state());
    auto text = fmt::format(R"({{"format":{},"savedAt":{},"lead":{},"state":{}}})", EarlierSaves::presentForm, ServerTime::now(),
                            ServerTime::lead, state);
    m_writing = std::async(std::launch::async, [path = m_path, text = std::move(text)] {
        return writeFile(path, text) ? 0 : errno ? errno : EIO;
    });
}

void SavedGame::finishWriting() {
    if (!m_writing.valid()) return;
    int error = m_writing.get();
    if (error == 0) untoldTrouble.clear();
    bool hasFailedBefore = std::exchange(m_isFailing, error != 0);
    if (!m_isFailing || hasFailedBefore) return;
    auto troubleWith = [&](const std::string& file) {
        constexpr auto rest = "What was saved before is safe, and saving goes on once that is mended.";
        return fmt::format("The game can't be saved{}: {}. {}", file, std::strerror(error), rest);
    };
    logError("{}", troubleWith(" to " + m_path));
    untoldTrouble = troubleWith("");  // a path doesn't fit into a dialog
}
