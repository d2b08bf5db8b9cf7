/*
 * Stands on the floor as a box and, when tapped, gives way to a worker of its kind on the same
 * place. Set names the kind and starts the lessons that OnEnable has registered, so it comes after
 * the spawn. Open makes the exchange in the stored staff and on the floor, then moves the lessons
 * on and posts OpenGiftBox.
 */
#include "restaurant/crew/gift_box.h"

#include "app/services/audio_manager.h"
#include "art/layers.h"
#include "core/observer.h"
#include "core/tutorials.h"
#include "platform/devices/store.h"
#include "platform/screen/terms.h"
#include "platform/world/clips.h"
#include "platform/world/templates.h"
#include "restaurant/crew/human_manager.h"
#include "restaurant/floor/effect.h"
#include "restaurant/floor/registries.h"
#include "restaurant/floor/tap.h"
#include "restaurant/people/worker.h"
#include "save/datasave_manager.h"
#include "save/staff/humans_save.h"
#include "tables/database_manager.h"
#include "tables/datalive_manager.h"

void GiftBox::OnCreate() {
    Host().Order = Layer::Standing;
    Host().Add<ClipPlayer>("GiftBox");
    Object* box = Object::New("box", &Host());  // stands on the host's place
    box->Place = {0, 0.52f};
    box->Size = {150, 150};
    Tap::On(*box, {this, &GiftBox::Open});
}

void GiftBox::OnEnable() {
    Host().Get<ClipPlayer>()->Play("Idle", true);
    auto& lessons = Tutorials::S();
    // Registered at each enabling, because boxes come from a pool and the hand must point at the
    // present one.
    lessons.RegisterInit(Lesson::GiftBox, {this, &GiftBox::Teach});
    // This lesson first moves the box to its configured place, so that the hand is shown there.
    lessons.RegisterInit(Lesson::HiredBox, Callback<>(this, [this] {
                             Host().SetPosition(DataManager::Live->GameConfig.PosGift);
                             Teach();
                         }));
}

void GiftBox::Set(HumanType newType) {
    type = newType;
    Tutorials::S().Init(Lesson::HiredBox);
    Tutorials::S().Init(Lesson::GiftBox);
    evtGiftBox.Raise(this);
}

void GiftBox::Teach() {
    Tutorials::S().UI().ShowHand({.Parent = &Host()});
    Tutorials::S().UI().ShowText(Terms::Translate("Tutorial/Click to appear staff"));
}

void GiftBox::Open() {
    Store::Batch batch;  // a box never goes without its worker
    auto& saved = *DataManager::Save->Human;
    // Place and level are read before the box goes and the roster changes.
    Vec2 place = Host().Position();
    int level = HumanManager::S()->HiringLevel(type);
    // First the box goes, so that the newcomer is never counted with it.
    saved.ReduceGiftBox(type);
    PoolManager::Despawn(&Host());
    Worker* worker = HumanManager::S()->SpawnWorker(type);
    worker->SetLevel(level);
    // SpawnWorker puts him at a random spawn point; this brings him to where the box stood.
    worker->TelePort(place);
    // Saved after SetLevel, so that the record holds the newcomer with his final level.
    saved.Save();
    ShowEffect(place + Vec2{0, 0.8f}, ParticleRule::Confetti());
    AudioManager::Play("OpenDish");
    Tutorials::S().Next(Lesson::HiredBox, {1});
    Tutorials::S().Next(Lesson::GiftBox, {1});
    // He may be the second of the staff, which is when the lesson on merging begins.
    HumanManager::S()->CheckTutorial7();
    // Comes last: its listeners look for a pair to merge and for a worker to take a special, and
    // he must be ready for both.
    PostEvent<EventID::OpenGiftBox>(worker);
}

void GiftBox::Draw(Painter& painter) {
    painter.Fill({0, 0}, Shape::Box({92, 20}, 10, Theme::Ink.Faded(0.16f)));
    painter.Glyph("🎁", {0, -44}, 100);
    painter.Glyph("✨", {44, -88}, 46);
}
