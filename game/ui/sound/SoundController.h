#pragma once

#include "engine/base/Object.h"
#include "engine/system/Audio.h"

#include <deque>
#include <map>
#include <string>
#include <string_view>

/// Plays music and effects by their short names, as far as the player has sound switched on. Downloaded sounds go before those
/// that came with the app.
class SoundController : public engine::Object {
public:
    static SoundController* sharedSound();

    /// Goes on playing if it is the same music. While music is off, the name is kept for when it is on again.
    void playBGMusic(std::string_view name);
    void stopAllMusic();
    const std::string& getBG_NAME() const { return m_musicName; }

    void playEffects(std::string_view name);
    /// Plays a sound that `stopEffects` is to end.
    void playEffects(std::string_view name, bool loop);
    void stopEffects(std::string_view name);

    void setMusicVolume(float volume);
    void setEffectsVolume(float volume);

    void loadEffectByName(std::string_view name);

    std::string getMusicFileName(std::string_view name) const;
    std::string getEffectFileName(std::string_view name) const;

    // Nothing in the game calls these.
    void setBG_NAME(std::string_view name) { m_musicName = name; }
    void stopAllEffects();
    void loadMusicByName(std::string_view name);
    void unloadEffects(std::string_view name);
    /// Gives the sound device back.
    void end();

private:
    SoundController();
    void preloadNext(float seconds);

    std::string m_musicName;
    std::map<engine::Audio::EffectId, std::string> m_playing;
    std::deque<std::string_view> m_toPreload;
};

inline SoundController& sounds() { return *SoundController::sharedSound(); }
