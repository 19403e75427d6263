#pragma once

class FunBuildInfo;

/// What a village yields, by its "starNum". These are not the numbers of `Resource`.
enum VillageYield : int { VillageWood = 0, VillageFood = 2, VillageIron = 3 };

/// How much fits into a village's barn, with all that enlarges it.
int villageStore(const FunBuildInfo& village);
