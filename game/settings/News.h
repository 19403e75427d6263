#pragma once

#include "game/base/News.h"

namespace News {

constexpr NewsName accountBound{"UserBindOK"};                       // an outside account leads here
constexpr NewsName accountLeft{"UserBindCancel"};                    // the platform's short name
constexpr NewsName newLordWarned{"msg_ret_waring_acc"};              // the server asks once more
constexpr NewsName feedbackListCame{"TESTFEEDBACK_OPEN"};            // testers can write
constexpr NewsName feedbackAnswered{"TESTFEEDBACK_CMDBACK"};         // the server's reply
constexpr NewsName feedbackWritten{"TESTFEEDBACK_DATACHANGE"};       // what the tester wrote
constexpr NewsName feedbackTopicClosed{"TestEditView.CLOSE.EVENT"};  // the topic's place

}  // namespace News
