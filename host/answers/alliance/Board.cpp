/*
 * Runs the comment boards of alliances: reading, writing, asking whether one may write, and
 * keeping the list of those who are barred. Comments and blocks are kept in the alliance's own
 * record, under `comments` and `blocked`. A stored comment holds only the writer's id, his words
 * and the time; the rest is looked up at each reading, so a new name or flag shows on old comments
 * too. Blocks stop writing but not reading.
 */
#include "game/chat/window/CommentBoard.h"
#include "game/texts/alliance/Alliance.h"
#include "host/answers/alliance/Roster.h"

using namespace engine;

namespace Refusal {
constexpr auto Blocked = Text::bannedFromAllianceBoard;
}  // namespace Refusal

namespace {

// The second limit counts bytes, not characters: 1500 bytes hold 500 characters that take three
// bytes each in UTF-8.
constexpr size_t mostComments = 50, mostBytesInComment = 1500;
enum Block { OfPlayer = 1, OfAlliance = 2 };

/// Describes a comment. Beside the writer's words stands the flag of his alliance, or his portrait if he has none.
Dictionary* describeComment(PracticeServer& server, const Dictionary& comment) {
    // A writer who is no longer known is described as an empty lord, so his comment can still be
    // listed.
    auto* writer = describeLord(server, lordOf(server, comment.text("uid")).value_or(Lord()));
    auto* alliance = allianceOf(server, writer->text("allianceId"));
    return recordOf({{"senderUid", writer->text("uid")},
                     {"senderName", writer->text("name")},
                     {"senderPic", alliance ? alliance->text("icon") : writer->text("pic")},
                     {"type", alliance ? CommentBoard::withFlag : CommentBoard::withPortrait},
                     {"senderAllianceId", writer->text("allianceId")},
                     {"asn", writer->text("abbr")},
                     {"msg", comment.text("msg")},
                     {"time", comment.integer64("time")}});
}

// A lord is barred by his own id, wherever he goes, or by that of his present alliance. The empty
// id is left out, as entries for players have no `allianceId` and could otherwise match a lord
// without an alliance.
bool isBlocked(const Dictionary& alliance, const Lord& lord) {
    auto& blocks = *alliance.array("blocked");
    return findRecord(blocks, "uid", lord.uid) || (!lord.allianceId.empty() && findRecord(blocks, "allianceId", lord.allianceId));
}

/// The alliance on whose board a request wants to read or write; else it refuses and returns null.
Dictionary* allianceOfBoard(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceOf(server, request.text("allianceId"));
    if (!alliance) reply.refuse(Refusal::NotFound);
    return alliance;
}

void listComments(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceOfBoard(server, request, reply);
    if (!alliance) return;
    auto comments = recordsIn(*alliance->array("comments"));  // the newest first
    // The callback refers to local variables, so it has to be run before this method returns. The
    // board's limit serves as the page's limit, too.
    answerPage(request, reply, comments.size(), mostComments,
               [&](size_t index) { return describeComment(server, *comments[index]); });
}

void comment(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* alliance = allianceOfBoard(server, request, reply);
    if (!alliance) return;
    auto text = request.text("comment");
    if (text.empty() || text.size() > mostBytesInComment) return reply.refuse(Refusal::BadRequest);
    // Tested here as well as in `check`, since a game may send a comment without having asked.
    if (isBlocked(*alliance, ownLord(server))) return reply.refuse(Refusal::Blocked);
    auto* written = recordOf({{"uid", server.uid()}, {"msg", text}, {"time", ServerTime::now()}});
    addNewest(listAt(*alliance, "comments"), written, mostComments);
    // Replaces the whole answer, so `comment` has to be set after it.
    reply.params = describeComment(server, *written);
    reply.set("comment", text);
}

void check(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (auto* alliance = allianceOfBoard(server, request, reply)) reply.set("enable", !isBlocked(*alliance, ownLord(server)));
}

/// The entry that would keep a request's player or alliance off an alliance's board. An officer may bar an ally, too. Null for
/// one that is unknown, for himself, and for the alliance as a whole.
Dictionary* blockFor(PracticeServer& server, const Dictionary& alliance, const Dictionary& request) {
    // A known player goes before an alliance; only if the player is missing or unknown does the
    // request's `allianceId` count.
    if (auto lord = lordOf(server, request.text("playerUid"))) {
        if (lord->uid == server.uid()) return nullptr;
        auto* block = copyOf(*describeLord(server, *lord), {"uid", "name", "abbr", "picVer"});
        // `uuid` holds the player's id here and the alliance's id below, so one key is enough to
        // find or remove an entry of either kind.
        update(*block, *recordOf({{"uuid", lord->uid}, {"type", int(OfPlayer)}, {"icon", lord->pic}}));
        return block;
    }
    auto* other = allianceOf(server, request.text("allianceId"));
    // Compares addresses, which works as long as `allianceOf` returns the stored record and not a
    // copy.
    if (!other || other == &alliance) return nullptr;
    auto* block = copyOf(*other, {"icon", "abbr"});
    update(*block, *recordOf({{"uuid", other->text("uid")},
                              {"type", int(OfAlliance)},
                              {"allianceId", other->text("uid")},
                              {"name", other->text("alliancename")}}));
    return block;
}

// Barring somebody twice is no error: the list keeps its one entry and the request succeeds.
void addBlock(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto* block = blockFor(server, alliance, request);
    if (!block) return reply.refuse(Refusal::BadRequest);
    if (!findRecord(*alliance.array("blocked"), "uuid", block->text("uuid"))) listAt(alliance, "blocked").add(block);
}

void listBlocks(PracticeServer&, Dictionary& alliance, const Dictionary&, Reply& reply) {
    reply.set("list", alliance.array("blocked")->clone());
}

void removeBlock(PracticeServer&, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    // Refuses only when no entry had this `uuid`.
    if (!removeRecords(*alliance.array("blocked"), "uuid", request.text("uuid"))) reply.refuse(Refusal::NotFound);
}

// The board commands name an alliance in the request and look it up themselves. The shield
// commands go through `onAlliance`, which hands their handlers the alliance.
const Answers answers([](PracticeServer& server) {
    server.on("al.commentview", listComments);
    server.on("al.comment", comment);
    server.on("al.comment.check", check);
    onAlliance(server, "al.comment.shield.add", "notice", addBlock);
    onAlliance(server, "al.comment.shield.list", "notice", listBlocks);
    onAlliance(server, "al.comment.shield.remove", "notice", removeBlock);
});

}  // namespace
