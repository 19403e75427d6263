#pragma once

// Names of the texts in assets/texts/effects.ini
namespace Text {

// What a finished building has brought
inline constexpr const char* overallPower = "102163";

}  // namespace Text
