#pragma once

#include <string>

class EquipmentInfo;
struct ChatLine;

/// Which pieces an alliance hears of.
struct EquipmentSharing {
    /// Reads the server's setting: "flag|lowest colour". The flag is 0, 1, or the version of the app that first shares pieces.
    EquipmentSharing();

    bool isOffered = false;  // whether a player may share what he forges
    int lowestColour = 2;
};

/// Says a line in the alliance's chat that shows a piece to who taps it.
void tellAllianceOf(const EquipmentInfo& piece, const ChatLine& line);
