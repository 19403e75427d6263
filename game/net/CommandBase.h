#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Values.h"
#include "game/base/CCSafeObject.h"
#include "game/net/NetResult.h"

#include <string>
#include <string_view>

class AdvancePayment;

namespace engine {
class Node;
}

/// When a new command is dropped because one like it is still under way. See `OpenOrders` for what the player has ordered.
enum class CheckType {
    AlwaysSend = 0,
    SameName = 1,
    SameValues = 2,  // the name and all values of the check dictionary
};

/// How the player hears that the server has turned a command down, when its sender doesn't say it. `BannerCommand` and
/// `DialogCommand` are the bases of most that tell him.
enum class RefusalNotice {
    None,
    Banner,
    Dialog,
};

/// A request to the game server. Each kind is a class of its own that knows its name, its parameters and what a reply means:
///
///     class TalentResetCommand : public BannerCommand {
///     public:
///         explicit TalentResetCommand(int gold) : BannerCommand("talent.reset") { putParam("gold", gold); }
///
///     protected:
///         void handleSuccess(engine::Dictionary* params) override { talents().endReset(params); }
///     };
///
///     sendAndHear(new TalentResetCommand(gold), this, &TalentView::onReset);
class CommandBase : public engine::Object {
public:
    explicit CommandBase(std::string_view name, CheckType type = CheckType::AlwaysSend, engine::Dictionary* checkDict = nullptr);
    ~CommandBase() override;

    template <class T>
    void putParam(std::string_view key, const T& value) {
        m_data->set(key, value);
    }

    /// Takes charge of what the player has paid ahead of the reply: it comes back when the command fails or is dropped.
    void setAdvance(AdvancePayment* payment);
    void refundAdvance();
    /// Gives back what was paid for a command that is dropped in the moment in which it is sent.
    void undoAdvance();

    /// Turns a wheel over a node, or over the whole screen, which takes no touches until the command has ended in whatever way.
    /// Asked before it is sent; see `Waiting` for a command that a controller sends.
    void waitOver(engine::Node* node = nullptr);
    void endWaiting() { m_wheel = nullptr; }

    /// Whether the command may have changed the game ahead of its answer. Questions, what the player says to others, and
    /// commands that are repeated until they are answered, don't.
    bool changesGame() const;
    /// Whether the player has ordered what the command asks for, and awaits what comes of it.
    bool isOrder() const;

    virtual void send();
    /// Sends the command and gives it up: it lives on as long as the transport needs it.
    void sendAndRelease();

    /// Takes a reply when it is this command's own, and says whether it was.
    virtual bool handleRecieve(engine::Dictionary* reply);

    /// Hears how the command has ended: once, of success or of failure.
    void setCallback(engine::Callback* callback);
    void setSuccessCallback(engine::Callback* callback) { m_success = callback; }
    void setFailCallback(engine::Callback* callback) { m_fail = callback; }
    engine::Callback* getSuccessCallback() const { return m_success; }
    engine::Callback* getFailCallback() const { return m_fail; }
    void callSuccess(NetResult* result);
    /// Ends the command without success, and tells its sender. A failure never has the code of success.
    void callFail(NetResult* result);
    /// Drops the callbacks of a sender who no longer wants to know. The reply still changes the game state.
    void cancel();

    const std::string& getCommand() const { return m_name; }
    void setCommand(std::string_view name) { m_name = name; }
    engine::Dictionary* getData() const { return m_data; }
    CheckType getCheckType() const { return m_checkType; }
    engine::Dictionary* getCheckDict() const { return m_checkDict; }
    /// When the command went to the server, in seconds of the device's clock; 0 before.
    int64_t getTimeSended() const { return m_timeSended; }
    void setTimeSended(int64_t time) { m_timeSended = time; }

protected:
    void setRefusalNotice(RefusalNotice notice) { m_refusalNotice = notice; }
    /// Whether a reply of this name may be the command's own. A few come under another name than the command's.
    virtual bool isAnsweredBy(const std::string& name) const { return name == m_name; }

    /// Why the server has turned the command down; empty when it has not. Few commands hear it otherwise than by "errorCode".
    virtual std::string refusalIn(const engine::Dictionary* params) const { return params->text("errorCode"); }
    /// Brings what the server granted into the game. Its sender is then given the same parameters, unless `callSuccess` or
    /// `callFail` has told him something else already.
    virtual void handleSuccess(engine::Dictionary* params) {}
    /// Does what only a refusal calls for. `handleFailure` follows.
    virtual void handleRefusal(engine::Dictionary* params) {}
    /// Takes back what was done ahead of the reply: after a refusal, a time-out or a lost connection, before the sender hears of
    /// it.
    virtual void handleFailure() {}

private:
    void handleReply(engine::Dictionary* params);
    void tell(CCSafeObject<engine::Callback> callback, NetResult* result);
    void showRefusal(const std::string& errorCode) const;

    std::string m_name;
    CheckType m_checkType;
    CCSafeObject<engine::Dictionary> m_data = engine::Dictionary::create();
    CCSafeObject<engine::Dictionary> m_checkDict;
    RefusalNotice m_refusalNotice = RefusalNotice::None;
    int64_t m_timeSended = 0;
    CCSafeObject<engine::Object> m_wheel;
    bool m_hasEnded = false;
    CCSafeObject<engine::Dictionary> m_reply;
    CCSafeObject<AdvancePayment> m_advance;
    CCSafeObject<engine::Callback> m_success;
    CCSafeObject<engine::Callback> m_fail;
};
