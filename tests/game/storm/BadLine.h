#pragma once

#include "engine/base/Values.h"
#include "tests/game/initdata/Vandal.h"
#include "tests/game/storm/Agreement.h"
#include "tests/game/storm/Manners.h"

#include <deque>
#include <functional>

/// How bad a line is. All but the delay are chances in percent.
struct Weather {
    const char* name = "calm";
    float longestDelay = 0;  // in seconds
    int refusals = 0;
    int lostRequests = 0;
    int lostReplies = 0;
    int lateReplies = 0;  // later than the game waits
    int drops = 0;        // of the connection, while a message is on its way
    int silences = 0;     // the line dies, and nobody says so
    int damage = 0;
};

/// Stands between game and server for as long as it lives, and has the server speak in the manners of its seed. Like a real
/// connection it keeps the order of what it carries.
class BadLine : public engine::Object {
public:
    BadLine(PracticeServer& server, unsigned seed);
    ~BadLine() override;

    void setWeather(const Weather& weather);
    bool isEmpty() const { return m_underWay.empty(); }

private:
    struct Message {
        std::string name;
        engine::Ref<engine::Dictionary> params;
        double arrival;
        bool isReply;
        double sent;
    };

    bool admit(const std::string& command, class Reply& reply);
    void carry(const std::string& name, engine::Dictionary* params, bool isReply);
    void drop();
    void queue(Message message);
    void update();

    PracticeServer& m_server;
    Dice m_dice;
    Manners m_manners;
    Vandal m_vandal;
    Weather m_weather;
    std::deque<Message> m_underWay;
    bool m_isLineDead = false;  // until the next one begins with its log-in
    double m_endOfOutage = 0;
};
