#pragma once

#include "game/models/mail/MailTypes.h"
#include "game/texts/alliance/Alliance.h"
#include "host/server/people/Alliances.h"

// What alliances write to lords. Who is away reads it when he is back; the made-up ones have no mailbox.

/// Invites a lord in the name of a member, and notes that in the alliance's "invited".
void sendInvitation(PracticeServer& server, engine::Dictionary& alliance, const Lord& inviter, const std::string& uid);

/// Why an alliance is closed to a lord: the keys of a title, of the same with the alliance's tag, and of what an officer has
/// done.
struct Rejection {
    int type;
    const char *title, *titleWithTag, *deed;
};
inline constexpr Rejection sentAway{MailType::AllianceRemoval, "mail_sent_away", "mail_sent_away_from", "mail_sent_away_by"};
inline constexpr Rejection dissolved{MailType::AllianceRemoval, Text::allianceWasDissolved, "mail_dissolved",
                                     "mail_dissolved_by"};
inline constexpr Rejection turnedDown{MailType::AllianceRefusal, "mail_turned_down", "mail_turned_down_at",
                                      "mail_turned_down_by"};

/// Tells a lord what the player, as an officer, has decided about him.
void sendRejection(PracticeServer& server, const engine::Dictionary& alliance, const Lord& lord, const Rejection& rejection);
