#pragma once

#include "game/chat/ChatAudience.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

#include <map>
#include <set>
#include <vector>

/// Asks for all in the chat and its rooms that is newer than what the Java part holds. `channels` has its ids and sequence
/// numbers: "id|17,id|3".
class GetNewMsgCommand : public DialogCommand, public Query {
public:
    explicit GetNewMsgCommand(std::string_view channels) : GetNewMsgCommand("chat.get.new", channels) {}

    /// What the Java part is told of the reply's channels.
    std::string summary() const;

protected:
    GetNewMsgCommand(std::string_view name, std::string_view channels);

    void handleSuccess(engine::Dictionary* params) override;
    void takeChannels(const engine::Dictionary* params);
    /// Takes the mails of a channel: conversations, or system mails.
    virtual void takeMails(int channel, const engine::Array* mails) {}

    std::vector<std::string> m_summary;

private:
    void takeChat(const engine::Dictionary* channel, int heldSeqId) const;
    void takeRoom(const engine::Dictionary* channel, int heldSeqId) const;

    std::map<std::string, int> m_heldSeqIds;
    ChatAudience m_audience;
};

/// Asks for new mails, too, for a Java part that lists them.
class GetNewMailMsgCommand : public GetNewMsgCommand {
public:
    GetNewMailMsgCommand(std::string_view channels, const std::string& lastUpdateTime);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void takeMails(int channel, const engine::Array* mails) override;

private:
    void takeConversations(const engine::Array* conversations);
    void takeSystemMails(const engine::Array* mails);

    std::set<std::string_view> m_foldersTold;
};

/// Asks for what has changed in the mails that the Java part holds.
class GetUpdateMailCommand : public CommandBase, public Query {
public:
    explicit GetUpdateMailCommand(const std::string& since) : CommandBase("chat.get.update.mails") { putParam("time", since); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
