#include "game/common/Display.h"

#include "game/app/NotBuilt.h"

namespace {

bool usesDownloads = false;

}  // namespace

bool CCCommonUtils::getIsUseHD() { return notBuilt("know large tablets"); }

void CCCommonUtils::setDownloadFlag(bool use) { usesDownloads = use; }
bool CCCommonUtils::useDownloadResource() { return usesDownloads; }
