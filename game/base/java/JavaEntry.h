#pragma once

#include <functional>

enum class StartStage { Loaded, HasFolders, Launched };

/// Java may call an exported function at any time, also before the game knows its folders or has been launched. So an export
/// copies its arguments, and hands what it does to one of these:
///
///     void Java_…_nativeAPPLink(JNIEnv* java, jclass, jstring link) {
///         onceFoldersAreSet([link = textFromJava(java, link)] { store("fbAPPLink", link); });
///     }
///
/// On the game's thread the work is done at once if it can be; from any other, with the next frame.

/// Does work on the store, the tables and the game's state once these can be read. What was waiting is done before the launch,
/// which may need it.
void onceFoldersAreSet(std::function<void()> work);
/// Does all other work, such as news, commands and scenes, once the game has been launched.
void onceLaunched(std::function<void()> work);
/// Does what only this game can use, such as the news of its line to the server. When none runs it is dropped: the next one would
/// take the last one's news for its own.
void ifLaunched(std::function<void()> work);

/// Has the game's thread do the work, and waits for that. When no frames come, the caller does it himself. False when the game
/// has not come so far, or is busy for more than two seconds: the work is never done then.
bool waitForGame(StartStage needed, const std::function<void()>& work);

/// Asks the game for an export that answers: returns what the question gives on the game's thread, or an empty value when nobody
/// is there to answer.
///
///     return askGame([] { return city().getMainCityLv(); });
template <class Question>
auto askGame(Question question, StartStage needed = StartStage::Launched) {
    decltype(question()) answer{};
    waitForGame(needed, [&] { answer = question(); });
    return answer;
}

/// A call by which the app drives the game. Nobody else touches the game until it ends, and then what other threads have handed
/// over meanwhile is done. Its thread is the game's from now on: a phone may give the game another one together with a new
/// window.
class DrivingCall {
public:
    DrivingCall();
    ~DrivingCall();
    DrivingCall(const DrivingCall&) = delete;
};

/// Does what other threads have handed over. Each call by which the app drives the game ends with it, also in the background:
/// the chat service's screens may be what is in front.
void doWorkOfOtherThreads();

/// Notes how far the start has come, and does the work that has waited for it. Called by the library's entry points, on the
/// game's thread. Programs that link the game themselves prepare it before their Java side exists: they count as launched, and as
/// one long call.
void reachStage(StartStage stage);
