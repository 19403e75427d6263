#pragma once

#include <functional>

/// Java may call an exported function at any time, also before the game knows its folders or has been launched. So an export
/// copies its arguments, and hands what it does to one of these:
///
///     void Java_…_nativeAPPLink(JNIEnv* java, jclass, jstring link) {
///         onceFoldersAreSet([link = textFromJava(java, link)] { store("fbAPPLink", link); });
///     }
///
/// On the game's thread the work is done at once if it can be; from any other, with the next frame.

/// For work on the store, the tables and the game's state. What was waiting is done before the launch, which may need it.
void onceFoldersAreSet(std::function<void()> work);
/// For all other work: news, commands, scenes.
void onceLaunched(std::function<void()> work);
/// For what only this game can use, such as the news of its line to the server. When none runs it is dropped: the next one would
/// take the last one's news for its own.
void ifLaunched(std::function<void()> work);

/// An export that answers can't wait: until then, it says what holds for a game without a player.
bool areFoldersSet();
bool isLaunched();

/// For an export that answers and may be called from any thread: has the game's thread do the work, and waits for that. The work
/// is never done before the launch, nor when that thread has not come to it within two seconds; the result is false then.
bool waitForGame(const std::function<void()>& work);

/// The calling thread is the game's from now on. A phone may give the game another one together with a new window, and work for
/// the game's thread that was asked for on that very thread must not wait for it.
void becomeGameThread();

/// Does what other threads have handed over. Frames see to that, but there are none while the game is in the background.
void doWorkOfOtherThreads();

enum class StartStage { Loaded, HasFolders, Launched };

/// Told by the library's entry points, on the game's thread. Programs that link the game themselves prepare it before
/// their Java side exists, and count as launched.
void reachStage(StartStage stage);
