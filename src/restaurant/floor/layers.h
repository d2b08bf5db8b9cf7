#pragma once
// The order in which the restaurant is drawn. Things of one layer stand by the height of their feet.
namespace Layer {
constexpr int Standing = 6, Over = 8;  // bubbles, bars and buttons float over all that stands
constexpr int Highlight = 301;         // above what a lesson has dimmed
}  // namespace Layer
