#pragma once

#include "engine/system/Tasks.h"
#include "host/java/ChatModels.h"

#include <map>

class GameDelegate;
class PracticeServer;

/// The app's chat service without its screens: it fetches and keeps what the game parks for it, and says what it holds. The
/// practice server leaves chat and mail to the game's own screens, unless its settings are changed.
class ChatService {
public:
    struct Channel {
        std::vector<chatservice::MsgItem> messages;  // oldest first
        bool hasOlder = true;
    };

    ChatService();

    /// Has the game lie in the background while the screens are open: on a phone they are an activity of their own.
    void lieOver(GameDelegate& game, PracticeServer& server);

    /// Closes the screens, as the player does.
    void close();
    /// Closes the screens as the player does by tapping something that the game has to show, see `DeferredAction`.
    void leaveFor(const std::string& action, const std::string& uid, const std::string& name = {},
                  const std::string& attachmentId = {}, bool comesBack = false);

    bool staysOpen = false;  // with nothing to see, the screens close again by themselves
    bool isOpen = false;
    static constexpr int noChannel = -1;
    int shownChannel = noChannel;
    bool reportsBeforeReturn = false;  // the game hears that the screens are closed while it is still in the background

    Channel country, alliance;
    std::map<std::string, Channel> conversations;        // by partner or room
    std::map<std::string, chatservice::MailData> mails;  // by uid
    std::map<std::string, chatservice::UserInfo> users;  // by uid
    std::string inputText;

private:
    void definePlayer();
    void defineScreens();
    void defineChannels();
    void defineMail();
    void open(int channel);
    void coverGame();
    void uncoverGame();
    void fetchMessages(int index, const std::string& id);
    void fetchMails(int index);
    void fetchUsers(int index);
    std::string channelInfo() const;
    std::string lastMailTime() const;

    GameDelegate* m_game = nullptr;
    PracticeServer* m_server = nullptr;
    bool m_coversGame = false;
    std::string m_serverId, m_allianceId;
    engine::LaterWork m_later;  // the service acts when the call that has told it has long returned
    chatservice::Models m_models;
    java::Class m_service{"com/ovrin/chatservice/controller/ServiceInterface"};
    java::Class m_inputBar{"com/ovrin/chatservice/controller/inputfield/InputViewServiceInterface"};
    java::Class m_activity{"org/jor/Qo/Qo"};
};
