#pragma once

#include "engine/base/Values.h"

#include <map>
#include <string_view>

class March;
class PracticeServer;
class Reply;
struct Lord;

/// How much there is of each `Resource`.
using Cargo = std::map<int, int64_t>;

/// The cargo of a list as `listResources` makes it. Empty for one that no sound game sends.
Cargo resourcesIn(const engine::Array& list);
/// A cargo as orders and reports list it: "t" and "v" of each resource.
engine::Array* listResources(const Cargo& resources);
int64_t weightOfAll(PracticeServer& server, const Cargo& resources);

/// Takes what a caravan is to bring out of the player's stores, or refuses. It stands in "res" of the march, and is its loot
/// until it is delivered: one that turns back brings it home.
void loadUp(March& caravan, const engine::Dictionary& request, int64_t mostWeight, Reply& reply);

/// A mail for the return of a march whose report does not say what it brings.
engine::Dictionary* noticeOfLoot(const March& march, std::string_view titleKey);

/// What a lord's city has that can be taken away; made-up lords never run short.
Cargo unprotectedStockOf(PracticeServer& server, const Lord& lord);
