#pragma once

#include <string>
#include <string_view>

/// The requests that the old city may start with, and what it tells advertising networks of a new player.
namespace StartRequests {

/// Binds the device's advertising id to the account, once.
void recordGaid();
void trackDBM();

/// Encodes a text as in a form: a blank is a plus sign.
std::string UrlEncode(std::string_view text);
/// Combines each byte with the repeated key. Empty without a key.
std::string simple_xor(std::string_view text, std::string_view key);

// Nothing in the game calls these.
/// Asks for what the log-in data leave out, and binds the device.
void getScienceData();
void trackTencent();

}  // namespace StartRequests
