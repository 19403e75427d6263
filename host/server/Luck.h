#pragma once

#include <cstddef>
#include <iterator>
#include <vector>

class PracticeServer;

// Chance on the practice server. It follows from what is saved: the same play has the same luck.

/// A number by chance, from 0 up to 1.
double drawLot(PracticeServer& server);
/// An entry of a list, each as often.
template <class List>
auto& drawAnyOf(PracticeServer& server, const List& list) {
    return list[size_t(drawLot(server) * double(std::size(list)))];
}
/// The place of one of the weights, the heavier ones more often.
size_t drawOneOf(PracticeServer& server, const std::vector<double>& weights);
