#pragma once

#include <string>

/// The short names of platforms. `News::accountLeft` tells by them whose account the player has left.
namespace PlatformName {
inline constexpr std::string_view facebook = "fb", google = "gp", mail = "cu", device = "de";
}

/// An account of another platform, as the player has logged in there.
struct PlatformAccount {
    std::string googlePlayId{}, googlePlayName{};
    std::string facebookId{}, facebookName{};
    // No screen binds a device or a mail address.
    std::string deviceId{};
    std::string mail{}, password{};
    // One of the platforms in `PlayerInfo::bindInfo`, and the account there
    std::string platform{}, id{}, name{};
};

enum class BindAction : int {
    Bind = 1,    // from now on the player also finds his character through that account
    Switch = 2,  // go on with the character that the account has already
};

/// The accounts that can be let go again. Screens offer it for all but the device, mail and `GooglePlayToo`.
enum class BindType : int { Device = 0, Facebook = 1, GooglePlay = 2, Mail = 3, GooglePlayToo = 4, Weibo = 7, VK = 9 };
