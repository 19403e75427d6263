/*
 * Seeds a fresh generator for a draw from a count in the world "luck", which addTo() raises first,
 * so a restored state repeats its draws.
 */
#include "host/server/Luck.h"

#include "host/server/PracticeServer.h"

#include <numeric>
#include <random>

double drawLot(PracticeServer& server) {
    std::mt19937_64 dice(uint64_t(addTo(server.world("luck"), "draws", 1)));
    return std::generate_canonical<double, 53>(dice);
}

size_t drawOneOf(PracticeServer& server, const std::vector<double>& weights) {
    double lot = drawLot(server) * std::accumulate(weights.begin(), weights.end(), 0.0);
    // With weights 1 and 3, a lot of 2.5 leaves 1.5 and moves on to place 1.
    size_t place = 0;
    while (place + 1 < weights.size() && (lot -= weights[place]) >= 0) ++place;
    return place;
}
