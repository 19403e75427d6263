#include "bench/played/Measurements.h"
#include "bench/played/Player.h"
#include "bench/RicherPlayer.h"
#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/alliance/News.h"
#include "game/base/News.h"
#include "game/chat/window/ChatView.h"
#include "game/equipment/EquipmentController.h"
#include "game/initdata/InitData.h"
#include "game/initdata/InitSteps.h"
#include "game/items/ToolController.h"
#include "game/models/alliance/AllianceEventInfo.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/mail/MailTypes.h"
#include "game/ui/popups/ViewOpening.h"
#include "host/server/Delivery.h"

#include <cstdio>

using namespace engine;

namespace {

using Act = std::function<void()>;

/// What the server says when it lists so many records under a key.
template <class Describe>
Ref<Dictionary> listing(std::string_view key, int count, Describe describe) {
    auto* list = Array::create();
    for (int number = 0; number < count; ++number) list->add(describe(number));
    return recordOf({{key, list}});
}

/// The practice player in his city, who comes to own more and more.
class Owner : public bench::Player {
public:
    explicit Owner(Window& window) : Player(window) {
        m_game.logIn();
        PlayedGame::dismissGreetings();
    }

    // Each gives the player so many times as much of one thing as is usual, and returns an act after which the game has to look
    // at all of that.

    Act receiveData(int times) {
        return [data = bench::richer(*m_game.server.player(), times)] { CCCommonUtils::refreshData(data); };
    }

    Act receiveMails(int times) {
        auto data = listing("mails", 300 * times, [](int number) {
            return recordOf({{"uid", fmt::format("letter_{}", number)},
                             {"fromUid", fmt::format("lord_{}", number)},
                             {"type", +MailType::Conversation}});
        });
        return [data] { CCCommonUtils::initMails(data); };
    }

    Act collectEquipment(int times) {
        equipment().retInitData(listing("equip", 100 * times, [](int number) {
            return recordOf({{"uuid", fmt::format("sword_{}", number)}, {"itemId", 1000200}});
        }));
        return [] {  // each count posts that his belongings have changed
            for (auto& [id, item] : tools().m_toolInfos | std::views::take(100)) item.setCNT(item.getCNT() + 1);
        };
    }

    Act hearChat(int times) {
        auto line = std::make_shared<int>();
        auto hear = [line] { chat().receiveChat(recordOf({{"senderUid", "7"}, {"seqId", ++*line}, {"msg", "Hail!"}})); };
        while (*line < 200 * times) hear();
        openFullView(ChatView::create(ChatChannel::Country));
        return hear;
    }

    Act listMembers(int times) {
        auto members = listing("list", 100 * times, [](int number) {
            return recordOf({{"uid", fmt::format("lord_{}", number)}, {"rank", +AllianceRank::Lowest}});
        });
        m_game.server.on("al.rank", [members](const Dictionary&, Reply& reply) { reply.params = members; });
        openFullView(AllianceInfoMembersView::create(""));
        live(second);
        return [] {
            auto* news = AllianceEventInfo::create();
            news->type = AllianceEventType::Joined;
            post(News::allianceEventCame, news);
        };
    }

    /// The longest frame that an act brings, in the quickest of some rounds.
    double millisecondsAfter(const Act& act) {
        constexpr int rounds = 5, frames = 20;
        DeliveryShortcut shortcut;
        double best = 1e9;
        for (int round = 0; round < rounds; ++round) {
            double longest = 0;
            for (int frame = 0; frame < frames; ++frame) {
                double start = bench::processorMilliseconds();
                if (frame == 0) act();
                live(1);
                longest = std::max(longest, bench::processorMilliseconds() - start);
            }
            best = std::min(best, longest);
        }
        return best;
    }
};

constexpr std::pair<const char*, Act (Owner::*)(int times)> possessions[] = {
    {"log-in data", &Owner::receiveData}, {"mails", &Owner::receiveMails},  {"equipment", &Owner::collectEquipment},
    {"chat", &Owner::hearChat},           {"members", &Owner::listMembers},
};

}  // namespace

/// Prints how much longer the game works for a player who has ten times as much. Far more than 10 means that for each thing he
/// has it looks at all the others.
void bench::measureGrowth(Window& window) {
    for (auto [name, give] : possessions) {
        auto measure = [&window, give = give](int times) {
            Owner owner(window);
            return owner.millisecondsAfter((owner.*give)(times));
        };
        double usual = measure(1), tenfold = measure(10);
        std::printf("%-13s %8.2f ms as usual %8.2f ms with ten times as much: ratio %.1f\n", name, usual, tenfold,
                    tenfold / usual);
    }
}
