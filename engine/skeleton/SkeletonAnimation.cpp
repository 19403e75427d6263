/*
 * Plays named animations on numbered tracks and draws the resulting figure. Each update moves the
 * running mix on first, then each track, which may pass from a finished play to a queued one.
 * Changes to the pose only mark it stale through poseChanged; draw and the find methods call
 * refresh, which works out the pose and the bones' transforms once before they are read.
 */
#include "engine/skeleton/SkeletonAnimation.h"

#include "engine/base/Values.h"
#include "engine/draw/Canvas.h"

namespace engine {

SkeletonAnimation* SkeletonAnimation::create(std::string_view jsonPath, std::string_view atlasPath, float scale) {
    auto* data = SkeletonData::load(jsonPath, atlasPath);
    return data ? create(data, scale) : nullptr;
}

// Null data is replaced by empty data, so that the other methods can use m_data without a check.
SkeletonAnimation::SkeletonAnimation(SkeletonData* data, float scale)
    : m_data(data ? data : SkeletonData::create(*Dictionary::create(), nullptr)), m_figureScale(scale) {}

void SkeletonAnimation::onEnter() { scheduleUpdate(); }

Ref<SkeletonPlay> SkeletonAnimation::newPlay(std::string_view animation, Plays plays) {
    auto* motion = m_data->findMotion(animation);
    if (motion) return make<SkeletonPlay>(m_data, motion, plays);
    logDebug("skeleton: no animation {}", animation);
    return {};
}

SkeletonPlay* SkeletonAnimation::play(std::string_view animation, Plays plays, size_t track) {
    auto play = newPlay(animation, plays);
    if (!play) return nullptr;
    if (track >= m_tracks.size()) m_tracks.resize(track + 1);
    m_tracks[track].queued.clear();
    start(track, play);
    return play;
}

SkeletonPlay* SkeletonAnimation::queue(std::string_view animation, Plays plays, size_t track) {
    auto* current = getCurrent(track);
    // A finished play that doesn't loop stays current, and advance returns at once for it.
    // Anything queued behind it would never begin, so it starts right away.
    if (!current || (!current->loops() && current->m_completed > 0)) return play(animation, plays, track);
    auto play = newPlay(animation, plays);
    if (play) m_tracks[track].queued.push_back(play);
    return play;
}

SkeletonPlay* SkeletonAnimation::getCurrent(size_t track) const {
    return track < m_tracks.size() ? m_tracks[track].current : nullptr;
}

// One mix serves the whole figure: a start on any track replaces the one under way, or ends it
// when no mix is set for this pair of names.
void SkeletonAnimation::start(size_t track, SkeletonPlay* play) {
    auto& current = m_tracks[track].current;
    auto mix = !current ? m_mixes.end() : std::find_if(m_mixes.begin(), m_mixes.end(), [&](auto& one) {
        return one.from == current->getName() && one.to == play->getName();
    });
    if (mix != m_mixes.end()) {
        // Computed before current changes and with the old mix times, so a mix that is interrupted
        // goes on from the half-blended pose. It needs a local pose because computePose may still
        // read m_mixFrom.
        SkeletonPose from;
        computePose(from);
        m_mixFrom = std::move(from);
        m_mixSeconds = mix->seconds;
    } else {
        m_mixSeconds = 0;
    }
    m_mixTime = 0;
    current = play;
    poseChanged();
}

void SkeletonAnimation::stop() {
    m_tracks.clear();
    m_mixSeconds = 0;
    poseChanged();
}

void SkeletonAnimation::setToSetupPose() {
    // Must come first, as poseChanged clears the flag that the next line sets.
    poseChanged();
    m_inSetupPose = true;
}

void SkeletonAnimation::setMix(std::string_view from, std::string_view to, float seconds) {
    // start takes the first match, so an older entry for the same pair would hide the new one.
    std::erase_if(m_mixes, [&](auto& mix) { return mix.from == from && mix.to == to; });
    m_mixes.push_back({std::string(from), std::string(to), seconds});
}

void SkeletonAnimation::setMirrored(bool mirrored) {
    if (m_mirrored == mirrored) return;
    m_mirrored = mirrored;
    poseChanged();
}

void SkeletonAnimation::poseChanged() {
    m_inSetupPose = false;
    m_stale = true;
    markChanged();
}

void SkeletonAnimation::update(float seconds) {
    Ref<SkeletonAnimation> self = this;  // a listener may drop the figure
    seconds *= m_timeScale;
    if (m_mixSeconds > 0) {
        m_mixTime += seconds;
        if (m_mixTime >= m_mixSeconds) m_mixSeconds = 0;
        poseChanged();
    }
    // The size is read anew each round because a listener may add tracks or clear them.
    for (size_t track = 0; track < m_tracks.size(); ++track) advance(track, seconds);
}

// Spends the frame's time piece by piece, so that none is lost where a play ends. With a loop of 1
// s standing at 0.9 and 0.25 s to spend, 0.1 completes the round and the next one begins with
// 0.15.
void SkeletonAnimation::advance(size_t track, float seconds) {
    while (track < m_tracks.size() && seconds > 0) {
        Ref<SkeletonPlay> play = m_tracks[track].current;
        if (!play || (!play->loops() && play->m_completed > 0)) return;

        poseChanged();
        float left = play->getDuration() - play->m_time;
        play->m_time = std::min(play->m_time + seconds, play->getDuration());
        tellEvents(*play);
        if (seconds < left) return;

        seconds -= left;
        ++play->m_completed;
        if (play->loops()) {
            play->m_time = 0;
            play->m_eventsTold = 0;
        }
        if (m_onComplete) {
            auto listener = m_onComplete;  // may set another one
            listener(play);
        }
        // The listener may have called play or stop. The track is then no longer this play's
        // business, and may not even exist for the indexing below.
        if (getCurrent(track) != play) return;
        auto& queued = m_tracks[track].queued;
        // A loop goes round again with the time left; a single play meets the check at the top and
        // keeps its last pose.
        if (queued.empty()) continue;
        // The Ref keeps the play alive between its removal from the queue and start. A looping
        // play gives way here too, at the end of its round.
        Ref<SkeletonPlay> next = queued.front();
        queued.erase(queued.begin());
        start(track, next);
    }
}

/// Tells the listener which events of its animation a play has just passed. Nothing in the game sets an event listener.
void SkeletonAnimation::tellEvents(SkeletonPlay& play) {
    auto& events = play.m_motion->events;
    // Stops at the first event still ahead, so it relies on events being in order of time.
    while (play.m_eventsTold < events.size() && events[play.m_eventsTold].time <= play.m_time) {
        // Counted even without a listener, so one that is set later doesn't hear of events long
        // past.
        auto& event = events[play.m_eventsTold++];
        if (!m_onEvent) continue;
        auto listener = m_onEvent;
        listener(&play, event.name);
    }
}

void SkeletonAnimation::computePose(SkeletonPose& pose) const {
    pose = m_data->setupPose();
    // Tracks apply in order, each onto what the earlier ones left.
    for (auto& track : m_tracks)
        if (track.current) track.current->m_motion->apply(track.current->m_time, pose);
    // The share falls from 1 towards 0: 0.05 s into a mix of 0.2 s it is 0.75.
    if (m_mixSeconds > 0) pose.blend(m_mixFrom, 1 - m_mixTime / m_mixSeconds);
}

void SkeletonAnimation::refresh() const {
    if (!std::exchange(m_stale, false)) return;
    if (m_inSetupPose) m_pose = m_data->setupPose();
    else computePose(m_pose);

    auto& bones = m_data->bones();
    m_bones.resize(bones.size());
    // A figure mirrored both by its file and by setMirrored faces forward again, as the two cancel
    // out.
    float facing = m_mirrored == m_data->isMirrored() ? 1 : -1;
    m_bones[0] = Transform{facing * m_figureScale, 0, 0, m_figureScale, 0, 0} * m_pose.bones[0].transform();
    // Each parent must stand before its children in the list, or a child would take up a stale
    // transform. Scale and mirroring reach all bones through the root.
    for (size_t i = 1; i < bones.size(); ++i) m_bones[i] = m_bones[size_t(bones[i].parent)] * m_pose.bones[i].transform();
}

void SkeletonAnimation::draw(Canvas& canvas, const Transform& world) {
    refresh();
    Color4 tint = displayedColor();
    for (size_t i = 0; i < m_pose.slots.size(); ++i) {
        auto& look = m_pose.slots[i];
        auto* picture = m_data->picture(look.picture);
        if (!picture || look.color[3] <= 0) continue;

        auto& slot = m_data->slots()[i];
        Transform place = world * m_bones[size_t(slot.bone)] * slot.place;
        Size size = picture->frame->sourceSize;
        // An anchor of 0.5 needs no shift; one of 0 moves a picture 100 wide by 50.
        Vec2 center{(0.5f - slot.anchor.x) * size.width, (0.5f - slot.anchor.y) * size.height};
        float alpha = look.color[3] * float(tint.a);
        // Colours are multiplied by alpha as well. A share of 1 with tint 255 and alpha 127.5
        // gives 128, the same as the alpha byte.
        auto channel = [&](float share, uint8_t tinting) { return uint8_t(share * float(tinting) * alpha / 255 + 0.5f); };
        Color4 color{channel(look.color[0], tint.r), channel(look.color[1], tint.g), channel(look.color[2], tint.b),
                     uint8_t(alpha + 0.5f)};

        Vertex* corner = canvas.quads({picture->frame->texture, nullptr, {}}, 1);
        for (int k = 0; k < 4; ++k) {
            Vec2 at = place.apply(picture->corners.place[k] + center);
            corner[k] = {at.x, at.y, picture->corners.texture[k].x, picture->corners.texture[k].y, color};
        }
    }
}

// Nothing in the game calls these.

const Transform* SkeletonAnimation::findBone(std::string_view name) const {
    // Without this the pointer could show an outdated pose. A later refresh overwrites what it
    // points to.
    refresh();
    int bone = m_data->findBone(name);
    return bone < 0 ? nullptr : &m_bones[size_t(bone)];
}

const SlotPose* SkeletonAnimation::findSlot(std::string_view name) const {
    refresh();
    int slot = m_data->findSlot(name);
    return slot < 0 ? nullptr : &m_pose.slots[size_t(slot)];
}

}  // namespace engine
