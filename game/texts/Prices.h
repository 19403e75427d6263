#pragma once

// Names of the texts in assets/texts/prices.ini
namespace Text {

// A price has risen while the player was thinking
inline constexpr const char* priceHasRisen = "price_has_risen";

}  // namespace Text
