#pragma once

#include "game/ui/lists/ListView.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the views that list the dragon battle's six leagues. One league is open at a time, and one of its levels; the first
/// league has no levels.
class DragonLeagueView : public PopupBaseView {
public:
    /// Opens a league, or closes the one that is open. With a level, does that to the level and keeps its league open.
    void updatePosition(int league, std::optional<int> level);

protected:
    void showLeagues(engine::Node* place, size_t mostLevels = SIZE_MAX);
    /// Adds what the first league shows when it is open.
    virtual void addTopLeague(ListRows& rows) const = 0;
    /// Adds what an open level shows.
    virtual void addLevelContents(ListRows& rows) const = 0;

private:
    void addLevels(ListRows& rows, int league);

    CCSafeObject<ListView> m_list;
    size_t m_mostLevels = 0;
    std::optional<int> m_openLeague, m_openLevel;
};
