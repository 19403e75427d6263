/*
 * Plays the game by chance: each move is a touch, a key, a request or an absence, drawn from a
 * Dice and written to the Diary. makeMove() is the entry: it deals with loading, restlessness and
 * text fields first, then draws one habit and lets time pass. Touches go through the
 * EventDispatcher and get their places mostly from Curiosity, while whims and screens are reached
 * directly. During the tutorial those two follow the guide instead.
 */
#include "tests/game/storm/RandomPlayer.h"

#include "engine/input/EventDispatcher.h"
#include "engine/input/TextInput.h"
#include "engine/scene/Director.h"
#include "engine/system/HttpClient.h"
#include "game/app/GameDelegate.h"
#include "game/app/SceneController.h"
#include "game/login/LogoutCommand.h"
#include "game/models/State.h"
#include "tests/game/app/Restart.h"
#include "tests/game/quests/Pupil.h"
#include "tests/game/screens/Screens.h"
#include "tests/game/storm/Diary.h"

using namespace engine;

namespace {

EventDispatcher& input() { return EventDispatcher::shared(); }
bool isLoading() { return scenes().currentSceneId == SceneController::Loading; }
bool isLed() { return GuideController::share()->isInTutorial(); }

void tap(std::string_view what, Vec2 place) {
    Diary::write(fmt::format("taps {} at {:.0f},{:.0f}", what, place.x, place.y));
    input().touchDown(0, place);
    input().touchUp(0, place);
}

}  // namespace

// Splits the time evenly over the frames, so wait(0.6f, 2) makes two steps of 0.3 seconds.
void RandomPlayer::wait(float seconds, int frames) {
    for (int frame = 0; frame < frames; ++frame) {
        HttpClient::shared().finishRequests();  // or the web would answer in another frame each time
        Director::shared().step(seconds / float(frames));
    }
    // A move may have ended the app; it is opened again here, after the loop, so that the next
    // move finds a running game.
    if (Director::shared().hasEnded()) restart();
}

void RandomPlayer::makeMove() {
    // The shares add up to 1000, the range of the lot below, so that each lot finds a habit.
    // Whoever adds a habit must take its share from another.
    static constexpr std::pair<int, void (RandomPlayer::*)()> habits[] = {
        {502, &RandomPlayer::tapSomething}, {200, &RandomPlayer::followWhim}, {80, &RandomPlayer::visitScreen},
        {50, &RandomPlayer::tapAnywhere},   {50, &RandomPlayer::drag},        {50, &RandomPlayer::goBack},
        {35, &RandomPlayer::idle},          {12, &RandomPlayer::pause},       {10, &RandomPlayer::pinch},
        {3, &RandomPlayer::logOut},         {8, &RandomPlayer::restart},
    };  // in a thousand moves
    if (isLoading()) return walkIn();
    // In a restless storm 16 of 100 moves begin with an absence, and 15 of 100 such absences are a
    // restart.
    if (m_isRestless && m_dice.percent(16)) m_dice.percent(85) ? pause() : restart();
    if (TextInput::shared().getTarget() && m_dice.percent(60)) type();
    if (isLoading()) return;  // he has been logged out meanwhile
    int lot = m_dice.below(1000);
    for (auto [share, move] : habits) {
        // Takes off one share after another until the lot goes below zero: 0 to 501 taps
        // something, 502 to 701 follows a whim.
        if ((lot -= share) >= 0) continue;
        (this->*move)();
        break;
    }
    // One move in five leaves the game a single frame, so that the next comes while answers and
    // animations are still under way.
    bool isHasty = m_dice.percent(20);
    if (isHasty) wait(Director::frameSeconds);
    else wait(0.6f, 2);
    noteView();
}

void RandomPlayer::noteView() {
    auto* view = PlayedGame::front();
    std::string name = view ? typeid(*view).name() : "";
    // exchange() stores the new name even when no view is open. A view that closes writes nothing,
    // but is written again when it comes back.
    if (name != std::exchange(m_view, name) && view)
        Diary::write("    sees " + name.substr(name.find_first_not_of("0123456789")));
}

void RandomPlayer::walkIn() {
    tapSomething();
    wait(2, 20);
}

void RandomPlayer::closePopup() {
    if (m_dice.percent(60)) goBack();
    else tapSomething();
    wait(0.6f, 2);
}

void RandomPlayer::tapSomething() {
    if (auto target = m_curiosity.choose(m_dice)) tap(target->name, target->place);
}

void RandomPlayer::tapAnywhere() { tap("blindly", anyPlace()); }

void RandomPlayer::drag() {
    auto target = m_curiosity.choose(m_dice);
    Vec2 from = target ? target->place : anyPlace(), to = anyPlace();
    Diary::write(fmt::format("drags from {:.0f},{:.0f} to {:.0f},{:.0f}", from.x, from.y, to.x, to.y));
    input().touchDown(0, from);
    // Goes by way of the middle and lets a frame pass before the end, so that the game sees a
    // movement and not a jump.
    input().touchMove(0, (from + to) / 2);
    wait(0.1f);
    input().touchMove(0, to);
    input().touchUp(0, to);
}

void RandomPlayer::pinch() {
    Diary::write("uses two fingers");
    Vec2 resting = anyPlace(), end = anyPlace();
    // The first finger rests while the second moves. Both are lifted at the end, or the game would
    // still take them for down in later moves.
    input().touchDown(0, resting);
    input().touchDown(1, anyPlace());
    input().touchMove(1, anyPlace());
    wait(0.1f);
    input().touchMove(1, end);
    input().touchUp(1, end);
    input().touchUp(0, resting);
}

void RandomPlayer::type() {
    // Among them a number too large for 32 bits, a negative one, letters of several scripts with
    // an emoji, a lone space, and signs that formats and separators use.
    static constexpr std::array texts = {"1", "25", "600", "99999999999", "-3", "Rowena", "Große 城堡 😀", " ", "{0}%s;|"};
    std::string text = *m_dice.oneOf(texts);
    Diary::write("types " + text);
    input().textTyped(text);
    if (m_dice.percent(70)) input().keyPressed(Key::Enter);
    wait(0.1f);
}

void RandomPlayer::goBack() {
    Diary::write("goes back");
    input().keyPressed(Key::Back);
}

void RandomPlayer::followGuide() {
    Diary::write("follows the tutorial at " + GuideController::share()->getCurGuideID());
    Pupil::doStep();
}

/// Often the player goes on with the whim that he had last. What the tutorial covers is out of his reach.
void RandomPlayer::followWhim() {
    if (isLed()) return followGuide();
    // Points into the map of Whim::all(), whose elements stay where they are, so it can be kept
    // between moves. At least one whim must be registered, as the result is used unchecked.
    if (!m_whim || m_dice.percent(50)) m_whim = m_dice.oneOf(Whim::all());
    auto& [name, follow] = *m_whim;
    Diary::write(name);
    follow(m_dice);
}

/// One of the table of screens that needs no preparation; those of the world map he reaches by its tiles.
void RandomPlayer::visitScreen() {
    if (isLed()) return followGuide();
    // Leaves out screens that need another scene or player, a step before the log-in, preparation
    // or a closing step, and those that do not leave the server alone.
    auto canOpen = [](const ScreenEntry& entry) {
        auto& needs = entry.setting;
        return needs.scene == SceneController::City && needs.player == player().uid && entry.open.leavesServerAlone &&
               !needs.beforeLogIn && !needs.prepare && !needs.close;
    };
    auto* entry = m_dice.oneOf(Screens::all() | std::views::filter(canOpen));
    if (!entry) return;
    // Away from the city this move is spent on going there; the drawn screen is not opened.
    if (scenes().currentSceneId != SceneController::City) return scenes().gotoScene(SceneController::City);
    Diary::write("opens " + entry->name);
    popups().removeAllPopupView();
    entry->open(m_played);
}

void RandomPlayer::idle() {
    // Seven times in ten 2 to 20 seconds, else one minute to half an hour.
    float seconds = m_dice.percent(70) ? m_dice.between(2, 20) : m_dice.between(60, 1800);
    Diary::write(fmt::format("does nothing for {:.0f} seconds", seconds));
    wait(0.1f, 2);  // for what is on its way
    // Only four frames, however long the time: after 1800 seconds each has to cope with a step of
    // 450.
    wait(seconds, 4);
}

/// After a long pause the game logs in anew.
void RandomPlayer::pause() {
    // Mostly up to 500 seconds, else from 700 up to 100,000, which is more than a day.
    float seconds = m_dice.percent(85) ? m_dice.between(1, 500) : m_dice.between(700, 100'000);
    Diary::write(fmt::format("is away for {:.0f} seconds", seconds));
    lookAway(m_played, seconds);
}

void RandomPlayer::logOut() {
    Diary::write("logs out");
    (new LogoutCommand)->sendAndRelease();
}

/// What is under way is lost, and only the server and the device know how things stand.
void RandomPlayer::restart() {
    float seconds = m_dice.between(1, 600);
    Diary::write(fmt::format("ends the app, and opens it again after {:.0f} seconds", seconds));
    restartApp(m_played, seconds);
}

Vec2 RandomPlayer::anyPlace() {
    // between() stays below its upper end, so the place lies within the window.
    auto [width, height] = Director::shared().getWinSize();
    return {m_dice.between(0, width), m_dice.between(0, height)};
}
