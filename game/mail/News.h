#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName mailsChanged{"mailListChange"};                       // the list or its counters
constexpr NewsName savedMailsChanged{"mailsaveListChange"};              // kept mails or rewards
constexpr NewsName olderMailsCame{"mailListAdd"};                        // how many
constexpr NewsName mailDeleted{"mailListDelete"};                        // its place; -1 when unknown
constexpr NewsName mailContentCame{"mailContentRead"};                   // the mail's uid
constexpr NewsName mailRewardAnswered{"mailGetRewardRefresh"};           // the mail's uid
constexpr NewsName conversationChanged{"mailPerson_Chat_Change"};        // lines, names or kept words
constexpr NewsName monsterReportsChanged{"mailMonster_List_Change"};     // one more, or fewer
constexpr NewsName gatheringReportsChanged{"mailResource_List_Change"};  // one more, or fewer
constexpr NewsName mailSent{"mail_send_success"};                        // or a chat room made
constexpr NewsName giftChosen{"msg.mail.gift.choose"};                   // an item, and how many
constexpr NewsName receiversChosen{"msg.user.choose"};                   // their uids and names
constexpr NewsName mailSelectionOpened{"mail_edit_msg"};                 // 1 for open, 0 for closed
constexpr NewsName mailSelectionChanged{"mail_del_msg"};                 // boxes come or go
constexpr NewsName swipedMailsClose{"mailListdeleterecover"};            // another row is in use

// Nobody posts these.
constexpr NewsName olderMailsWanted{"mailreloadmore"};  // the list asks for more

// Nobody hears these.
constexpr NewsName giftAnswered{"mail_send_gift_success"};  // 1 when it has gone
constexpr NewsName allMailsTicked{"selectAll"};             // whether all are
constexpr NewsName deleteAllTapped{"mail_del_all_msg"};     // above the list of mails

}  // namespace News
