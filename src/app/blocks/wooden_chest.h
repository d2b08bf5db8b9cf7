#pragma once
// The wooden chest: free every few hours, in between for a key or an ad. Its button on the main screen and
// the shop offer the same.
#include "core/enums.h"
#include "platform/datetime.h"
#include "platform/owner.h"
#include "platform/screen/widgets.h"

namespace WoodenChest {
enum class Way { None, Free, Key, Ad };
Way Now();                         // the cheapest one; in its lesson it is free
Words Label();                     // of a button for it
std::string Level();               // which rises as they are opened
void ShowLevel(ProgressBar& bar);  // how far the next one is
DateTime Next();                   // when there is a cheaper one
void Take(Callback<> won);         // `won` opens it: he has it by then, whatever becomes of the screen
}  // namespace WoodenChest
