#pragma once

#include <array>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>

struct Mix_Chunk;
typedef struct _Mix_Music Mix_Music;

namespace engine {

/// Plays one piece of music and many short effects. Where there is no sound device, or no such file, there is silence.
class Audio {
public:
    using EffectId = int;  // 0 for an effect that doesn't play

    static Audio& shared();
    ~Audio();

    /// Takes the place of the music that plays, and begins again at its end.
    void playMusic(std::string_view path);
    /// Opens the file of the music that is to be played next.
    void preloadMusic(std::string_view path);
    void stopMusic();
    void pauseMusic();
    void resumeMusic();
    /// Whether there is music. A missing file plays as silence, and a pause does not end it.
    bool isMusicPlaying() const;
    void setMusicVolume(float volume);

    EffectId playEffect(std::string_view path, bool loop = false);
    bool isEffectPlaying(EffectId id) const { return channelOf(id) >= 0; }
    void stopEffect(EffectId id);
    void stopAllEffects();
    void pauseAllEffects();
    void resumeAllEffects();
    void setEffectsVolume(float volume);

    /// Reads an effect's file now, so that its first sound comes without delay.
    void preloadEffect(std::string_view path) { loadEffect(path); }
    void unloadEffect(std::string_view path);

    /// Ends all sound and gives the device back. The next sound opens it again.
    void end();

private:
    static constexpr int channelCount = 32;

    struct Free {
        void operator()(Mix_Chunk* effect) const;
        void operator()(Mix_Music* music) const;
    };

    Audio() = default;
    bool open();
    Mix_Chunk* loadEffect(std::string_view path);
    std::string find(std::string_view path);
    int channelOf(EffectId id) const;

    enum class Device { Closed, Open, Missing } m_device = Device::Closed;
    std::unique_ptr<Mix_Music, Free> m_music;
    std::unique_ptr<Mix_Music, Free> m_nextMusic;
    std::string m_nextMusicFile;
    bool m_isSilentMusicPlaying = false;
    float m_musicVolume = 1;
    float m_effectsVolume = 1;
    std::unordered_map<std::string, std::unique_ptr<Mix_Chunk, Free>> m_effects;  // by path
    std::array<EffectId, channelCount> m_channels{};                              // what each channel played last
    EffectId m_lastId = 0;
    std::set<std::string, std::less<>> m_missing;  // files that the log has named already
};

}  // namespace engine
