#pragma once

#include <string_view>

/// Other platforms whose accounts lead to a player. The numbers are Java's, too.
namespace SocialPlatform {
enum : int { QQ = 5, WeiXin = 6, Weibo = 7, VK = 9 };
}

namespace CCCommonUtils {

/// The number of a platform by its name; -1 for an unknown one.
inline int getBindType(std::string_view platform) {
    if (platform == "qq") return SocialPlatform::QQ;
    if (platform == "weixin") return SocialPlatform::WeiXin;
    if (platform == "weibo") return SocialPlatform::Weibo;
    return platform == "vk" ? SocialPlatform::VK : -1;
}

}  // namespace CCCommonUtils
