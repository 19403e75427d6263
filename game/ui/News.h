#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName viewOpened{"popup_view_in"};                                // another view is in front
constexpr NewsName viewClosed{"popup_view_out"};                               // what was behind shows again
constexpr NewsName popupGone{"msg_popup_close_event"};                         // the view's id
constexpr NewsName cameraMayReturn{"msg_main_scence_goback"};                  // to where the player was
constexpr NewsName plannedBuildingDropped{"msg_main_scence_remove_tmpbuild"};  // nothing will be built there
constexpr NewsName hintsMustGo{"removeAllHint"};                               // another hint or scene comes
constexpr NewsName sheetsLoaded{"spriteLoadComplete"};                         // a scene's pictures are there
constexpr NewsName textTyped{"msg_input_text_event"};                          // its length
constexpr NewsName textBoxGrew{"msg_input_add_line"};                          // by how much
constexpr NewsName textBoxLifted{"InputFieldMultiLine.open"};                  // the keyboard needs room
constexpr NewsName textBoxLowered{"InputFieldMultiLine.close"};                // the keyboard is gone
constexpr NewsName boxTicked{"checkBoxSelect"};                                // the box
constexpr NewsName boxUnticked{"checkBoxUnselect"};                            // the box
constexpr NewsName arcRowTapped{"msg_arc_cell_click"};                         // the entry's id

// Java posts these, by their texts.
constexpr NewsName phoneKeyboardWrote{"MNativeSetString"};  // the text

// Nobody posts these.
constexpr NewsName arcTouched{"msg_touch_arc_view"};  // whether inside

// Nobody hears these.
constexpr NewsName screenGone{"msg_popup_remove"};  // which `RemovedPopup`

}  // namespace News
