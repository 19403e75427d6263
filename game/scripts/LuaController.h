#pragma once

#include "engine/base/Values.h"
#include "engine/scene/Node.h"

#include <string>
#include <string_view>

enum class FlyHintType : int;

/// Runs the game's scripts and what they show.
class LuaController : public engine::Object {
public:
    static LuaController* getInstance();

    /// Learns from the answer to "login" which scripts the server offers.
    void readLoginReply(const engine::Dictionary* params);
    /// Hands the answer to a script's command back to the scripts.
    void backCMD(std::string_view command, engine::Dictionary* params);
    /// Where notices of the chat pass by; they have the tag 99999.
    engine::Node* getChatNoticeContainer();
    /// Whether the script that advertises a pack of gold is here and up to date. If not, its download begins.
    bool checkLuaValid(std::string_view name, std::string_view md5, std::string_view type);
    /// Has the script build a pack's advertisement. Returns where its price button stands; an empty place for none.
    engine::Rect createExchangeAdvCell(engine::Node* container, std::string_view pack);
    // Gold packs that players give each other
    void initExchangeGiftInfo(const engine::Array* gifts);
    void updateExchangeGiftInfo(const std::string& receiverId, const std::string& packId, double sendTime);
    /// Lets the player choose who gets a pack. `closeAll` closes all popups first.
    void toSelectUser(const std::string& packId, bool closeAll, int flag);
    /// Announces that the servers go down, until a moment in server milliseconds.
    void addSystemUpdate(double until, bool show, std::string_view text, FlyHintType type, std::string_view icon);
};
