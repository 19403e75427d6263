#pragma once

// Names of the texts in assets/texts/scenes.ini
namespace Text {

inline constexpr const char* mapDownloadFailed = "map_download_failed";
inline constexpr const char* connectionWasLost = "E100048";

}  // namespace Text
