#pragma once

#include "game/net/BannerCommand.h"
#include "game/net/DialogCommand.h"
#include "game/net/Query.h"

/// Gives the player another name, for an item.
class ChangeNickNameCommand : public DialogCommand {
public:
    ChangeNickNameCommand(const std::string& name, const std::string& itemUuid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
    void handleFailure() override;

private:
    std::string m_nickName;
};

/// Gives the player another portrait.
class ChangePicCommand : public DialogCommand {
public:
    explicit ChangePicCommand(const std::string& picture) : DialogCommand("pic.change"), m_picture(picture) {
        putParam("pic", picture);
    }

protected:
    void handleSuccess(engine::Dictionary* params) override;

private:
    std::string m_picture;
};

/// Asks about a name while it is typed: the reply has its "length", and "exist" is -1 for one that is taken. Whoever asks says
/// why a name is refused: a dialog would come up at each letter.
class CheckNickNameCommand : public CommandBase, public Query {
public:
    explicit CheckNickNameCommand(const std::string& name);
};

/// Asks about a signature while it is typed; the reply is like that of `CheckNickNameCommand`.
class CheckAutographNameCommand : public CommandBase, public Query {
public:
    explicit CheckAutographNameCommand(const std::string& autograph);
};

/// Writes the signature of a city: the player's own, or one that he has conquered.
class CheckAutographCommand : public DialogCommand {
public:
    CheckAutographCommand(const std::string& autograph, const std::string& ownerUid);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

// Nothing in the game uses this class.
class BuyPicCommand : public DialogCommand {
public:
    BuyPicCommand() : DialogCommand("pic.buy") {}
};

// Nothing in the game uses this class.
class ChangeSignSetCommand : public DialogCommand {
public:
    ChangeSignSetCommand() : DialogCommand("sign.set") {}
};

/// Whether others see what the player wears: 1 or 0.
class SetUserEquipShowCommand : public BannerCommand {
public:
    explicit SetUserEquipShowCommand(int show) : BannerCommand("equip.show") { putParam("show", show); }
};

/// Whether the map uses colours that the colour-blind can tell apart: 1 or 0.
class daltoncmd : public BannerCommand {
public:
    explicit daltoncmd(int set) : BannerCommand("colorblind.set") { putParam("set", set); }

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// Asks what a celebrity says of himself.
class supermanDesGetCommand : public DialogCommand, public Query {
public:
    supermanDesGetCommand(const std::string& uid, int serverId);

protected:
    void handleSuccess(engine::Dictionary* params) override;
};

/// A player who is a celebrity says something of himself.
class supermanDesSaveCommand : public DialogCommand {
public:
    explicit supermanDesSaveCommand(const std::string& description);
};

/// Has the server take the photo that the player has uploaded.
class UpdatePicCommand : public DialogCommand {
public:
    UpdatePicCommand() : DialogCommand("user.update.picVer") {}

protected:
    void handleSuccess(engine::Dictionary* params) override;
};
