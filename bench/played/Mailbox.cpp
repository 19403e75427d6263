/*
 * Measures the mailbox with 2,000 mails in the store: first the one frame in which it opens, then
 * ten seconds' worth of frames in which a finger strokes the list. The Reader logs in, fills the
 * store and moves the finger, while the frames and their timing come from bench::Player.
 */
#include "bench/played/Measurements.h"
#include "bench/played/Player.h"
#include "engine/system/Window.h"
#include "game/mail/mailbox/MailPopUpView.h"
#include "game/mail/store/MailStore.h"
#include "game/models/GlobalData.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/Records.h"

#include <cstdio>

using namespace engine;

namespace {

/// The practice player, who has fetched 2,000 mails of which no two read alike.
class Reader : public bench::Player {
public:
    explicit Reader(Window& window) : Player(window) {
        m_game.logIn();
        PlayedGame::dismissGreetings();
        for (int number = 0; number < 2000; ++number) MailStore::addMail(mailNumbered(number), true);
        live(second);
    }

    /// Strokes upwards, three times a second, so that new rows keep coming.
    void scroll() {
        constexpr int stroke = 20;  // frames
        auto& input = EventDispatcher::shared();
        int step = m_frame++ % stroke;
        // The finger goes from 300 at step 0 to 775 at step 19, where it is lifted; the next frame
        // is step 0 of a new stroke.
        Vec2 finger{320, 300 + 25 * float(step)};
        if (step == 0) input.touchDown(0, finger);
        else if (step < stroke - 1) input.touchMove(0, finger);
        else input.touchUp(0, finger);
    }

private:
    // Parity picks the type, and every third mail is unread: mail 6 is an unread conversation
    // whose time lies 6 * 600 before the current stamp.
    static Dictionary* mailNumbered(int number) {
        auto text = fmt::format("Letter {} asks whether you can send archers to the rally tonight, and some food too.", number);
        return recordOf({{"uid", fmt::format("measured_{}", number)},
                         {"type", number % 2 == 0 ? +MailType::Conversation : +MailType::KeyedNotice},
                         {"createTime", (GlobalData::shared()->getTimeStamp() - number * 600) * 1000},
                         {"fromUid", fmt::format("lord_{}", number)},
                         {"fromName", fmt::format("Lord {}", number)},
                         {"pic", "g015"},
                         {"title", text},
                         {"unread", int(number % 3 == 0)},
                         {"chats", listOf({recordOf({{"uid", number}, {"contents", text}})})}});
    }

    int m_frame = 0;
};

}  // namespace

void bench::measureMailbox(Window& window) {
    Reader reader(window);
    // Taken after the Reader is built, so that the log-in and the making of the mails don't count.
    double start = processorMilliseconds();
    reader.live(1, [] { openFullView(MailPopUpView::create(0)); });
    std::printf("mailbox opened %7.2f ms, of 16\n", processorMilliseconds() - start);
    reader.live(Player::second);
    reader.measure("mailbox scrolled", 1, [&] { reader.scroll(); });
}
