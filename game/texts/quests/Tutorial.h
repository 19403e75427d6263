#pragma once

// Names of the texts in assets/texts/quests/tutorial.ini
namespace Text {

// The tutorial. Most keys are named after their step or line in database/tutorial.xml.
inline constexpr const char* tutorialAttack = "3000006";
inline constexpr const char* tutorialToArms = "3000010";
inline constexpr const char* noAcademyYet = "108866";
inline constexpr const char* academyBeingRebuilt = "121988";
inline constexpr const char* tutorialNextMorning = "3070710";

// For the layouts
inline constexpr const char* skipStory = "106031";

}  // namespace Text
