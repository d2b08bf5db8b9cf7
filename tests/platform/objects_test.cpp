#include <gtest/gtest.h>

#include "platform/engine.h"
#include "platform/log.h"
#include "platform/routine.h"
#include "platform/scenes.h"
#include "platform/time.h"

namespace {
std::string heard;

// Writes down what it hears, and may act on it.
struct Witness : Component {
    explicit Witness(std::string name, int order = 0) : Name(std::move(name)), Order(order) {}
    std::string Name;
    int Order;
    std::function<void(char)> Act;

    int StartOrder() const override { return Order; }
    void Hear(char what) {
        heard += Name + what + " ";
        if (Act) Act(what);
    }
    void OnCreate() override { Hear('c'); }
    void OnEnable() override { Hear('e'); }
    void OnStart() override { Hear('s'); }
    void OnFrame() override { Hear('f'); }
    void OnDisable() override { Hear('d'); }
    void OnDestroy() override { Hear('x'); }
};

struct Objects : testing::Test {
    Objects() {
        Engine::Reset();
        Log::ClearErrors();
        heard.clear();
    }
    ~Objects() override { Engine::Reset(); }

    static std::string Heard() { return std::exchange(heard, {}); }
    static Witness* Add(std::string name, Object* parent = nullptr, std::function<void(char)> act = {}) {
        auto* object = Object::New(name, parent, false);
        auto* witness = object->Add<Witness>(name);
        witness->Act = std::move(act);
        object->SetActive(true);
        return witness;
    }
    static void Build(std::function<void(Object&)> build) {
        auto kept = std::make_shared<std::function<void(Object&)>>(std::move(build));
        Scenes::SetSource([kept](const std::string& name) -> std::unique_ptr<Scenes::Source> {
            if (name == "none") return nullptr;
            return std::make_unique<Scenes::Source>(Scenes::Source{{}, *kept});
        });
    }
};
}  // namespace

TEST_F(Objects, HearTheirCallbacksInOrder) {
    Build([](Object& root) {
        auto* a = Object::New("a", &root);
        a->Add<Witness>("a", 10);
        Object::New("b", a)->Add<Witness>("b");
        Object::New("off", &root, false)->Add<Witness>("off");
    });
    Scenes::Load("map");
    EXPECT_EQ(Heard(), "");
    Engine::Step();
    EXPECT_EQ(Heard(), "ac ae bc be bs as af bf ");
    Scenes::FindObject("off")->SetActive(true);
    EXPECT_EQ(Heard(), "offc offe ");
    Scenes::FindObject("a")->SetActive(false);
    Engine::Step();
    EXPECT_EQ(Heard(), "ad bd offs offf ");
    Scenes::Load("next");
    Engine::Step();
    EXPECT_EQ(Heard().substr(0, 15), "offd ax bx offx");
}
