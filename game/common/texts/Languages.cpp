/*
 * Maps device codes to the rows of the language table, and decides which flags a player sees from
 * his country, the server's switches and his role. The lookups build on each other:
 * getLanguageFNByLocalSN asks getLanguageKey, which walks languageRows.
 */
#include "game/common/texts/Languages.h"

#include "game/base/LocalController.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"

using namespace engine;

namespace CCCommonUtils {

std::string getLanguage() { return state().gameVersion == 0 ? "zh_CN" : "zh_TW"; }

std::vector<const Dictionary*> languageRows() {
    constexpr int firstId = 9500;
    std::vector<const Dictionary*> rows(groupFor("language")->size());
    // The ids must run without a gap from 9500: three rows are read as 9500, 9501 and 9502.
    for (size_t i = 0; i < rows.size(); ++i) rows[i] = rowFor(firstId + int(i));
    return rows;
}

std::string getLanguageKey(std::string_view localeCode) {
    for (auto* chinese : {"zh_CN", "zh-Hans", "zh_TW", "zh-Hant"}) {
        // Both scripts share one row: "zh-Hans-CN" becomes "zh" before the search.
        if (localeCode.find(chinese) != std::string_view::npos) localeCode = "zh";
    }
    for (auto* language : languageRows()) {
        auto code = language->text("lang_ma");
        // The code may stand anywhere in the device's code, and the first row that matches wins.
        // An empty code has to be skipped, because find would see it in every string.
        if (!language->text("mark").empty() && !code.empty() && localeCode.find(code) != std::string_view::npos)
            return language->text("lang_id");
    }
    return Text::allianceLanguageEnglish;
}

std::string getLanguageFNByLocalSN(std::string_view localeCode) { return textFor(getLanguageKey(localeCode)); }

std::string getMoreLanguageType(std::string_view code) {
    for (auto* known : {"zh_TW", "zh_CN", "pt", "tr", "no", "ja", "nl", "it", "de", "es", "th", "ru", "en"}) {
        if (code == known) return "1";
    }
    return {};
}

std::string changeChinaFlag(std::string_view country) {
    bool isChinese = player().regCountry == "CN" || localization().getLanguageFileName() == "zh_CN";
    bool hasSecondFlag = state().chinaFlagK12 == 1;
    bool isChanged = country == "CN" && isChinese && hasSecondFlag && !player().isGameMaster();
    return isChanged ? "CN_2" : std::string(country);
}

bool checkTaiWanFlag() { return player().regCountry == "CN" && !state().isShowTaiwanFlag && !player().isGameMaster(); }

}  // namespace CCCommonUtils
