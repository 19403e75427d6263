/*
 * Lists, adds and removes the player's bookmarks, which live in the server's kept "bookmarks".
 * Tile and "server" together identify a bookmark, and adding replaces an earlier match, so a pair
 * isn't listed twice.
 */
#include "host/server/PracticeServer.h"
#include "host/server/world/Realm.h"

using namespace engine;

namespace Refusal {
constexpr auto BookmarksFull = "refusal_bookmarks_full";
}

namespace {

constexpr size_t mostBookmarks = 100;

Array& bookmarksOf(PracticeServer& server) { return listAt(server.kept("bookmarks"), "list"); }

Dictionary* bookmarkNamedIn(PracticeServer& server, const Dictionary& request) {
    return findRecord(bookmarksOf(server), [&](const Dictionary& mark) {
        // The same point on another server is another tile, so both numbers must match.
        return mark.integer("point") == request.integer("point") && mark.integer("server") == request.integer("server");
    });
}

/// Adds a bookmark, which takes the place of an earlier one on the same tile.
void add(PracticeServer& server, const Dictionary& request, Reply& reply) {
    Realm realm(server, request.integer("server"));
    auto& bookmarks = bookmarksOf(server);
    auto* earlier = bookmarkNamedIn(server, request);
    reply.params = copyOf(request, {"point", "server", "name", "type"});
    if (!realm.exists() || !realm.place(request.integer("point")).isOnMap()) return reply.refuse(Refusal::BadRequest);
    // A full list still takes a bookmark that replaces another, since it doesn't grow.
    if (!earlier && bookmarks.size() >= mostBookmarks) return reply.refuse(Refusal::BookmarksFull);
    if (earlier) bookmarks.remove(earlier);
    reply.set("createTime", ServerTime::now() / ServerTime::second);
    // What is stored is a copy of the reply, including the "createTime" in seconds set just
    // before.
    bookmarks.add(copyOf(*reply.params));
}

// Removing a bookmark that doesn't exist is no refusal; the reply is the same.
void remove(PracticeServer& server, const Dictionary& request, Reply& reply) {
    reply.params = copyOf(request, {"point", "server"});
    if (auto* mark = bookmarkNamedIn(server, request)) bookmarksOf(server).remove(mark);
}

const Answers answers([](PracticeServer& server) {
    server.on("world.favo.get", [&server](const Dictionary&, Reply& reply) { reply.set("favo", bookmarksOf(server).clone()); });
    server.on("world.favo.add", add);
    server.on("world.favo.del", remove);
});

}  // namespace
