#pragma once

/// What a village yields, by its "starNum". These are not the numbers of `Resource`.
enum VillageYield : int { VillageWood = 0, VillageFood = 2, VillageIron = 3 };

class FunBuildInfo;

/// Whether it yields anything now: one that has lost its prosperity stands still.
bool isVillageAtWork(const FunBuildInfo& village);
/// How much a village can store: the figure of its barn, with all that enlarges it.
int villageStore(double barn);
