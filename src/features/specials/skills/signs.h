#pragma once
// What skills put into the room, to be seen and sometimes tapped. All of it is the loan's.
#include "platform/drawing/sprites.h"
#include "restaurant/people/loan.h"

class Worker;

// A glyph that hops beside somebody, so many pixels from the feet.
Object& PutSign(Loan& loan, Object& at, Vec2 offset, std::string glyph, float size = 60);
// Light around somebody's feet.
void PutGlow(Loan& loan, Object& at, Color color);

// A line from one to another, wherever they go.
enum class LineLook { SilkThreadkin, Lazer, ArrowCupid };
void PutLine(Loan& loan, Object& from, Object& to, LineLook look, float seconds);

// A plane that loops over the guests and makes them think of a dish.
void PutPlane(Loan& loan, const Sprite& dish);

// A box that lands on the floor and waits to be tapped.
Object& PutBox(Loan& loan, Vec2 at, Callback<Object&> tapped);
// A drum that somebody holds out.
void PutDrum(Loan& loan, Object& at, Callback<> tapped);

// Coins that a skill brings, from where they are seen to come.
void Earn(int special, double coins, Object& from);
