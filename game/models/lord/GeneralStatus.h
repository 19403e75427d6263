#pragma once

/// What a general is doing: his "status".
namespace GeneralStatus {
enum : int { Idle = 0, OnWall = 1, Marching = 2 };
}
