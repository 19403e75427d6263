/*
 * Sends requests with fixed arguments to see how a server's chat reacts. Nothing here looks at a
 * reply. Some build their command directly, while the others go through `ChatRooms` or `chat()`,
 * the way the game does.
 */
#include "game/chat/ChatProbes.h"

#include "game/chat/ChatCommands.h"
#include "game/chat/ChatController.h"
#include "game/chat/rooms/ChatRooms.h"
#include "game/chat/service/NewMessagesCommands.h"
#include "game/mail/MailService.h"

void ChatProbes::testMailCommand() { (new ChatTestCommand)->sendAndRelease(); }
void ChatProbes::testGetNewMsg() { (new GetNewMsgCommand("0|0|4"))->sendAndRelease(); }
void ChatProbes::testGetMsgBySeqId() { (new GetMsgBySeqIdCommand(1, 20, ServiceChannel::Country, ""))->sendAndRelease(); }
void ChatProbes::testGetChatRoomMember() { ChatRooms::getChatRoomMember("room_1"); }

void ChatProbes::testMultiUserInfo() { chat().getMultiUserInfo({"100000102", "100000103", "100000104", "100000105"}); }
