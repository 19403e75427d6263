/*
 * Turns short names into files and passes them to the engine's audio, under one stored setting for
 * music and one for effects. Both kinds find their file through `newestFile`, at each call, so a
 * sound that has been downloaded meanwhile is used from the next call on. Of the music only the
 * current name is kept. The looping overload of `playEffects` notes each sound's id with its name,
 * and `stopEffects` searches these notes.
 */
#include "game/ui/sound/SoundController.h"

#include "engine/scene/Scheduler.h"
#include "engine/system/Disk.h"
#include "engine/system/Files.h"
#include "game/base/DeviceStore.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/login/DynamicResourceController.h"

using namespace engine;

namespace {

/// What is heard most, in the order in which it is read after the start.
constexpr std::string_view frequentEffects[] = {"interlude",      "emptyroom",       "pub",         "trainingroom",
                                                "throne",         "medicalroom",     "kitchen",     "battleroom",
                                                "library",        "informationroom", "alchemyroom", "blacksmithsshop",
                                                "diplomaticroom", "strategyroom",    "workshop",    "underconstruction",
                                                "writeletters",   "diamonds",        "thechest",    "attack",
                                                "determine",      "currency",        "cancel",      "slide",
                                                "openspace",      "castle_1",        "village",     "creeps",
                                                "ruins",          "silver",          "goblin",      "alliancefortress",
                                                "alliancetower",  "march_1",         "march_2",     "dispatchtroops",
                                                "promptbox",      "upgrade"};

bool isMusicOn() { return deviceStore().flag("isBGMusicOn", true); }
bool isEffectOn() { return deviceStore().flag("isEffectOn", true); }

std::string newestFile(std::string_view folder, std::string_view name) {
    auto path = fmt::format("sounds/{}/{}.ogg", folder, name);
    auto downloaded = Files::shared().getWritablePath() + path;
    // For "effects" and "pub" the path is sounds/effects/pub.ogg, tried first below the writable
    // folder. The bare path is returned without a check, so callers that need the file ask whether
    // it exists.
    return hasContent(downloaded) ? downloaded : path;
}

}  // namespace

SoundController* SoundController::sharedSound() {
    static auto* controller = new SoundController;  // outlives whoever still plays at the end
    return controller;
}

// The queue holds views, not copies: they stay valid because they point at string literals.
SoundController::SoundController() : m_toPreload(std::begin(frequentEffects), std::end(frequentEffects)) {
    setMusicVolume(0.2f);
    setEffectsVolume(0.9f);
    Scheduler::shared().schedule(this, &SoundController::preloadNext);
}

/// Loads one sound a frame, so that the game starts smoothly.
void SoundController::preloadNext(float) {
    // The 38 names take 38 calls, and the next call finds the queue empty and ends the schedule.
    if (m_toPreload.empty()) return Scheduler::shared().unschedule(this, &SoundController::preloadNext);
    loadEffectByName(m_toPreload.front());
    m_toPreload.pop_front();
}

void SoundController::playBGMusic(std::string_view name) {
    // The same name starts again if nothing is playing, for instance after `stopAllMusic`.
    if (Audio::shared().isMusicPlaying() && name == m_musicName) return;
    m_musicName = name;
    if (isMusicOn()) Audio::shared().playMusic(getMusicFileName(name));
}

void SoundController::stopAllMusic() { Audio::shared().stopMusic(); }

void SoundController::playEffects(std::string_view name) {
    if (!isEffectOn()) return;
    auto file = getEffectFileName(name);
    // A sound whose file is missing is not played later: this call only asks for its pack. That
    // comes before the question about the chat, so the pack is asked for even while the chat is
    // showing.
    if (!Files::shared().exists(file)) resourcePacks().downloadSoundResource("effsound");
    else if (!ChatServiceVantor::isChatShowing) Audio::shared().playEffect(file);
}

void SoundController::playEffects(std::string_view name, bool loop) {
    if (!isEffectOn()) return;
    // Drops the sounds that have ended, or the map would grow with each call. It is swept nowhere
    // else.
    std::erase_if(m_playing, [](auto& effect) { return !Audio::shared().isEffectPlaying(effect.first); });
    if (auto id = Audio::shared().playEffect(getEffectFileName(name), loop)) m_playing[id] = name;
}

void SoundController::stopEffects(std::string_view name) {
    // Goes through the whole map, as one name may be playing under several ids. The entries stay
    // until the next sweep in `playEffects`: erasing one here would break the loop.
    for (auto& [id, playing] : m_playing) {
        if (playing == name) Audio::shared().stopEffect(id);
    }
}

void SoundController::stopAllEffects() { Audio::shared().stopAllEffects(); }

void SoundController::setMusicVolume(float volume) { Audio::shared().setMusicVolume(volume); }

void SoundController::setEffectsVolume(float volume) { Audio::shared().setEffectsVolume(volume); }

void SoundController::loadMusicByName(std::string_view name) { Audio::shared().preloadMusic(getMusicFileName(name)); }

void SoundController::loadEffectByName(std::string_view name) {
    // A name without a file is passed over, so the queue of the start may name sounds that are yet
    // to be downloaded.
    if (auto file = getEffectFileName(name); Files::shared().exists(file)) Audio::shared().preloadEffect(file);
}

void SoundController::unloadEffects(std::string_view name) { Audio::shared().unloadEffect(getEffectFileName(name)); }

std::string SoundController::getMusicFileName(std::string_view name) const { return newestFile("background", name); }

std::string SoundController::getEffectFileName(std::string_view name) const { return newestFile("effects", name); }

void SoundController::end() { Audio::shared().end(); }
