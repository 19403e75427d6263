#pragma once

#include "engine/base/Values.h"

/// News from the server that no command has asked for. Each kind has a handler class of its own, which `PushBase` knows by the
/// name of the message:
///
///     void MailPush::handleResponse(engine::Dictionary* message) {
///         MailStore::addMail(message->dictionary("params"));
///     }
class PushBase : public engine::Object {
public:
    /// Hands a message to the handler of its "cmd", unless the game has to be spared it at present.
    static void handleResponse(engine::Dictionary* message);
    /// Makes up for pushes that came while the log-in data were being read: they are newer than the data.
    static void handleEarlyPushes();
    /// Forgets what early pushes have told, but for what has been bought: newer data have come, which tell the rest.
    static void forgetEarlyPushes();
    /// Makes up for payments of the lord who plays that were told while the app slept. Says whether there were any.
    static bool handlePaymentsOfPause();
};
