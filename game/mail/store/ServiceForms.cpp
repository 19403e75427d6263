/*
 * Turns texts that stand for records into dictionaries, and joins contents that come in pieces.
 * `detailOf` picks the conversions by the mail's type and writes their results back into the
 * mail's own "detail", so the caller's data change.
 */
#include "game/mail/store/ServiceForms.h"

#include "game/base/text/Rows.h"
#include "game/base/text/Strings.h"
#include "game/models/mail/MailTypes.h"

using namespace engine;
using CCCommonUtils::splitString;

namespace {

std::string inBraces(const std::string& text) {
    size_t open = text.find('{'), close = text.rfind('}');
    // Reaches from the first "{" to the last "}", so inner braces stay. A missing "{" gives
    // `npos`, the largest value, which fails the comparison too.
    return close != text.npos && open < close ? text.substr(open + 1, close - open - 1) : std::string();
}

/// Adds the pair that a text such as "12":30 names.
void addPair(const std::string& text, Array& pairs) {
    auto parts = splitString(text, ":");
    if (parts.size() != 2) return;
    auto& quoted = parts[0];
    auto* pair = Dictionary::create();
    // Cuts the first and last character unseen, so a key longer than one character must come in
    // quotes: "12" with its quotes becomes 12.
    pair->set(quoted.size() > 1 ? quoted.substr(1, quoted.size() - 2) : quoted, parts[1]);
    pairs.add(pair);
}

/// Reads a text such as {107000|4,107100|2}.
Dictionary* parseTrap(const std::string& text) {
    auto* trap = Dictionary::create();
    // The example gives 107000 the text "4" and 107100 the text "2"; the counts stay texts.
    for (auto& [soldier, count] : rowsIn<int, std::string>(inBraces(text), ",|")) trap->set(soldier, count);
    return trap;
}

}  // namespace

void ServiceForms::joinContents(Dictionary* mail) {
    auto* pieces = mail->as<Array>("contentsArr");
    if (!pieces) return;
    std::string contents;
    for (size_t i = 0; i < pieces->size(); ++i) contents += pieces->text(i);
    mail->set("contents", contents);
}

Dictionary* ServiceForms::detailOf(const Dictionary* mail) {
    auto* detail = mail->dictionary("detail");
    switch (mail->integer("type")) {
        case MailType::Battle:
            for (auto* key : {"dfWarEffect", "atkWarEffect"})
                if (auto* texts = detail->as<Array>(key)) detail->set(key, parseWarEffect(texts));
            for (auto* key : {"defGen", "atkGen"}) parseBattleContentAbility(detail->array(key));
            break;
        case MailType::ScoutReport: parseAbility(detail); break;
        // The text is read from the mail itself, but its dictionary goes into the detail.
        case MailType::Exploration: detail->set("trap", parseTrap(mail->text("trap"))); break;
        default: break;
    }
    return detail;
}

Array* ServiceForms::parseWarEffect(const Array* texts) {
    auto* effects = Array::create();
    // Each text must hold a single pair, since it is not split at "," as in `parseAbility`.
    for (size_t i = 0; i < texts->size(); ++i) addPair(inBraces(texts->text(i)), *effects);
    return effects;
}

void ServiceForms::parseAbility(Dictionary* record) {
    auto* texts = record->as<Array>("ability");
    if (!texts) return;
    auto* abilities = Array::create();
    for (size_t i = 0; i < texts->size(); ++i)
        for (auto& pair : splitString(inBraces(texts->text(i)), ",")) addPair(pair, *abilities);
    record->set("ability", abilities);
}

void ServiceForms::parseBattleContentAbility(const Array* generals) {
    for (auto& general : *generals) parseAbility(CCCommonUtils::castDict(general));
}
