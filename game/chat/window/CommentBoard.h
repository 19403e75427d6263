#pragma once

#include <string>
#include <vector>

struct ChatInfo;

/// An alliance's board, on which anybody may write. The chat controller holds the comments of the one that was fetched last;
/// `News::chatChanged` tells of changes.
namespace CommentBoard {

/// Beside the `ChatChannel`s, for the screens that show all three alike.
constexpr int list = 3;
/// The `msgType` of a comment tells whether it shows the writer's portrait or his alliance's flag.
constexpr int withPortrait = 1, withFlag = 2;

void fetch(const std::string& allianceId);
void write(const std::string& allianceId, const std::string& text);

}  // namespace CommentBoard

/// The lines of a `ChatChannel` or of the board, oldest first; null for any other list.
std::vector<ChatInfo>* chatLinesOf(int list);
