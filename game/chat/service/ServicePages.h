#pragma once

#include "engine/base/Values.h"

#include <functional>

/// Lists that wait for the chat service. They are parked in pages: the service is told the index of each, and fetches it.
namespace ServicePages {

/// Tells the service of a page, and returns whether that has worked.
using Announcement = std::function<bool(int index)>;

/// Parks a list as one page. What the service can't be told of, nobody would fetch: that page is dropped.
void park(engine::Dictionary& pages, int& nextIndex, engine::Array* page, const Announcement& announce);
/// Parks a list in as many pages as it needs. An empty list is one empty page.
void parkAll(engine::Dictionary& pages, int& nextIndex, const engine::Array* list, const Announcement& announce);

}  // namespace ServicePages
