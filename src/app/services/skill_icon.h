#pragma once
// Of special staff; some skills have one for each world.
struct Sprite;

const Sprite* SkillIcon(int id);
