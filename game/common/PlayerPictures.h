#pragma once

#include <string>

/// The pictures that players upload of themselves.
namespace CCCommonUtils {

/// Whether a version belongs to an uploaded picture that may be shown.
bool isUseCustomPic(int version);
/// Where an uploaded picture lies, below the pictures' address; empty for no player.
std::string getCustomPicUrl(const std::string& uid, int version);

}  // namespace CCCommonUtils
