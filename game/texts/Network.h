/*
 * Names the keys for texts about a server that is lost, sought or out of reach. The similar
 * connectionWasLost is declared in Scenes.h, which needs its own include.
 */
#pragma once

// Names of the texts in assets/texts/network.ini
namespace Text {

inline constexpr const char* askToRetryServer = "E100086";
inline constexpr const char* noLongerConnected = "E100087";
inline constexpr const char* serverIsSought = "server_is_sought";
inline constexpr const char* orderNotAnswered = "order_not_answered";
inline constexpr const char* serversCannotBeReached = "E100088";
inline constexpr const char* quitGame = "E100089";
inline constexpr const char* getSupport = "E100075";
inline constexpr const char* tryAgain = "105248";

}  // namespace Text
