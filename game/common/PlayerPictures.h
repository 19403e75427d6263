#pragma once

#include <string>

/// What has become of the photo that a player has uploaded. The ranges of its version tell.
enum class PhotoState { None, InForce, SetAside, UnderReview, Refused };
PhotoState photoStateOf(int version);
/// Each state has so many versions. Setting a photo aside adds as many to its version.
inline constexpr int photoVersions = 1'000'000;

/// The pictures of players: one that comes with the game, or one that they upload.
namespace CCCommonUtils {

/// A player's picture that comes with the game; the standard one for a player who has chosen none.
std::string picOrStandard(const std::string& pic);
/// Whether a version belongs to an uploaded picture that may be shown.
bool isUseCustomPic(int version);
/// Where an uploaded picture lies, below the pictures' address; empty for no player.
std::string getCustomPicUrl(const std::string& uid, int version);

/// Where a picture that players share lies.
std::string getShakePicUrl(const std::string& id);
/// Lets the player choose a picture and uploads it.
void onUploadPhoto(const std::string& uid, int source, int flag);

}  // namespace CCCommonUtils
