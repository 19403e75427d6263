#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Label;
class Node;
}  // namespace engine

/// What a sector of the wheel or a card brings.
struct LotteryPrize {
    static constexpr int chest = 100;  // opens the game of cards

    /// The prizes of a text such as "3:5000|200201:2".
    static std::vector<LotteryPrize> allIn(std::string_view text);
    /// What a card multiplies the next one by; 0 for other prizes.
    static int factorOf(int id);

    bool operator==(const LotteryPrize&) const = default;

    int id = 0;  // a resource, the chest, a multiplier, an item or a piece of equipment
    int64_t count = 1;
};

/// How the prizes of the lotteries are called and pictured.
class LotteryPrizes {
public:
    struct Description {
        std::string title, text;
    };

    static std::string getLotteryName(int id, int64_t count);
    static Description getItemDes(const LotteryPrize& prize);
    /// The picture on the wheel and on cards.
    static std::string getLotteryIcon(int id);
    /// The picture in banners.
    static std::string getIcon(int id);
    /// A multiplier in large letters; empty for other prizes.
    static engine::Label* getLabelBMfont(int id);
    /// Puts a badge on the picture of an item that holds resources, which tells how many.
    static void addCountInfo(engine::Node* picture, const LotteryPrize& prize);
};
