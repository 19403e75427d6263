#pragma once

#include "game/net/CommandBase.h"

/// Says something to the kingdom, "chat.country", or to the alliance, "al.msg".
class CountryChatCommand : public CommandBase {
public:
    /// `post` is the kind of line. Where `dialog` is given, readers see the text of that key with `arguments` instead of
    /// `message`.
    CountryChatCommand(std::string_view name, const std::string& message, int post, const std::string& sendLocalTime = {},
                       const std::string& dialog = {}, engine::Array* arguments = nullptr);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
