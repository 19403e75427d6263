#pragma once

/// What kind of screen the game runs on, and where its pictures come from.
namespace CCCommonUtils {

bool isAdriodPad();    // an Android tablet
bool isAdriodPadHD();  // an Android tablet of a size that the large pictures are made for
inline bool isIOSPad() { return false; }
/// A tablet that could show the large pictures.
bool getIsUseHD();
/// Whether the device has the larger design, which none has yet.
inline bool isIosAndroidPad() { return false; }
void setIsHDViewPort(bool use);

/// Whether downloaded sheets go before those that came with the app.
bool useDownloadResource();
void setDownloadFlag(bool use);

// Nothing in the game calls these.
/// A tablet for which the large pictures are switched on.
bool isPad();
void setIsUseHD(bool use);
bool getIsHDViewPort();
/// Takes over, for the next run, whether the server wants the large pictures and the app has them.
void setServerHDSwitch();
/// Has files looked for among the downloaded ones first.
void addResSearchPath();

}  // namespace CCCommonUtils
