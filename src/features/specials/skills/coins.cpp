// Skills that bring coins.
#include <algorithm>
#include <cmath>

#include "app/screens/main_game_scene.h"
#include "app/screens/requests/specials.h"
#include "app/services/audio_manager.h"
#include "app/services/config_camera.h"
#include "features/specials/skills/lights.h"
#include "features/specials/skills/signs.h"
#include "features/specials/skills/skills.h"
#include "platform/drawing/particles.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/registries.h"
#include "restaurant/people/chef.h"
#include "save/purse/currency_utils.h"
#include "tables/config.h"

namespace {
// The measure that the payouts below scale with: they multiply it by a rate and add a fixed base,
// so a skill pays its base even when this is 0.
double Income() {
    return Registry::Machines.AllCurrency();
}
std::vector<Human*> GuestsInside() {
    std::vector<Human*> guests;
    for (ICustomer* guest : Registry::Customers.Get(true, 9999))
        guests.push_back(guest->GetTransform().Get<Human>());
    return guests;
}

const SkillLight Rosy{
    Color::Hex(0x5A1438), Color::Hex(0x7A2A58), {Color::Hex(0xFF9CC8), Color::Hex(0xFFD3DF)}};
}  // namespace

// A chef aims at other chefs, any other type at guests. Both searches are centred on the worker,
// and `most` caps the result, which may be empty.
std::vector<Human*> Targets(Worker& worker, float radius, float most) {
    std::vector<Human*> found;
    Vec2 here = worker.Host().Position();
    auto limit = static_cast<int>(most);
    if (worker.Data.Type == HumanType::Chef) {
        // Asks for one more than needed, as the worker may be among those found. With `most` 3 it
        // asks for 4; if the worker is one of them 3 remain, and if not the size test stops at 3.
        for (Chef* chef : Registry::Chefs.Get(here, radius, limit + 1))
            if (chef != &worker && static_cast<float>(found.size()) < most) found.push_back(chef);
    } else {
        for (ICustomer* guest : Registry::Customers.Get(here, radius, limit))
            found.push_back(guest->GetTransform().Get<Human>());
    }
    return found;
}

// --- Velmont.

SpecialSkill0::SpecialSkill0(Worker& worker) : BaseSkill(worker) {
    value = static_cast<float>(Config().ValueVelmont);
}

// There is no Exit here: Spill ends by showing a window, and its callback to Complete carries the
// skill on.
void SpecialSkill0::Play() {
    BaseSkill::Play();
    ShowChat(true);
    PutLight(loan, *worker, {Color::Hex(0x3A1430), Color::Hex(0x5A1F38)});
    loan.Start(Spill());
}

Routine SpecialSkill0::Spill() {
    constexpr double each = 0.4;
    ParticleRule coins{.Glyphs = {"🪙"}, .Size = 44, .Count = 6, .Life = 1, .Area = {40, 10}};
    coins.Speed = {20, -260};
    coins.Burst = 70;
    coins.Fall = 620;
    // Throws a burst every 0.4 seconds until the delay is used up. With a delay of 1 the bursts
    // come at 0, 0.4 and 0.8, and the window opens at 1.2.
    for (double waited = 0; waited < Config().TimeDelayChat; waited += each) {
        ShowEffect(worker->Host().Position() + Vec2{0.8f, 1.4f}, coins);
        co_yield Seconds(each);
    }
    // With an income of 100, a value of 2, a base of 50 and a ratio of 1.5 this offers (200 + 50)
    // * 1.5 = 375.
    MainGameScene::S()->Show<UIPopupSkill>(
        {{Id(), (Income() * value + Config().BaseVelmont) * ratioValue, {this, &BaseSkill::Complete}}});
}

// --- Threadkin.

SpecialSkill1::SpecialSkill1(Worker& worker) : BaseSkill(worker) {
    value = static_cast<float>(Config().AmountSilkThreadkin);
}

void SpecialSkill1::Play() {
    BaseSkill::Play();
    PutLight(loan, *worker, {Color::Hex(0x3A1A3C), Color::Hex(0x6A2A4A)});
    loan.Start(Tie());
}

Routine SpecialSkill1::Tie() {
    constexpr float pull = 0.7f;
    int count = 0;
    // A ratio with a fraction is rounded up to whole passes: 1 gives one, 1.5 gives two. Targets
    // are sought anew each time, so the same human may be caught and counted twice.
    for (int pass = 0; static_cast<float>(pass) < ratioValue; pass++) {
        std::vector<Human*> caught = Targets(*worker, Config().RadiusThreadkin, value);
        count += static_cast<int>(caught.size());
        // The silk takes 0.7 seconds, and a human may leave meanwhile. The plain pointers mustn't
        // be used after the wait, so `caught` is emptied and filled again from these Refs. Those
        // who left still count towards the coins.
        std::vector<Ref<Human>> tied(caught.begin(), caught.end());
        for (Human* human : caught)
            PutLine(loan, worker->Host(), human->Host(), LineLook::SilkThreadkin, pull);
        co_yield Seconds(pull);
        caught.clear();
        for (const Ref<Human>& human : tied) {
            if (!human) continue;
            PutSign(loan, human->Host(), {44, -190}, "💢", 50);
            caught.push_back(human);
        }
        ShowChat(false, caught);
    }
    // Three caught at a rate of 0.5 give 1.5 times the income; nobody caught gives the separate
    // plain rate. The ratio isn't applied here, since it has already set the number of passes.
    const double each =
        count > 0 ? Config().RateSilkCurrencyThreadkin * count : Config().RateCurrencyThreadkin;
    co_yield Seconds(Config().TimeDelayChat);
    MainGameScene::S()->Show<UIPopupSpider>(
        {{Id(), Income() * each + Config().BaseCurrencyThreadkin, {this, &BaseSkill::Complete}}});
}

// Neither Play nor Tie calls Exit, so the skill is stopped here, once the window has been
// answered.
void SpecialSkill1::Complete() {
    BaseSkill::Complete();
    Stop();
}

// --- Duskwing.

SpecialSkill2::SpecialSkill2(Worker& worker) : BaseSkill(worker) {
    value = Config().RateCurrencyDuskwing;
}

void SpecialSkill2::Play() {
    BaseSkill::Play();
    ShowChat(true);
    loan.Aside(*worker, [this] {
        PutLight(loan, *worker, {.Top = Color::Hex(0x141038), .Bottom = Color::Hex(0x2C2260), .Stage = true});
        PutSign(loan, worker->Host(), {0, -480}, "🌕", 120);
        worker->Anim.SetAnim("Skill", true, false);
        Exit(false);
    });
}

// The coins are paid at the end of the skill and from the income of that moment, not from the
// income when it began.
void SpecialSkill2::Stop() {
    BaseSkill::Stop();
    Earn(Id(), (Config().BaseCurrencyDuskwing + Income() * value) * ratioValue, worker->Host());
}

// --- Marenka.

SpecialSkill4::SpecialSkill4(Worker& worker) : BaseSkill(worker) {
    value = Config().RateCurrencyMarenka;
}

// Runs as a chain: the window, then the camera, then the song. The links go through loan.Then,
// which ties them to this play of the skill.
void SpecialSkill4::Play() {
    BaseSkill::Play();
    MainGameScene::S()->Show<UIPopupMarenka>({Id(), loan.Then<>([this] { MoveY(); })});
}

void SpecialSkill4::MoveY() {
    std::vector<Human*> guests = GuestsInside();
    // With no guests there is no height to move to, so the song starts at once.
    if (guests.empty()) return Sing();
    float height = 0;
    // Adds up the mean height of the guests: for heights 2 and 4 it is 1 + 2 = 3.
    for (Human* guest : guests) height += guest->Host().Position().y / static_cast<float>(guests.size());
    ConfigCamera::S()->MoveY(height, loan.Then<>([this] { Sing(); }));
}

// Everyone inside gets a heart, but only the first part of the list speaks. At a ratio of 0.5,
// five guests give 2.5 and so 2 speakers, seven give 3.5 and so 4. The ratio must not exceed 1, or
// resize would add null pointers.
void SpecialSkill4::Sing() {
    std::vector<Human*> guests = GuestsInside(), speak = guests;
    // nearbyint: a half is rounded to the even number.
    speak.resize(
        static_cast<size_t>(std::nearbyint(Config().RatioChatMarenka * static_cast<double>(guests.size()))));
    PutLight(loan, *worker,
             {.Top = Color::Hex(0x10305C),
              .Bottom = Color::Hex(0x5A2A70),
              .Tiles = {Color::Hex(0xFF8EC4), Color::Hex(0x7FE4FF), Color::Hex(0xB58BEA)},
              .Stage = false});
    PutSign(loan, worker->Host(), {70, -200}, "🎶", 70);
    for (Human* guest : guests) loan.Start(Charm(guest));
    loan.Silence();
    ShowChat(false, speak);  // breaks the silence
    AudioManager::Play("Taper");
    Exit(false);
}

// The guest is taken as a Ref by value, because the routine lives on after the loop in Sing. The
// heart gives way to a coin after the cool-down, and either the heart or the guest may be gone by
// then.
Routine SpecialSkill4::Charm(Ref<Human> guest) {
    Object& heart = PutSign(loan, guest->Host(), {0, -215}, "💜", 62);
    Ref<Object> shown = &heart;
    co_yield Seconds(Config().CoolDownCoinMarenka);
    if (shown) shown->Destroy();
    if (guest) PutSign(loan, guest->Host(), {0, -215}, "🪙", 62);
}

// Counts the guests who are inside at the end, not those who heard the start. With a base of 10,
// an income of 100, a value of 0.1, three guests and a ratio of 1 this pays 40; with none it pays
// the base times the ratio.
void SpecialSkill4::Stop() {
    BaseSkill::Stop();
    double guests = static_cast<double>(GuestsInside().size());
    Earn(Id(), (Config().BaseCurrencyMarenka + Income() * guests * value) * ratioValue, worker->Host());
}

// --- Tumbo.

SpecialSkill14::SpecialSkill14(Worker& worker) : BaseSkill(worker) {
    value = Config().RateCurrencyTumbo;
}

void SpecialSkill14::Play() {
    BaseSkill::Play();
    // Fixed when the skill starts, so what TakeCoin pays doesn't follow the income while the drum
    // stands there.
    coins = (Config().BaseCurrencyTumbo + Income() * value) * ratioValue;
    ShowChat(true);
    PutLight(loan, *worker,
             {Color::Hex(0x5C1A0A), Color::Hex(0x7A2A10), {Color::Hex(0xFFC83A), Color::Hex(0xFF7A4F)}});
    PutDrum(loan, worker->Host(), loan.Then<>([this] { TakeCoin(); }));
    Exit(false);
}

void SpecialSkill14::TakeCoin() {
    Earn(Id(), coins, worker->Host());
}

// --- Amory.

SpecialSkill21::SpecialSkill21(Worker& worker) : BaseSkill(worker) {
    value = static_cast<float>(Config().AmountArrowCupid);
}

void SpecialSkill21::Play() {
    BaseSkill::Play();
    // The keys are addresses of boxes, so entries of an earlier play mustn't linger: a new box
    // could get the same address.
    closed.clear();
    loan.Aside(*worker, [this] {
        PutLight(loan, *worker, Rosy.OnStage());
        worker->Anim.SetAnim("Skill", true, false);
        loan.Start(Volleys());
    });
}

// As with the silk, the ratio is rounded up to whole volleys and each seeks its targets anew.
// Humans who left during the flight are dropped before the boxes are put down.
Routine SpecialSkill21::Volleys() {
    constexpr float flight = 0.7f;
    for (int volley = 0; static_cast<float>(volley) < ratioValue; volley++) {
        std::vector<Human*> hit = Targets(*worker, Config().RadiusCupid, value);
        for (Human* human : hit) PutLine(loan, worker->Host(), human->Host(), LineLook::ArrowCupid, flight);
        std::vector<Ref<Human>> targets(hit.begin(), hit.end());
        co_yield Seconds(flight);
        hit.clear();
        for (const Ref<Human>& human : targets)
            if (human) hit.push_back(human);
        ShowChat(false, hit);
        for (Human* human : hit) {
            const Object& box = PutBox(loan, human->Host().Position() + Vec2{0.5f, 0},
                                       loan.Then<Object&>([this](Object& tapped) { Open(tapped); }));
            // Each box holds the full share of the income, while the base is split among those
            // hit: a base of 90 over three boxes adds 30 to each. The loop runs only when `hit`
            // has somebody in it, so the division is never by zero.
            closed[&box] = Income() * Config().RateArrowCurrencyCupid +
                           Config().BaseCurrencyCupid / static_cast<double>(hit.size());
        }
    }
    // The stage act is over: the worker is freed, and the same colours without a stage replace the
    // first light for the rest of the skill.
    loan.Free(*worker);
    PutLight(loan, *worker, Rosy);
    Exit(false);
}

void SpecialSkill21::Open(Object& box) {
    // Taking the entry out of the map is what makes a box pay once. It also keeps Stop from
    // counting an opened box again.
    const auto in = closed.extract(&box);
    if (!in) return;  // tapped twice
    Earn(Id(), in.mapped(), box);
    ShowEffect(box.Position() + Vec2{0, 0.6f}, ParticleRule::Hearts());
    box.Destroy();
}

// Boxes that nobody has opened when the skill ends are paid all the same.
void SpecialSkill21::Stop() {
    BaseSkill::Stop();
    double coins = 0;
    // The map is emptied before the sum is made, so these boxes can't be paid a second time by a
    // late tap or another Stop.
    for (const auto& [box, in] : std::exchange(closed, {})) coins += in;
    // Nothing was left closed, so no window is shown.
    if (coins <= 0) return;
    Hold();
    MainGameScene::S()->Show<UIPopupSpider>({{Id(), coins, {this, &BaseSkill::Complete}}});
}
