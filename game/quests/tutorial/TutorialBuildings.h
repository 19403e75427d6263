#pragma once

#include "engine/base/Values.h"

#include <map>
#include <set>

/// A new player has four buildings on the server that the tutorial has him build all the same. These constructions are played
/// here, from what the log-in has told of the buildings. The device remembers how far they have come.
class TutorialBuildings : public engine::Object {
public:
    static TutorialBuildings* getInstance();

    /// Keeps a building of a new player's log-in data, if its construction is still to be played.
    void keep(const engine::Dictionary* building);
    /// When this is the construction that comes next: what the server would answer. Else null.
    engine::Dictionary* play(int type, int pos);
    /// Whether the construction of a key was played, which is then forgotten.
    bool takePlayed(int key) { return m_played.erase(key) > 0; }

private:
    static engine::Dictionary* makeGuideBuildData(const engine::Dictionary& building);

    std::map<int, engine::Ref<engine::Dictionary>> m_templates;  // by key
    std::set<int> m_played;
};
