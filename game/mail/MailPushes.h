#pragma once

#include "game/push/PushBase.h"

/// A mail has come: it is filed, handed to the Java part's list, and told by a banner when it reports a fight.
class MailPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// A mail has come, and is only filed.
class MailNewPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};

/// The player has confirmed the e-mail address of his account.
class EmailConfirmPush : public PushBase {
public:
    static void handleResponse(engine::Dictionary* message);
};
