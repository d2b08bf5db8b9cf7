/*
 * Connects the rest of the game to the skill classes: OfferSkills sets the two hooks in Skills,
 * one that makes a skill from the id of its special and one that presents it.
 */
#include "features/specials/skills/skills.h"

#include <array>

#include "features/specials/skills/ui_play_skill.h"

namespace {
// Gives all constructors one signature, so that their pointers fit into one table.
template <class Skill>
std::unique_ptr<BaseSkill> Make(Worker& worker) {
    return std::make_unique<Skill>(worker);
}
// The position of a skill is the id of its special.
constexpr std::array Makers{
    &Make<SpecialSkill0>,  &Make<SpecialSkill1>,  &Make<SpecialSkill2>,  &Make<SpecialSkill3>,
    &Make<SpecialSkill4>,  &Make<SpecialSkill5>,  &Make<SpecialSkill6>,  &Make<SpecialSkill7>,
    &Make<SpecialSkill8>,  &Make<SpecialSkill9>,  &Make<SpecialSkill10>, &Make<SpecialSkill11>,
    &Make<SpecialSkill12>, &Make<SpecialSkill13>, &Make<SpecialSkill14>, &Make<SpecialSkill15>,
    &Make<SpecialSkill16>, &Make<SpecialSkill17>, &Make<SpecialSkill18>, &Make<SpecialSkill19>,
    &Make<SpecialSkill20>, &Make<SpecialSkill21>, &Make<SpecialSkill22>, &Make<SpecialSkill23>};
}  // namespace

void OfferSkills() {
    Skills::Create = [](int special, Worker& worker) {
        // A negative id becomes a huge number here, so the one comparison below turns away both
        // ends.
        const auto at = static_cast<size_t>(special);
        return at < Makers.size() ? Makers[at](worker) : nullptr;
    };
    Skills::Present = &UIPlaySkill::Show;
}
