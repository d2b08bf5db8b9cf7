#pragma once
// The wooden chest: free every few hours, in between for a key or an ad. Its button on the main screen and
// the shop offer the same.
#include "core/enums.h"
#include "platform/datetime.h"
#include "platform/owner.h"
#include "platform/screen/widgets.h"

namespace WoodenChest {
enum class Way { None, Free, Key, Ad };
Way Now();                         // the cheapest way now; free in the chest's lesson
Words Label();                     // of a button that opens the chest
std::string Level();               // the chests' level, which rises as they are opened
void ShowLevel(ProgressBar& bar);  // how far the next level is
DateTime Next();                   // when a cheaper way opens
void Take(Callback<> won);         // `won` opens the chest, which is stored by then
}  // namespace WoodenChest
