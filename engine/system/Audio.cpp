/*
 * Plays music and effects through SDL_mixer. The device opens with the first sound whose file is
 * found, and volumes set before that are kept until then. Music is loaded into m_nextMusic and
 * moved from there when it starts; effects stay cached by path. Callers know a playing effect by
 * its id, which channelOf turns back into a mixer channel.
 */
#include "engine/system/Audio.h"

#include "engine/system/Files.h"

#include <SDL_mixer.h>

namespace engine {

namespace {

// The clamp matters below 0 too, where the mixer would only report the volume instead of setting
// it. 0.5 gives 64 of 128.
int mixerVolume(float volume) { return int(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME); }

}  // namespace

void Audio::Free::operator()(Mix_Chunk* effect) const { Mix_FreeChunk(effect); }
void Audio::Free::operator()(Mix_Music* music) const { Mix_FreeMusic(music); }

Audio& Audio::shared() {
    static Audio audio;
    return audio;
}

Audio::~Audio() { end(); }

bool Audio::open() {
    // A failed opening is remembered, so later sounds don't try again until end resets the state.
    if (m_device != Device::Closed) return m_device == Device::Open;
    bool isOpen = Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
    m_device = isOpen ? Device::Open : Device::Missing;
    if (!isOpen) {
        logWarning("no sound: {}", Mix_GetError());
        return false;
    }
    Mix_AllocateChannels(channelCount);
    // Both setters reach the mixer only while m_device is Open, so it has to be set before them.
    setMusicVolume(m_musicVolume);
    setEffectsVolume(m_effectsVolume);
    return true;
}

void Audio::end() {
    // Music and effects must be freed while the mixer is still open, hence before Mix_CloseAudio.
    m_music.reset();
    m_nextMusic.reset();
    m_effects.clear();
    m_isSilentMusicPlaying = false;
    if (std::exchange(m_device, Device::Closed) == Device::Open) Mix_CloseAudio();
}

/// Where a sound lies. The log names a missing one once; it may still be downloaded later.
std::string Audio::find(std::string_view path) {
    auto fullPath = Files::shared().fullPath(path);
    if (fullPath.empty() && m_missing.emplace(path).second) logInfo("no sound file {}", path);
    return fullPath;
}

void Audio::preloadMusic(std::string_view path) {
    auto file = find(path);
    // playMusic leaves m_nextMusic empty, so the same file is loaded again for its next start.
    if (m_nextMusic && file == m_nextMusicFile) return;
    m_nextMusic.reset(!file.empty() && open() ? Mix_LoadMUS(file.c_str()) : nullptr);
    m_nextMusicFile = file;
}

void Audio::playMusic(std::string_view path) {
    preloadMusic(path);
    // Frees the former piece, which also halts it. This happens even when the new one is missing,
    // so the old music doesn't play on.
    m_music = std::move(m_nextMusic);
    const auto& file = m_nextMusicFile;
    bool isHeard = m_music && Mix_PlayMusic(m_music.get(), -1) == 0;
    if (!isHeard && !file.empty() && m_device == Device::Open) logWarning("cannot play {}: {}", file, Mix_GetError());
    // Music that can't be heard counts as playing until stopMusic or end, or until a later piece
    // is heard.
    m_isSilentMusicPlaying = !isHeard;
}

void Audio::stopMusic() {
    m_isSilentMusicPlaying = false;
    if (m_music) Mix_HaltMusic();
}

void Audio::pauseMusic() {
    if (m_music) Mix_PauseMusic();
}

void Audio::resumeMusic() {
    if (m_music) Mix_ResumeMusic();
}

bool Audio::isMusicPlaying() const { return m_isSilentMusicPlaying || (m_music && Mix_PlayingMusic()); }

void Audio::setMusicVolume(float volume) {
    m_musicVolume = volume;
    if (m_device == Device::Open) Mix_VolumeMusic(mixerVolume(volume));
}

Mix_Chunk* Audio::loadEffect(std::string_view path) {
    if (auto loaded = m_effects.find(std::string(path)); loaded != m_effects.end()) return loaded->second.get();
    auto file = find(path);
    // A missing file is not cached, so a later call looks for it again.
    if (file.empty() || !open()) return nullptr;
    auto* effect = Mix_LoadWAV(file.c_str());
    if (!effect) logWarning("cannot play {}: {}", file, Mix_GetError());
    // A failed load is cached as null: further calls return at once and log nothing more.
    m_effects[std::string(path)].reset(effect);
    return effect;
}

Audio::EffectId Audio::playEffect(std::string_view path, bool loop) {
    auto* sound = loadEffect(path);
    // The mixer picks a free channel, and gives -1 when all are busy.
    int channel = sound ? Mix_PlayChannel(-1, sound, loop ? -1 : 0) : -1;
    if (channel < 0) return 0;
    return m_channels[size_t(channel)] = ++m_lastId;
}

void Audio::unloadEffect(std::string_view path) { m_effects.erase(std::string(path)); }

int Audio::channelOf(EffectId id) const {
    auto channel = int(std::find(m_channels.begin(), m_channels.end(), id) - m_channels.begin());
    // Id 0 is ruled out because unused channels hold 0 as well. An id that isn't found gives
    // channelCount, and one whose channel was taken over by a newer effect is no longer found.
    return id && m_device == Device::Open && channel < channelCount && Mix_Playing(channel) ? channel : -1;
}

void Audio::stopEffect(EffectId id) {
    if (int channel = channelOf(id); channel >= 0) Mix_HaltChannel(channel);
}

void Audio::stopAllEffects() {
    if (m_device == Device::Open) Mix_HaltChannel(-1);
}

void Audio::pauseAllEffects() {
    if (m_device == Device::Open) Mix_Pause(-1);
}

void Audio::resumeAllEffects() {
    if (m_device == Device::Open) Mix_Resume(-1);
}

void Audio::setEffectsVolume(float volume) {
    m_effectsVolume = volume;
    if (m_device == Device::Open) Mix_Volume(-1, mixerVolume(volume));
}

}  // namespace engine
