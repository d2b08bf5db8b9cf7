#pragma once
// The icon of a special's skill; some skills have one for each world.
struct Sprite;

const Sprite* SkillIcon(int id);
