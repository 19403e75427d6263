#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName channelAccountCame{"msg_platformUID"};            // the store says who plays
constexpr NewsName accountChanged{"xiaomiChangeAccount"};            // another account plays, or none
constexpr NewsName facebookLoggedIn{"MFBLoginSucess"};               // the player's id there
constexpr NewsName facebookRefused{"MFBLoginFail"};                  // there is no log-in there
constexpr NewsName postShared{"MFBFeedDialogResult"};                // the player's friends can read it
constexpr NewsName playingFriendsCame{"MFBFriendsList"};             // friends who have the game
constexpr NewsName invitableFriendsCame{"MFBInviteFriends"};         // friends who lack the game
constexpr NewsName friendsInvited{"MFBRequestResult"};               // the invitations have gone out
constexpr NewsName askingFriendsCame{"FB_app_request_FriendsList"};  // friends who ask for gifts
constexpr NewsName photoAddressCame{"MSG_GetHeadImgUrl"};            // where the chosen photo lies

// Java posts these, by their texts.
constexpr NewsName platformAnswered{"onResponsed3rdPlatform"};  // what an outside account answers, as JSON

// Nobody hears these.
constexpr NewsName googleLoggedIn{"MGPLoginSucess"};       // the player's id there
constexpr NewsName fanStatusCame{"MFBFans"};               // whether the player follows the game
constexpr NewsName requesterIdCame{"FB_request_user_id"};  // who asks his friends

}  // namespace News
