#include "game/chat/ChatCommands.h"

#include "game/base/NotBuilt.h"
#include "game/common/Languages.h"

using namespace engine;

CountryChatCommand::CountryChatCommand(std::string_view name, const std::string& message, int post,
                                       const std::string& sendLocalTime, const std::string& dialog, Array* arguments)
    : CommandBase(name) {
    putParam("msg", message);
    putParam("lang", CCCommonUtils::getLanguage());
    putParam("post", post);
    putParam("sendLocalTime", sendLocalTime);
    if (!dialog.empty()) putParam("dialog", dialog);
    if (arguments) putParam("msgarr", arguments);
}

void CountryChatCommand::handleSuccess(Dictionary*) { notBuilt("tell what has become of a line of chat"); }
