/*
 * Gives the director's window size and its middle, asked afresh at each call.
 */
#pragma once

#include "engine/scene/Director.h"

inline engine::Size windowSize() { return engine::Director::shared().getWinSize(); }
inline engine::Vec2 windowMiddle() { return {windowSize().width / 2, windowSize().height / 2}; }
