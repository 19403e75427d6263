#pragma once

#include "game/chat/ChatAudience.h"
#include "game/chat/ChatLine.h"
#include "game/chat/WordsCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

#include <vector>

/// Says something to the kingdom, "chat.country", or to the alliance, "al.msg".
class CountryChatCommand : public WordsCommand {
public:
    /// `type` is a `ChatChannel`.
    CountryChatCommand(int type, const ChatLine& line);

protected:
    /// The server may answer under either channel's name. A line that was sent under that very name comes first.
    bool isAnsweredBy(const std::string& name) const override;
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;

private:
    bool sharesReport() const;
    /// Whether the player waits for an outcome. The other lines are the game's own.
    bool isAskedFor() const;

    int m_post;
    bool m_isTyped = false;  // in a box of the game
};

/// Blows the horn: the whole kingdom hears it. With `usePoint` it costs gold instead of the item.
class NoticeChatCommand : public WordsCommand {
public:
    NoticeChatCommand(const std::string& message, int itemId, bool usePoint, const std::string& sendLocalTime);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;

private:
    bool m_usePoint;
    int m_itemId;
};

/// Asks for the page of a `ChatChannel` before the lines that are held.
class GetChatCommand : public CommandBase, public Query {
public:
    GetChatCommand(int type, int held);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    int m_type;
    ChatAudience m_audience;
};

/// Fetches lines of a `ServiceChannel` by their numbers for the Java chat. `id` is a room's.
class GetMsgBySeqIdCommand : public DialogCommand, public Query {
public:
    GetMsgBySeqIdCommand(int start, int end, int channel, const std::string& id);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    bool m_isRangeEmpty;
    int m_channel;
    std::string m_id;
    ChatAudience m_audience;
};

/// Asks how some players are shown, whichever kingdom they live in.
class GetMultiUserInfoCommand : public DialogCommand, public Query {
public:
    explicit GetMultiUserInfoCommand(const std::vector<std::string>& uids);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks for a text in the game's language: "translationMsg" and "originalLang".
class TranslateCommand : public DialogCommand, public Query {
public:
    explicit TranslateCommand(const std::string& message);
};

/// Has the server send a mail to try things with.
class ChatTestCommand : public CommandBase {
public:
    ChatTestCommand() : CommandBase("chat.test") { putParam("testsysmail", 1); }
};
