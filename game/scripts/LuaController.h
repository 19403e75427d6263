#pragma once

#include "engine/base/Values.h"
#include "engine/base/Weak.h"
#include "engine/scene/Node.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class ScriptEngine;
}
class ActivityEventObj;
class GoldExchangeItem;
class RollingNotices;
class ScriptPackage;
enum class FlyHintType : int;

/// The game's way to the downloaded scripts, which draw offers, activities and notices and speak to the translation service.
///
/// A screen first asks whether its script is here, and shows something built in where it is not. A script that fails is logged,
/// and its call answers with nothing.
class LuaController : public engine::Object {
public:
    enum NoticeChannel : int { TopChannel = 99999, PlayerChannel = 99997 };  // also the tags of their notices
    enum TranslationType : int { ChatMessage = 0, HintText = 1 };

    static LuaController* getInstance();
    /// Ends the scripts with the program. A log-out leaves them.
    static void purgeData();
    LuaController();
    ~LuaController() override;

    /// Learns from the answer to "login" which scripts the server offers.
    void readLoginReply(const engine::Dictionary* params);
    ScriptPackage& package() const { return *m_package; }

    // Offers of gold. `pack` is `GoldExchangeItem::toString()`.
    /// Whether a pack's layout is here and up to date. If not, its download begins; `News::shownPackChanged` follows when it has
    /// come.
    bool checkLuaValid(std::string_view layoutId, std::string_view md5, std::string_view packType);
    /// Whether a layout's icon is here, of whatever age.
    bool showNoramlIcon(std::string_view layoutId) const;
    /// Has the script build a pack's advertisement. Returns where its price button stands; an empty place for none.
    engine::Rect createExchangeAdvCell(engine::Node* container, std::string_view pack);
    void createExchangeIcon(engine::Node* container, std::string_view pack);
    void showExchangeSale(engine::Node* container, const GoldExchangeItem* pack);
    // Where scripts put what they build; null once it is gone
    engine::Node* getSaleViewContainer() const { return m_saleViewContainer; }
    engine::Node* getAdvCellContainer() const { return m_advCellContainer; }
    engine::Node* getAdvCell() const { return m_advCell; }
    engine::Node* getIconContainer() const { return m_iconContainer; }

    // Activities
    /// Whether an activity's layout is here and up to date. If not, the download of the scripts begins.
    bool checkActLuaValid(const ActivityEventObj* event);
    engine::Node* createActivityView(const ActivityEventObj* event) { return activityNode("createActivityView", event); }
    std::string getActTips(std::string_view key) { return scriptText("getActTips", key); }
    std::string getCollectLabel(std::string_view key) { return scriptText("getCollectLabel", key); }
    std::string getBuyBtnLabel(std::string_view key) { return scriptText("getBuyBtnLabel", key); }

    // Commands of scripts. The latest answer to each is kept, whether it agrees or refuses.
    void sendCMD(std::string_view name, engine::Dictionary* params);
    /// Keeps a reply for the scripts.
    void backCMD(std::string_view name, engine::Dictionary* reply);
    /// Null before the first answer.
    engine::Dictionary* getCMDParams(std::string_view name) const { return m_cmdReplies->as<engine::Dictionary>(name); }
    /// Asks what the running activities trade.
    void getActExcData();

    // Notices that roll across the top of the screen
    RollingNotices& notices() const { return *m_notices; }
    /// Shows what a player has paid to say, or a rally mark: "msg", "tag", "senderUid" and whatever else the script shows.
    void addChatNotice(engine::Dictionary* notice);
    /// Adds news of the server. `until` is in server milliseconds.
    void addSystemUpdate(double until, bool rollsAtOnce, std::string_view text, FlyHintType type, std::string_view icon);
    /// Ends the notice of the top channel, and shows the next.
    void changeChatNotice();
    /// Ends the notice of the top channel, and drops those that wait.
    void clearChatNotice();
    /// Forgets notices and replies, which are the player's own. The scripts stay for the next one.
    void forgetPlayer();
    engine::Node* getChatNoticeContainer(int channel = TopChannel);

    // Translation
    /// Has a text translated. The result comes later: to the chat service for a `ChatMessage`, as `News::cardTextTranslated` for
    /// a `HintText`.
    void translate(std::string_view message, std::string_view language, int retry, int type);
    bool canTranslate() const;
    /// Tells the chat service that messages can be translated, once they can.
    void setTranslateMark();
    /// Escapes blanks and what is not ASCII; the signs that make up an address stay.
    static std::string encodeUrl(std::string_view text);

    // Gold packs that players give each other
    /// Takes over the gifts that this player has sent until now.
    void initExchangeGiftInfo(const engine::Array* gifts);
    void updateExchangeGiftInfo(const std::string& receiverId, const std::string& packId, double sendTime);
    /// Whether the player may send this pack: nobody gets a one-time offer twice, nor an activity's pack again too soon. `type`
    /// is the pack's; 0 looks it up.
    bool canSendExchange(const std::string& packId, const std::string& receiverId, const std::string& receiverName, int type,
                         bool showDialog);
    /// Lets the player choose who gets a pack. `closeAll` closes all popups first; `backTo` is for `backToExchange`.
    void toSelectUser(const std::string& packId, bool closeAll, int backTo);
    void callPaymentToFriend(const std::string& packId, const std::string& receiverId, const std::string& receiverName);
    void callPayment(const std::string& packId);
    /// Reopens what a gift was chosen from.
    void backToExchange(int type);

    /// Runs the entry file anew and calls one of its functions. Returns its results; none when anything fails.
    template <class... Arguments>
    engine::Array* call(const std::string& function, const Arguments&... arguments) {
        auto* list = engine::Array::create();
        (list->add(arguments), ...);
        return callWith(function, *list);
    }
    /// The entries that are texts, which is all that scripts are shown of a record.
    static engine::Dictionary* textsOf(const engine::Dictionary& record);

    // Nothing in the game calls these.
    void updateExchangeAdvCell(engine::Node* cell, std::string_view pack);
    engine::Node* createActivityRwdView(const ActivityEventObj* event) { return activityNode("createActivityRwdView", event); }
    engine::Node* createActivityAdCell(const ActivityEventObj* event) { return activityNode("createActivityAdCell", event); }
    engine::Node* createActivityListCellSprite(const ActivityEventObj* event) {
        return activityNode("createActivityListCellSprite", event);
    }
    std::string getActRefTip(std::string_view key) { return scriptText("getActRefTip", key); }
    /// Takes the notices of both channels off the screen.
    void closeChatNotice();

private:
    struct ExchangeGiftStruct {
        std::string exchangeId, receiverId, senderUid;
        double sendTime = 0;  // seconds of the server
    };

    ExchangeGiftStruct* findGift(const std::string& packId, const std::string& receiverId);
    void initLua();
    engine::Array* callWith(const std::string& function, const engine::Array& arguments);
    engine::Node* activityNode(const std::string& function, const ActivityEventObj* event);
    std::string scriptText(const std::string& function, std::string_view key);
    void onTranslateBack(const std::string& answer, const std::string& message, int type);
    void onInstalled();
    void changeUI(float);

    engine::Ref<ScriptPackage> m_package;
    engine::Ref<RollingNotices> m_notices;
    std::unique_ptr<engine::ScriptEngine> m_lua;  // from the first call on
    engine::Ref<engine::Dictionary> m_cmdReplies = engine::Dictionary::create();
    engine::Weak<engine::Node> m_saleViewContainer, m_advCellContainer, m_advCell, m_iconContainer;
    std::vector<ExchangeGiftStruct> m_gifts;
};

inline LuaController& scripts() { return *LuaController::getInstance(); }
