/*
 * Checks where a player's own picture is found and when it is shown.
 */
#include "game/common/PlayerPictures.h"
#include "game/lord/UploadImageController.h"

#include <gtest/gtest.h>

namespace {

// The folder is the last three characters of the id, or the whole id when it is shorter.
TEST(PlayerPictures, LieUnderTheEndOfThePlayersId) {
    EXPECT_EQ(CCCommonUtils::getCustomPicUrl("", 3), "");
    EXPECT_EQ(CCCommonUtils::getCustomPicUrl("1234567", 3), "567/bde5c42017017f7c7443e237ef506190.jpg");
    EXPECT_EQ(CCCommonUtils::getCustomPicUrl("7", 3).substr(0, 2), "7/");
}

TEST(PlayerPictures, AreShownWhileUploadsAre) {
    EXPECT_FALSE(CCCommonUtils::isUseCustomPic(1));
    uploads().setUploadImageFlag(1);
    // Versions from 1 to 999,999 count as pictures.
    for (auto [version, isShown] : {std::pair{0, false}, {1, true}, {999999, true}, {1000000, false}})
        EXPECT_EQ(CCCommonUtils::isUseCustomPic(version), isShown) << version;
    uploads().setUploadImageFlag(0);
}

}  // namespace
