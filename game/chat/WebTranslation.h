#pragma once

#include <functional>
#include <string>
#include <string_view>

/// What somebody has written, in the game's language.
struct Translation {
    std::string language;  // the one it was written in
    std::string text;
};

/// The web service that translates chat and mail, at `Settings::translationAddress`.
namespace WebTranslation {

/// Asks the web service for a translation. `done` is always called, never at once: with null when there is no service or it has
/// failed.
void request(std::string_view text, std::function<void(const Translation*)> done);

/// Reads the service's answer, such as [[["Hello","Hallo"],["friend","Freund"]],,"de",,,,0.9].
Translation getTranslateInfo(std::string_view answer);

/// Counts a use of the service.
void callZtApiForGoogleTranslate();

}  // namespace WebTranslation
