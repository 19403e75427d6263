#include "game/common/PlayerPictures.h"

#include "game/lord/UploadImageController.h"

#include <fmt/ranges.h>
#include <openssl/evp.h>

#include <algorithm>
#include <span>

namespace {

std::string md5(const std::string& text) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr);
    return fmt::format("{:02x}", fmt::join(std::span(digest, size), ""));
}

}  // namespace

bool CCCommonUtils::isUseCustomPic(int version) {
    return version >= 1 && version <= 999999 && UploadImageController::shared()->getUploadImageFlag() != 0;
}

std::string CCCommonUtils::getCustomPicUrl(const std::string& uid, int version) {
    if (uid.empty()) return {};
    auto folder = uid.substr(uid.size() - std::min<size_t>(uid.size(), 3));
    return fmt::format("{}/{}.jpg", folder, md5(fmt::format("{}_{}", uid, version)));
}
