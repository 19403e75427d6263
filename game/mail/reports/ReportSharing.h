#pragma once

class MailInfo;

/// Tells the alliance's chat of a battle's or a scouts' report, with the text of a key that names the other side. A report can be
/// shared once in ten minutes; the player is told how long he has to wait.
void shareReport(MailInfo& report, const std::string& key, const std::optional<std::string>& name);
/// Whether the report is the player's own, its contents have come, and he has an alliance to tell.
bool canBeShared(const MailInfo& report);
