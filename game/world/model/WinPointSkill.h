#pragma once

/// What a lord can buy with the points that he wins in the fights between kingdoms.
namespace WinPointSkill {
constexpr int RandomMove = 610001, Move = 610002, SpeedUp = 610003, Protection = 610004;
}
