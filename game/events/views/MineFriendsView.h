#pragma once

#include "game/events/signin/SignInFriends.h"
#include "game/world/popups/TipsWithPicView.h"

class CommandBase;

/// The treasure mines of the player's friends on the social network: he helps in theirs, and calls them into his own.
class MineFriendsView : public TipsBoard {
public:
    static MineFriendsView* create() { return engine::makeInitialised<MineFriendsView>(); }
    bool init();

private:
    void askForAll();
    void askForFriends();
    void askForHelpers();
    void takeFriends(NetResult* result);
    void takeHelpers(NetResult* result);
    void showAll();
    void addFriends(ListRows& rows);
    void callFriends();
    void send(CommandBase* command, const char* thanks);

    CCSafeObject<SignInFriends> m_network;
    std::vector<std::string> m_helpers;
};
