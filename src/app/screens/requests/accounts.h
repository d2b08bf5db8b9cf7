#pragma once
// The player's account, and gifts from the game's server.
#include "app/screens/requests/request.h"

// Covers everything until a server has answered. Code that shows it hides it, too.
template <>
struct Request<class UIWaitting> {};

// Deleting an account: what it means, the word that confirms it, and what comes then.
template <>
struct Request<class UIDeleteAccount> {};
template <>
struct Request<class UIDeleteAccountInfo> {};

template <>
struct Request<class UIGiftCode> {};
