#pragma once

namespace CCCommonUtils {

/// Whether the screen is that of a large tablet, which gets finer pictures and layouts where there are any.
bool getIsUseHD();

/// Whether pictures that were downloaded take the place of those that came with the app.
void setDownloadFlag(bool use);
bool useDownloadResource();

}  // namespace CCCommonUtils
