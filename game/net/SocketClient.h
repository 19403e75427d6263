#pragma once

#include "engine/base/Values.h"

#include <string>
#include <string_view>

/// The socket client in the app's Java part, which holds the line to the game server. What it hears comes back through the
/// functions of `JavaExports.h` and as the notifications "NConnected", "NConnectionLost" and "LoginKick".
namespace SocketClient {

bool isConnected();
/// Whether the device has a network at all.
bool isNetWorkOK();
void connect(std::string_view host, int port, std::string_view zone);
void disconnect();

void login(const engine::Dictionary* params, std::string_view user, std::string_view password);
void logout();
void send(std::string_view command, const engine::Dictionary* params);

}  // namespace SocketClient
