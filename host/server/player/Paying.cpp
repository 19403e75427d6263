/*
 * Takes a price from the store that its currency belongs to, testing the amount before anything is
 * deducted from crystals or resources.
 */
#include "host/server/player/Paying.h"

#include "game/models/city/ResourceInfo.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <fmt/format.h>

const char* pay(PracticeServer& server, int currency, int64_t amount) {
    ServerCity city(server);
    if (currency < 0 || amount < 0) return Refusal::BadRequest;
    if (currency == Resource::Gold) return city.takeGold(amount) ? nullptr : Refusal::NoGold;
    if (currency == Resource::Crystal) {
        if (crystalsOf(server) < amount) return Refusal::NoResources;
        addTo(userOf(server), "crystal", -amount);
        return nullptr;
    }
    // Crystals are dealt with above, so what remains beyond gold is an item's id: two of 200201
    // become "200201;2".
    if (currency > Resource::Gold) return city.takeItems(fmt::format("{};{}", currency, amount)) ? nullptr : Refusal::NoItems;
    if (resourcesOf(server).integer64(ServerCity::nameOf(currency)) < amount) return Refusal::NoResources;
    // Giving a negative amount takes it away.
    city.give(currency, -amount);
    return nullptr;
}

int64_t crystalsOf(PracticeServer& server) { return userOf(server).integer64("crystal"); }
