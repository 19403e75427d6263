#pragma once

#include <string>

/// Generals, their formations and what they can do.
namespace CCCommonUtils {

std::string getGeneralPicById(const std::string& id);
std::string getGeneralBustPicById(const std::string& id);

// Nothing in the game calls these.
/// The sheet that has a general's bust.
int getBustIdxByName(const std::string& generalPicture);
std::string getArmIconByType(int type);
std::string getGenHeadBgByColor(int color);
int getSoulExChangeNeedByColor(int color);
inline bool isFormationOpen(int) { return true; }
int getFormationOpenNum();
/// The player's level that brings the next formation; -1 when there is none.
int getNextFormationOpenLevel();
/// Whether a general is in a state, see `GeneralInfo::status`.
bool checkGeneralState(int status);
/// The skill that a general is born with.
std::string getGeneralSkill(const std::string& id);
/// A tactic of one of four kinds, as players read it.
std::string getTacticsStr(const std::string& tactic, int kind);
std::string getTalentStr(const std::string& talents, int row);

}  // namespace CCCommonUtils
