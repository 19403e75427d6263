#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

#include <array>
#include <string_view>

/// A decree of the king.
class KingdomExecCommand : public DialogCommand {
public:
    enum Type : int { Appoint = 0, Remove = 1, Banner = 2, Rename = 3, ResourceFocus = 4, Palace = 5 };
    /// The pictures that a king can choose for his palace.
    static constexpr std::array<std::string_view, 5> palaces = {"301", "302", "303", "304", "309"};

    static KingdomExecCommand* appoint(const std::string& uid, int officeId);
    static KingdomExecCommand* remove(const std::string& uid, int officeId);
    static KingdomExecCommand* changeBanner(const std::string& banner);
    static KingdomExecCommand* rename(const std::string& name);
    static KingdomExecCommand* favourResource(int resourceType);
    static KingdomExecCommand* changePalace(const std::string& pictureId);

private:
    template <class T>
    KingdomExecCommand(Type type, std::string_view key, const T& value);
    static KingdomExecCommand* aboutOffice(Type type, const std::string& uid, int officeId);
};

/// Asks for the kingdom's "banner".
class KingdomBannerCommand : public CommandBase, public Query {
public:
    KingdomBannerCommand() : CommandBase("kingdom.banner") {}
};

/// "success" says whether the kingdom could have this name.
class KingdomCheckNameCommand : public CommandBase, public Query {
public:
    explicit KingdomCheckNameCommand(const std::string& name) : CommandBase("kingdom.check.name") { putParam("name", name); }
};

/// Asks who holds the offices, at home or in a kingdom; see `KingdomOffices::takeHolders`.
class KingdomOfficersCommand : public CommandBase, public Query {
public:
    KingdomOfficersCommand() : CommandBase("kingdom.officers") {}
    explicit KingdomOfficersCommand(int serverId) : KingdomOfficersCommand() { putParam("serverId", serverId); }
};

/// The leader of the alliance that has won the throne makes a member king.
class KingdomKingChooseCommand : public DialogCommand {
public:
    explicit KingdomKingChooseCommand(const std::string& uid) : DialogCommand("kingdom.king.choose") { putParam("uid", uid); }
};

/// The leader of the alliance that has won a palace makes a member its guardian.
class ZodiacGuardianChooseCommand : public DialogCommand {
public:
    ZodiacGuardianChooseCommand(const std::string& uid, int zodiacId) : DialogCommand("zodiac.guardian.choose") {
        putParam("uid", uid);
        putParam("zodiacId", zodiacId);
    }
};

// The king's presents

class KingsGiftGetInfoCommand : public BannerCommand, public Query {
public:
    KingsGiftGetInfoCommand();
};

class GetKingsGiftHistoryCommand : public BannerCommand, public Query {
public:
    GetKingsGiftHistoryCommand() : BannerCommand("Get.King.Present.Record") { putParam("page", 1); }
};

class KingsGiftPostCommand : public BannerCommand {
public:
    KingsGiftPostCommand(const std::string& receiverUid, int presentId, const std::string& receiverName)
        : BannerCommand("Send.King.Present"), m_receiverName(receiverName) {
        putParam("toUserId", receiverUid);
        putParam("presentId", presentId);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleRefusal(engine::Dictionary* params) override;

private:
    std::string m_receiverName;
};
