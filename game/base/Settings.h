#pragma once

#include <string>
#include <string_view>

/// What differs from one publisher of the game to the next. Whoever starts the game may change it before; the values here suit
/// the practice server. Nothing is ever sent to an empty address.
struct Settings {
    static Settings& shared() {
        static Settings settings;
        return settings;
    }

    /// How an app sets a member; each needs its line there. False for an unknown name, and for a text where a number belongs.
    bool change(std::string_view name, const std::string& value);

    // Where the game servers stand, when not under the domain by which they are listed: ".example.com" takes the place of all
    // that follows a server's own name, if it is listed under a ".com". The second domain is tried when the first fails.
    std::string serverDomain;
    std::string alternateServerDomain;

    // What only the game and its servers know: log-ins are signed with it.
    std::string loginSecret = "5f0c7a9be1d84236a07fd2c95b3e6814";
    // What only the game and its servers know: the photos that players upload are signed with it.
    std::string photoSecret = "q7Rk2VmZ9xLb4TnW8cHd";  // 20 letters and digits
    // What only the game and its servers know: marches are signed with it.
    std::string marchSecret = "c41e9b07d3a8f652";  // 16 characters
    std::string marchPrefix = "7314";              // four digits
    int marchTypeAddend = 11, marchTypeMultiplier = 37;

    std::string firstServer;       // the server that a new player's game asks first: a host name; else the data table names it
    int serverListPort = 8911;     // where the first server lists all others, and where each has the layouts of gold packs
    int resourcePackPort = 8080;   // where each server has the packs of pictures and sounds
    std::string resourcePackHost;  // has the packs of pictures and sounds while no game server is known
    std::string packageAddress;    // where the packages of scripts and tables lie: "https://files.example.com/lz/"

    std::string statusAddress;       // says whether the game servers are up: "https://status.example.com/"
    std::string crashLogServer;      // hears of lost connections: a host name
    std::string pictureAddress;      // where the pictures lie that players upload: "https://pictures.example.com/"
    std::string gatewayAddress;      // hears that a picture was uploaded: "https://gateway.example.com/"
    std::string paymentServer;       // hears from the stores what was paid: a host name
    std::string translationAddress;  // translates what players write: "https://translate.example.com/single"
    std::string testerListAddress;   // lists the servers that testers can move to
    std::string accountAddress;      // the service that looks after accounts
    std::string analyticsAddress;    // counts visits: "https://analytics.example.com/count"
    std::string newCharacterEvent;   // what the attribution service calls a player's first character
    std::string tutorialEvent;       // what the attribution service calls the end of the tutorial
    std::string attributionToken;    // the app's name at that service, which tells the advertisement that a player came from

    // Advertising networks that hear of new players; the second wants its requests signed and scrambled.
    std::string dbmTrackingAddress;
    std::string tencentTrackingAddress, tencentSigningText, tencentKey;

    // What the framework of the channel's plug-ins knows the game by, and where it checks log-ins: "https://sdk.example.com/"
    std::string channelAppKey, channelAppSecret, channelPrivateKey, channelAddress;
};
