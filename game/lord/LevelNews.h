#pragma once

/// How far the player has been told of his lord's levels, also over a restart: the news of a level may have to wait, and then
/// tell what all since the last have brought.
namespace LevelNews {

/// Notes that the player has still to read of the levels above this one. If a lower level is noted already, that stays.
void countFrom(int level);
/// Notes that the player reads of all levels that he has reached.
void markTold();
/// The last level that the player was told of.
int lastTold();

/// Whether a level is announced. One that brings nothing to take is told of with the next.
bool isAnnounced(int level);
/// Whether a level that is announced was reached, and the game has ended before the player could read of it.
bool areDue();

}  // namespace LevelNews
