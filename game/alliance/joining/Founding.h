#pragma once

/// What the level of the player's castle means for founding an alliance.
enum class FoundingTerms { CastleTooLow, ForGold, Free };

FoundingTerms foundingTerms();
int goldToFound();
/// The castle's level from which its lord may found an alliance.
int levelToFound();
/// The price as a button shows it, or the given words where the castle is too low.
std::string foundingCostText(const std::string& ifCastleTooLow);

/// The text keys of the languages that an alliance may declare, in the table's order.
std::vector<std::string> allianceLanguages();
/// The last of these languages whose code is part of the device's language; else the one that stands for all.
std::string defaultAllianceLanguage(std::string_view deviceLanguage);
/// The code by which the server knows such a language; "en" for one that it cannot search by.
std::string codeOfAllianceLanguage(const std::string& language);
