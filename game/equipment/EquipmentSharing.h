#pragma once

#include <string>

class EquipmentInfo;

/// Which pieces an alliance hears of.
struct EquipmentSharing {
    /// Reads the server's setting: "flag|lowest colour". The flag is 0, 1, or the version of the app that first shares pieces.
    EquipmentSharing();

    bool isOffered = false;  // whether a player may share what he forges
    int lowestColour = 2;
};

/// Writes of a piece into the alliance's chat: a text with `words` in it, as a kind of line.
void tellAllianceOf(const EquipmentInfo& piece, const char* textKey, const std::string& words, int post);
