/*
 * Tells the state of an uploaded photo from its version and builds the paths of pictures. The
 * version also goes into the hashed file name, so each new version has a path of its own.
 */
#include "game/common/PlayerPictures.h"

#include "game/base/java/CCDevice.h"
#include "game/base/text/Strings.h"
#include "game/lord/UploadImageController.h"

#include <algorithm>
#include <fmt/format.h>

PhotoState photoStateOf(int version) {
    if (version <= 0) return PhotoState::None;
    // With a million versions to a state, 999,999 is in force, 1,000,000 to 2,000,000 are set
    // aside, and 2,000,001 is under review.
    if (version < photoVersions) return PhotoState::InForce;
    if (version <= 2 * photoVersions) return PhotoState::SetAside;
    return version <= 3 * photoVersions ? PhotoState::UnderReview : PhotoState::Refused;
}

std::string CCCommonUtils::picOrStandard(const std::string& pic) { return pic.empty() || pic == "0" ? "g044" : pic; }

bool CCCommonUtils::isUseCustomPic(int version) {
    return photoStateOf(version) == PhotoState::InForce && uploads().getUploadImageFlag() != 0;
}

std::string CCCommonUtils::getCustomPicUrl(const std::string& uid, int version) {
    if (uid.empty()) return {};
    // The folder is the last three characters: "1234567" lies in "567", and a shorter id is used
    // whole.
    auto folder = uid.substr(uid.size() - std::min<size_t>(uid.size(), 3));
    return fmt::format("{}/{}.jpg", folder, md5(fmt::format("{}_{}", uid, version)));
}

std::string CCCommonUtils::getShakePicUrl(const std::string& id) {
    // Takes the fifth to seventh characters. The limit keeps substr from throwing on a short id.
    auto folder = id.substr(std::min<size_t>(id.size(), 4), 3);
    return fmt::format("000{}/{}.jpg", folder, md5(id));
}

void CCCommonUtils::onUploadPhoto(const std::string& uid, int source, int flag) {
    CCDevice::onUploadPhoto(engine::intOf(uid), source, flag);
}
