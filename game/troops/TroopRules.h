#pragma once

#include <cstdint>

// The formulas of training and healing, apart from whose numbers they are given. Speeds and discounts are percentages.

/// A whole number from 0 on, whatever the server's numbers have come to.
int wholeCount(float number);
/// A sum as a whole number from 0 on, whatever the server's numbers have come to.
int limited(int64_t sum);

/// What is left of the seconds that soldiers take to train.
int trainingSeconds(int64_t seconds, int barracksSpeed, float bonus);
int fortSeconds(int64_t seconds, int workshopSpeed, float bonus);
/// The time of healing: so many thousandths of that of training.
int healingSeconds(int64_t secondsOfTraining, int64_t perMille, float speed);
/// The cost of healing: so many percent of the price of training.
int64_t healingCost(int64_t costOfTraining, int64_t percent, float discount);
int woundedCapacity(int beds, float moreBeds, float percent);
