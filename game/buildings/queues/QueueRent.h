#pragma once

class BuildingStep;
class FunBuildInfo;

/// How many times a queue is rented to have it for some seconds more; 0 where the server has not named the length of a rent.
int rentsFor(int seconds, int secondsOfRent);

/// Asks whether to rent a queue for as long as the work on a building takes. Where no rent would help, the player is told to
/// wait, and the answer is false.
bool offerRent(const BuildingStep& work, const FunBuildInfo& building);
