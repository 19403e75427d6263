#pragma once

#include <cstdint>
#include <string>

/// The kinds of notices that the game itself plans; the others come from the server.
enum class NoticeKind : int { Work = 1, Resources = 9 };

namespace CCCommonUtils {

/// Whether the player wants notices of a kind; all are wanted until switched off.
bool isPushNotify(int type);

/// Lets the device tell the player something after so many seconds, in place of what it was to tell under this id. It does so
/// only while he wants notices of this kind.
void planNotice(NoticeKind kind, int id, int64_t seconds, const std::string& text, const std::string& sound = {},
                const std::string& category = {});
void cancelNotice(int id);
/// Has the device follow the player's choice, which has been read or changed.
void renewNotices();

}  // namespace CCCommonUtils
