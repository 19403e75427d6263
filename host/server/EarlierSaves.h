#pragma once

#include <filesystem>
#include <string>

namespace engine {
class Dictionary;
}

/// What earlier versions of the program have saved, in the form of this one. Nothing else needs to know that they were different.
namespace EarlierSaves {

/// The number of the form in which `Players::state()` is saved. Whoever changes that form raises it, and adds a step.
inline constexpr int presentForm = 2;

/// Brings a whole state from the form in which it was saved to the present one, before anybody plays.
void bringUpToDate(engine::Dictionary& state, int form);

/// The folder in which the user's game lies from now on: one that an earlier version has left beside it moves there, unless that
/// is still being played.
std::string folderInUse(const std::filesystem::path& folder);

}  // namespace EarlierSaves
