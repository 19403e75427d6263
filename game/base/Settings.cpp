/*
 * Sets one member of a Settings object by its name. Two tables, built at the first call and shared
 * by later ones, lead from a name to a pointer to a member: one for texts, one for whole numbers.
 * A text is stored as it comes, a number only after a strict parse. When the answer is false, the
 * settings are as they were.
 */
#include "game/base/Settings.h"

#include <charconv>

/// Leaves the setting alone when the text is more or less than a number.
static bool readNumber(std::string_view text, int& setting) {
    // Parsed into a local first, so that "80a", which begins well, can't leave 80 in the setting.
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The parse stops at the first character that doesn't fit, so `end` must be the text's end.
    // "8080" passes; "80 ", " 80", "+80", an empty text and a number too large for an int are
    // refused.
    if (error != std::errc() || end != text.data() + text.size()) return false;
    setting = number;
    return true;
}

bool Settings::change(std::string_view name, const std::string& value) {
    static const std::map<std::string_view, std::string Settings::*> texts = {
        {"dbmTrackingAddress", &Settings::dbmTrackingAddress},
        {"tencentTrackingAddress", &Settings::tencentTrackingAddress},
        {"tencentSigningText", &Settings::tencentSigningText},
        {"tencentKey", &Settings::tencentKey},
        {"serverDomain", &Settings::serverDomain},
        {"alternateServerDomain", &Settings::alternateServerDomain},
        {"loginSecret", &Settings::loginSecret},
        {"marchSecret", &Settings::marchSecret},
        {"marchPrefix", &Settings::marchPrefix},
        {"resourcePackHost", &Settings::resourcePackHost},
        {"packageAddress", &Settings::packageAddress},
        {"statusAddress", &Settings::statusAddress},
        {"crashLogServer", &Settings::crashLogServer},
        {"pictureAddress", &Settings::pictureAddress},
        {"paymentServer", &Settings::paymentServer},
        {"accountAddress", &Settings::accountAddress},
        {"analyticsAddress", &Settings::analyticsAddress},
        {"newCharacterEvent", &Settings::newCharacterEvent},
        {"attributionToken", &Settings::attributionToken},
        {"channelAppKey", &Settings::channelAppKey},
        {"channelAppSecret", &Settings::channelAppSecret},
        {"channelPrivateKey", &Settings::channelPrivateKey},
        {"channelAddress", &Settings::channelAddress},
        {"translationAddress", &Settings::translationAddress},
        {"testerListAddress", &Settings::testerListAddress},
        {"tutorialEvent", &Settings::tutorialEvent},
        {"photoSecret", &Settings::photoSecret},
        {"gatewayAddress", &Settings::gatewayAddress},
        {"firstServer", &Settings::firstServer},
    };
    static const std::map<std::string_view, int Settings::*> numbers = {
        {"marchTypeAddend", &Settings::marchTypeAddend},
        {"marchTypeMultiplier", &Settings::marchTypeMultiplier},
        {"serverListPort", &Settings::serverListPort},
        {"resourcePackPort", &Settings::resourcePackPort},
    };
    // A number's name ends here even when its text is refused. No name stands in both tables.
    if (numbers.contains(name)) return readNumber(value, this->*numbers.at(name));
    if (!texts.contains(name)) return false;
    // An empty value is taken too, and clears the text.
    this->*texts.at(name) = value;
    return true;
}
