#pragma once

#include "host/desktop/Gestures.h"

#include <optional>
#include <string>
#include <vector>

/// What the program is told on its command line.
struct Options {
    int width = 640;
    int height = 1136;
    bool headless = false;
    int frames = 0;          // 0: until the window is closed
    std::string screenshot;  // the file for what is seen at the end
    std::string data;        // the game's data folder
    std::string player;
    std::vector<Gesture> gestures;
    bool help = false;

    /// A run that is to be the same each time: its clock and its frames follow no real time.
    bool isRepeatable() const { return headless || frames > 0 || !gestures.empty(); }
};

extern const char* const optionsHelp;
/// What mouse and keyboard do in the game.
extern const char* const keysHelp;

/// Null, after a line on the error output, when the arguments make no sense.
std::optional<Options> readOptions(int count, char** arguments);
