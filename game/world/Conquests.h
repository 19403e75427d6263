#pragma once

/// Whether a lord's city has fallen and is still held by its conqueror, as far as the player knows.
bool isConquered(const std::string& uid);
