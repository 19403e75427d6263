#pragma once

#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"
#include "game/legacy/streets/StreetSheets.h"

/// Somebody who walks his round through the old city for ever, and may ask the talk bubbles for a line. His pictures stand in
/// a batch of the scene; whoever makes him keeps him.
class Person : public engine::Object {
public:
    enum Mode : int { Walker = -1, HiddenSpeaker = 1 };

    /// `path` lists the steps of his round, each of which takes `legSeconds`.
    static Person* create(int x, int y, engine::Node* batch, int z, const std::vector<engine::Vec2>& path, float legSeconds,
                          Mode mode = Walker) {
        return engine::make<Person>(engine::Vec2{float(x), float(y)}, batch, z, path, legSeconds, mode);
    }
    Person(engine::Vec2 place, engine::Node* batch, int z, const std::vector<engine::Vec2>& path, float legSeconds, Mode mode);
    ~Person() override;

    /// Makes him a speaker, see `TalkNoticeCell::Kind`.
    void onSetType(int type);
    void onPersonDelete();

private:
    static constexpr int silent = -1;

    void walk(const std::vector<engine::Vec2>& path, float legSeconds);
    void changePersonState(engine::Vec2 step);
    void openTalk();
    void testSend();
    void stopSendTalk();

    Sheets m_sheets{streetSheet};
    CCSafeObject<engine::Sprite> m_up, m_down;  // seen from behind, and from the front
    int m_talkType = silent;
    bool m_talking = false;
    bool m_canTalk = true;
};
