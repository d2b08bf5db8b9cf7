#pragma once
// How the player likes the game, and what the game asks the player.
#include "app/screens/requests/request.h"

template <>
struct Request<class UISetting> {};
template <>
struct Request<class UILanguage> {};
template <>
struct Request<class UIPause> {};

// Both stay away while there is no page to lead to.
template <>
struct Request<class UIRate> {};
template <>
struct Request<class UIDiscordJoin> {};

// Stays away while no new version is there to be installed.
template <>
struct Request<class UIUpdate> {};
template <>
struct Request<class UIATT> {};
