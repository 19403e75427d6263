#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Dictionary;
}

/// Languages by their codes, and flags as the player may see them.
namespace CCCommonUtils {

/// The "lang" of requests, which goes by the app's edition, not by what the player reads.
std::string getLanguage();
/// What the data table says of each language, in the order of its ids.
std::vector<const engine::Dictionary*> languageRows();
/// The text key that stands for the language of a device's code, as alliances name theirs.
std::string getLanguageKey(std::string_view localeCode);

/// The country's code again, or "CN_2" where Chinese players see another flag for "CN".
std::string changeChinaFlag(std::string_view country);
/// Whether the player sees China's flag for Taiwan and Hong Kong.
bool checkTaiWanFlag();
inline bool isShowFlagForChinese() { return true; }

// Nothing in the game calls these.
/// What the language of a device's code calls itself.
std::string getLanguageFNByLocalSN(std::string_view localeCode);
/// Returns "1" for a language that the game speaks, else nothing.
std::string getMoreLanguageType(std::string_view code);

}  // namespace CCCommonUtils
