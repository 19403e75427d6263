/*
 * Runs chat rooms: making them, changing their members and name, talking in them and reading them.
 * Commands about one room go through onRoom, which lets only its members in. An action changes the
 * room first and then calls tell, which records it as a numbered message and pushes it, so
 * joining, leaving and renaming appear among the spoken lines. Readers get those lines back by
 * number through linesBetween or newsOf.
 */
#include "engine/base/Unicode.h"
#include "engine/system/Json.h"
#include "game/chat/rooms/RoomMessage.h"
#include "game/mail/MailService.h"
#include "host/answers/chat/Channels.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"

using namespace engine;

namespace {

// Serves both as the record kept in a room and as the subject of a message, so copies are made
// where one is used for both.
Dictionary* memberOf(const Lord& lord) {
    return recordOf({{"uid", lord.uid}, {"name", lord.name}, {"pic", lord.pic}, {"picVer", lord.picVer}});
}

Array* membersIn(const Dictionary& room) {
    auto* members = Array::create();
    for (auto& member : recordsIn(*room.dictionary("members"))) members->add(copyOf(*member));
    return members;
}

enum Whereabouts { Inside, Outside };

/// Those of a request's "members" who exist and are inside or outside of a room. Never the player.
Array* chosenOf(PracticeServer& server, const Dictionary& request, const Dictionary& room, Whereabouts where) {
    auto *uids = request.array("members"), *chosen = Array::create();
    for (size_t i = 0; i < uids->size(); ++i) {
        auto lord = lordOf(server, uids->text(i));
        // The comparison picks the side: for Outside the bracket is false, so a lord passes if the
        // room does not have him. Unknown uids are dropped without a refusal.
        if (lord && lord->uid != server.uid() && room.dictionary("members")->has(lord->uid) == (where == Inside))
            chosen->add(memberOf(*lord));
    }
    return chosen;
}

void admit(Dictionary& room, const Array& members) {
    // Keyed by uid, so a lord who is given twice is still one member. The copies keep the room
    // apart from the message that lists the same lords.
    for (auto& member : recordsIn(members)) recordAt(room, "members").set(member->text("uid"), copyOf(*member));
}

/// Keeps and pushes what the player has said or done.
void tell(PracticeServer& server, Dictionary& room, int kind, Object* subject, const std::string& sendLocalTime = {}) {
    // Takes the name as it is now, so a new name has to be set before this is called.
    auto* message = copyOf(room, {"name", "founder"});
    update(*message, *recordOf({{"roomId", room.text("id")},
                                {"time", std::to_string(ServerTime::now() / ServerTime::second)},
                                {"sendLocalTime", sendLocalTime},
                                {"body", recordOf({{"type", kind}, {"msg", subject}})}}));
    // Must come before the push, as it writes the sender and the "seqId" into the message.
    addLine(server, room, ownLord(server), *message);
    server.push("push.chat.room.msg", message);
}

void create(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* room = recordOf({{"name", request.text("name")}, {"founder", server.uid()}});
    // The new room has no members yet, so every existing lord but the player counts as outside.
    auto* members = chosenOf(server, request, *room, Outside);
    if (members->empty()) return reply.refuse(Refusal::NotFound);
    // chosenOf leaves the player out, and without an entry of his own roomOf would not find the
    // room for him.
    members->insert(0, memberOf(ownLord(server)));
    admit(*room, *members);
    // The id is taken only after the check above, so a refused request leaves no room behind. It
    // has to be set before tell, which copies it into the message.
    auto id = server.newId("room");
    room->set("id", id);
    recordAt(server.world("chat"), "rooms").set(id, room);

    reply.set("id", id);
    // Gives a room its first line at once, so that sendRooms and newsOf have one to show.
    tell(server, *room, RoomMessage::Created, members);
    if (!request.text("msg").empty()) tell(server, *room, RoomMessage::Said, boxed(request.text("msg")));
}

void invite(PracticeServer& server, Dictionary& room, const Dictionary& request, Reply& reply) {
    auto* invited = chosenOf(server, request, room, Outside);
    // Also refuses when all who were asked are members already.
    if (invited->empty()) return reply.refuse(Refusal::NotFound);
    admit(room, *invited);
    tell(server, room, RoomMessage::Invited, invited);
}

void kick(PracticeServer& server, Dictionary& room, const Dictionary& request, Reply& reply) {
    auto* removed = chosenOf(server, request, room, Inside);
    // The founder cannot remove himself this way, since chosenOf never returns the player.
    if (room.text("founder") != server.uid()) return reply.refuse(Refusal::NotAllowed);
    if (removed->empty()) return reply.refuse(Refusal::NotFound);
    // Walks the separate list of removed lords, so that taking members out does not disturb the
    // loop.
    for (auto& member : recordsIn(*removed)) room.dictionary("members")->remove(member->text("uid"));
    tell(server, room, RoomMessage::Removed, removed);
}

void giveName(PracticeServer& server, Dictionary& room, const Dictionary& request, Reply& reply) {
    auto name = trimmed(request.text("name"));
    // Tested after trimming, so a name of nothing but blanks is refused as well.
    if (name.empty()) return reply.refuse(Refusal::BadRequest);
    room.set("name", name);
    tell(server, room, RoomMessage::Renamed, boxed(name));
}

void say(PracticeServer& server, Dictionary& room, const Dictionary& request, Reply& reply) {
    if (request.text("msg").empty()) return reply.refuse(Refusal::BadRequest);
    tell(server, room, RoomMessage::Said, boxed(request.text("msg")), request.text("sendLocalTime"));
}

void leave(PracticeServer& server, Dictionary& room, const Dictionary&, Reply&) {
    // Only the membership goes. The room and its lines stay for the others, and the farewell below
    // is still added to them.
    room.dictionary("members")->remove(server.uid());
    tell(server, room, RoomMessage::Left, listOf({memberOf(ownLord(server))}));
}

// Skips ids that are not rooms of the player. An id given twice does no harm: after the first time
// roomOf returns null for it.
void leaveSeveral(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* ids = request.array("roomids");
    for (size_t i = 0; i < ids->size(); ++i)
        if (auto* room = roomOf(server, ids->text(i))) leave(server, *room, request, reply);
}

void sendMembers(PracticeServer&, Dictionary& room, const Dictionary&, Reply& reply) {
    reply.set("name", room.text("name"));
    reply.set("members", membersIn(room));
}

void sendMessages(PracticeServer&, Dictionary& room, const Dictionary& request, Reply& reply) {
    auto& page = listAt(*reply.params, "msg");
    int64_t first = request.integer("seqId");
    // Both bounds are included, hence the - 1: from 41 with a count of 20 it sends 41 to 60. Each
    // line goes out as a JSON text of its own.
    for (auto& line : *linesBetween(room, first, first + request.integer("count") - 1)) page.add(writeJson(line));
}

std::vector<Ref<Dictionary>> ownRooms(PracticeServer& server) {
    auto rooms = recordsIn(*server.world("chat").dictionary("rooms"));
    // Works on a list of references, so the rooms of others vanish from the result but not from
    // the world.
    std::erase_if(rooms, [&](auto& room) { return !roomOf(server, room->text("id")); });
    return rooms;
}

void sendRooms(PracticeServer& server, const Dictionary&, Reply& reply) {
    auto& rooms = listAt(*reply.params, "rooms");
    // As "msg" a room shows just its newest line.
    for (auto& room : ownRooms(server))
        rooms.add(recordOf(
            {{"id", room->text("id")}, {"members", membersIn(*room)}, {"msg", writeJson(room->array("lines")->last())}}));
}

void addRooms(PracticeServer& server, const Dictionary& request, Array& channels) {
    for (auto& room : ownRooms(server)) {
        auto* news = newsOf(*room, ServiceChannel::ChatRoom, request);
        // newsOf knows only what channels and rooms have in common; what is special to rooms is
        // added here.
        update(*news,
               *recordOf({{"roomName", room->text("name")}, {"founder", room->text("founder")}, {"members", membersIn(*room)}}));
        channels.add(news);
    }
}

/// Lists the player's allies.
void sendInvitees(PracticeServer& server, const Dictionary&, Reply& reply) {
    // Comes before the test, so that a player without an alliance gets an empty list and no
    // refusal.
    auto& invitees = listAt(*reply.params, "invitee");
    if (!ownAlliance(server)) return;
    for (auto& ally : membersOf(server, ownLord(server).allianceId))
        if (ally.uid != server.uid()) invitees.add(memberOf(ally));
}

/// Answers a command about the room "id", which must be one of the player's.
void onRoom(PracticeServer& server, std::string_view command,
            void (*answer)(PracticeServer&, Dictionary&, const Dictionary&, Reply&)) {
    // Copies the function pointer, because the parameter is gone when the command arrives; the
    // server is held by reference and must outlive the handler.
    server.on(command, [&server, answer](const Dictionary& request, Reply& reply) {
        if (auto* room = roomOf(server, request.text("id"))) answer(server, *room, request, reply);
        else reply.refuse(Refusal::NotFound);
    });
}

const Answers answers([](PracticeServer& server) {
    server.on("chat.room.mk", create);
    server.on("chat.room.invitee", sendInvitees);
    server.on("chat.room.user.rooms", sendRooms);
    server.on("chat.room.member.quitmult", leaveSeveral);
    onRoom(server, "chat.room.member.invite", invite);
    onRoom(server, "chat.room.member.kick", kick);
    onRoom(server, "chat.room.member.quit", leave);
    onRoom(server, "chat.room.name", giveName);
    onRoom(server, "chat.room.send", say);
    onRoom(server, "chat.room.members", sendMembers);
    onRoom(server, "chat.room.msg", sendMessages);
    addChannelSource(server, addRooms);
});

}  // namespace
