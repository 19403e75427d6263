#pragma once

#include "engine/base/Values.h"
#include "engine/scene/Node.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <optional>
#include <string>
#include <variant>

class LuaController;
enum class FlyHintType : int;

/// The notices that roll across the top of the screen, in two channels. Each shows one at a time, while the others wait.
class RollingNotices : public engine::Object {
public:
    /// News of the server, which the game draws itself.
    struct SystemNotice {
        std::string text() const;
        bool isPast() const;

        double countDown;  // when the notice is out of date, in server milliseconds
        bool rollsAtOnce;
        std::string tip;
        FlyHintType type;
        std::string icon = {};
        std::function<std::string(int64_t)> countdownText = {};  // in place of the tip: for the seconds that are left
    };
    /// What a player says, which a script draws.
    using ChatNotice = engine::Ref<engine::Dictionary>;

    explicit RollingNotices(LuaController& scripts);
    ~RollingNotices() override;

    void addChatNotice(const ChatNotice& notice);
    /// Adds news, which wait for their turn until they are out of date. A horn's call has been paid for, and is always heard.
    void addSystemUpdate(const SystemNotice& notice);
    /// Forgets the servers' stop: they are not going to, after all.
    void forgetServerStop() { m_serverStop.reset(); }
    void changeChatNotice() { showNext(m_top); }
    void clearChatNotice();
    void clearAll();
    /// Takes the notices of both channels off the screen. Those that wait come when their time is there.
    void closeChatNotice();
    /// Keeps the notices below the list of marches, which ends so far below the window's upper edge.
    void keepBelowMarches(float end);
    /// Lets the notices roll over the map's coordinates, as long as a menu is open: its title tells them, too.
    void keepAboveMenu();
    engine::Node* getChatNoticeContainer(int tag) { return containerOf(tag == m_top.tag ? m_top : m_player); }

private:
    using Notice = std::variant<ChatNotice, SystemNotice>;

    /// Where one notice after the other rolls. The one on the screen has the channel's tag. A script gives it a second look, for
    /// the time while popups are open.
    struct Channel {
        int tag;
        float belowTop;  // while no view is open
        engine::Ref<engine::Node> container{};
        std::deque<Notice> waiting{};

        int popupLookTag() const { return tag - 1; }
        int touchLayerTag() const { return tag - 2; }
        bool isShowing() const { return container && container->isRunning() && container->getChildByTag(tag); }
        void vacate() const;
        void remove();
    };

    void tellOfServerStop();
    engine::Node* containerOf(Channel& channel);
    engine::Node* takeOver(Channel& channel);
    bool replaceWaitingMarks(const ChatNotice& notice);
    static bool isOldNews(const SystemNotice& notice, const Channel& channel);
    /// False when the notice can't be shown, and is dropped.
    bool createChatNotice(const Notice& notice, Channel& channel);
    // Both return for how many seconds the notice stays; nothing when it can't be shown.
    std::optional<float> draw(const SystemNotice& notice, Channel& channel);
    std::optional<float> draw(const ChatNotice& notice, Channel& channel);
    void showNext(Channel& channel);

    void showSceneNotice(bool inScene);
    void lift(float height);
    float liftOf(const Channel& channel) const;
    engine::Vec2 placeOnTitle(const Channel& channel) const;
    float shareOfLine(const Channel& channel) const;
    void ChatNoticeInView() { showSceneNotice(false); }
    void ChatNoticeInSceen();
    void onSceneChange();

    LuaController& m_scripts;
    Channel m_top, m_player;
    float m_lift = 0;  // above their usual place, while no view is open
    std::optional<SystemNotice> m_serverStop;
    int64_t m_tellOfStopAt = 0;  // how many seconds before the servers stop the player next hears of it
};
