#pragma once

#include "engine/base/Values.h"
#include "engine/system/HttpClient.h"

/// A signed call of the service gateway in the player's name, which is added to the parameters. Its body belongs in no log.
engine::HttpRequest gatewayRequest(std::string_view commandName, engine::Dictionary* params);
