#pragma once

#include "engine/base/Values.h"

#include <string>
#include <string_view>

/// What the app's Java part does for the game on the device: identities, versions, clipboard, notices, stores and accounts.
/// What Java does not offer answers with nothing: false, 0 or an empty text.
namespace CCDevice {

// The device and the app
std::string getHandSetInfo();
std::string getLanguage();
std::string getVersionName();
std::string getVersionCode();
std::string getPublishChannel();
/// What the game servers know this device by.
std::string getDeviceUid();
/// The same name for a log-in: the device keeps it from now on, even if it was only drawn because Java had no answer yet.
std::string getDeviceUidForLogIn();
std::string getMacId();
std::string getGaid();
std::string getAccountInfo();
std::string getSDcardPath();
bool hasEnoughSpace(int size);
void clipboardSetText(std::string_view text);
std::string base64Encode(std::string_view bytes);

// Leaving the game
void openURL(std::string_view url);
bool joinQQGroup(std::string_view key);
/// Opens the store's page of the game, or downloads the app where there is no store.
void updateVersion(std::string_view url, bool isInStore);
/// How much of the new app has been downloaded, from 0 to 1.
float getDownLoadPercent();
void finishGame();

// Notices that appear while the game is closed
void pushNotice(int id, int seconds, std::string_view body, std::string_view sound = {}, std::string_view category = {});
void cancelNotice(int id);
void cancelAllNotices();
std::string getPushRecordData();
std::string getPushClickData();
void clearPushCache();

// The platform the app was published on
void doPlatformCollectUserInfo(std::string_view userId, std::string_view userName, std::string_view level);
void setTestinUser(std::string_view user);

// Social platforms, by their numbers
void login_Platform(int type);
void logout_Platform(int type);
bool isConnected_Platform(int type);

/// Lets the player choose a picture and uploads it.
void onUploadPhoto(int userId, int source, int flag);

// Nothing in the game calls these.
std::string getDeviceModel();
std::string getOSVersion();
std::string getChannel();
std::string clipboardGetText();
void rateApp();
void sendMail(std::string_view to, std::string_view subject, std::string_view body);
void doPlatformLoading();
void doPlatformLogin();
bool needPlatformQuit();
void doPlatformQuit();
bool isAvailable_Platform(int type);
/// What is known of "userName", "userId" and "is_connect".
engine::Dictionary* getLoginedInfo_Platform(int type);
void GooglePlusLogin();
void GooglePlusLogout();
bool GooglePlusIsLogin();

}  // namespace CCDevice
