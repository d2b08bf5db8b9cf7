#pragma once
// The order in which everything is drawn and touched, the last on top.
namespace Layer {
// --- The restaurant. Things of one layer stand by the height of their feet.
constexpr int Standing = 6, Over = 8;  // bubbles, bars and buttons float over all that stands
// --- The screens over it.
constexpr int Around = 200, Popups = 210, Currencies = 220, Flying = 225;
constexpr int Lock = 300, Highlight = Lock + 1;  // of a lesson, and what it leaves bright
constexpr int Toasts = 400, Loading = 500;
}  // namespace Layer
