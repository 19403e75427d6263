#pragma once

#include <string>

class MailInfo;

/// What a row of the mailbox says of a mail.
struct MailSummary {
    static MailSummary of(const MailInfo& mail);

    std::string name;          // the sender, or a report's headline
    std::string line;          // without breaks, and of a length that a label can take
    std::string result = {};   // stands at the right
    std::string picture = {};  // stands before the line
};

/// The first `length` characters and "..." for a text that becomes shorter by that.
std::string resizeString(std::string_view text, int length);
