#pragma once
// What belongs to no feature: a question, and the way to another restaurant.
#include <string>

#include "app/screens/requests/request.h"
#include "platform/owner.h"

// Which of the two answers is the dangerous one.
enum class ConfirmType { YesNo, NoYes };

template <>
struct Request<class UIConfirm> {
    ConfirmType Type;
    std::string Title, Description;  // terms
    Callback<> Yes, No{};
};

template <>
struct Request<class UILoading> {};
