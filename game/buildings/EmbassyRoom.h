#pragma once

/// How many soldiers of allies the player's embassy takes; 0 without one.
int embassyRoom();
