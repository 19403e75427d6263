#pragma once

#include "engine/base/Geometry.h"

#include <string_view>

namespace engine {
class Node;
}
enum class FloatingTypeEnum : int;
enum class FlyHintType : int;

/// Short messages to the player: banners, small dialogs, texts that rise from a place.
namespace CCCommonUtils {

// Silent while the tutorial runs
/// Tells the player something, as most places do: in a banner, or in a dialog when `hint` is false.
void flyText(std::string_view text, bool hint = true);
/// Shows a message that the player confirms.
void tellInDialog(std::string_view text);

/// Shows a banner. It stands in the middle of the window when `centred`, else at `heightRatio` of the window's height, else
/// `offset` above the last touch. One that tells of a mail moves up where others would be cleared away.
void flyHint(std::string_view icon, std::string_view title, std::string_view text, float offset = 0, bool centred = true,
             float heightRatio = 0, std::string_view mailId = {});
/// Shows a banner with an exclamation mark, which says why something can't be done now.
void flyWarning(std::string_view text);
/// Shows a banner with an exclamation mark, which tells what others have done. It covers nothing that the player works at, and
/// banners that answer him are shown before it. While it waits, newer news of the same `subject` (an id) take its place.
void flyNews(std::string_view text, std::string_view subject = {});
/// Shows a banner in the middle of the window, which tells what the player's own people have done, and waits in the same way.
void flyNews(std::string_view icon, std::string_view title, std::string_view text);
/// Shows a banner near the last touch, whose icon may be a placeholder.
void flyHintWithDefault(std::string_view icon, std::string_view title, std::string_view text, float seconds = 1.5f,
                        float offset = 0);
/// Announces that the servers go down, until a moment in server milliseconds.
void flySystemUpdateHint(double until, bool rollsAtOnce, std::string_view text, FlyHintType type, std::string_view icon);

/// Lets a text rise over a node and fade; shows a dialog when there is no node.
void flyTextOnParent(std::string_view text, engine::Node* parent, engine::Vec2 position, engine::Color3 color);
void flyUiResText(std::string_view text, engine::Node* parent, engine::Vec2 position, engine::Color3 color, FloatingTypeEnum type,
                  int fontSize);

// Nothing in the game calls these.
/// Shows a banner near the last touch, whose icon may be a placeholder, with its text in a size of its own.
void flyHintWithInfo(std::string_view icon, std::string_view title, std::string_view text, float seconds, float offset,
                     int fontSize);

}  // namespace CCCommonUtils
