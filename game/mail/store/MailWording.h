#pragma once

#include "engine/base/Values.h"

#include <string>

class MailInfo;

/// Most mails of the game come as a text key and its arguments, joined by "|". This makes what the player reads of them.
namespace MailWording {

/// Sets the mail's `showContent`, and for some its title and sender.
void word(MailInfo& mail, const std::string& contents);

/// Who has led the rally of a fight with a boss; empty where its report names nobody.
std::string leaderOfRally(const engine::Dictionary& report);

/// The key of the text that tells an effect of an item; empty for one that is not told.
std::string getAddDlgByNum(const std::string& effect);

}  // namespace MailWording
