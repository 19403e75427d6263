// What most tests need: compiled once.
#pragma once

#include "game/Precompiled.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
