#pragma once

// The practice server's made-up lords, by their uids. Those who play are `PlayedGame::rowena` and `newcomer`.

// Rowena's alliance: its leader, officers, and members by their rank
constexpr auto osmund = "100000102";
constexpr auto edda = "100000103", osric = "100000104";
constexpr auto leofric = "100000106", sigrid = "100000107", wulfric = "100000110";

// The Iron Wolves: their leader, and an officer
constexpr auto baldur = "100000135", alruna = "100000136";

// Without an alliance
constexpr auto loner = "100000250", otherLoner = "100000251";
