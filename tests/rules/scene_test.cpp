#include "engine/scene.h"

#include "engine/renderer.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

struct Diary final : Behaviour {
    explicit Diary(std::string& text) : text(text) {}
    ~Diary() override { text += "gone "; }
    void start() override { text += "start "; }
    void frame(double) override { text += "frame "; }
    void late_frame(double) override { text += "late "; }
    std::string& text;
};

void expect_near(Vec3 a, Vec3 b)
{
    for (int i = 0; i < 3; ++i) EXPECT_NEAR(a[i], b[i], 2e-3) << "part " << i;
}

TEST(Scene, BehavioursLiveInOrder)
{
    std::string text;
    Scene scene;
    Object& object = scene.create("a");
    object.add<Diary>(text);
    object.active = false;
    scene.frame(1 / 60.0);
    EXPECT_EQ(text, "") << "an inactive object waits for its start";
    object.active = true;
    scene.frame(1 / 60.0);
    scene.frame(1 / 60.0);
    EXPECT_EQ(text, "start frame late frame late ");
    text.clear();
    scene.destroy(object.id);
    EXPECT_EQ(text, "");
    scene.frame(1 / 60.0);
    EXPECT_EQ(text, "gone ");
}

TEST(Scene, TheDestroyedAreFoundNoMore)
{
    Scene scene;
    Object& parent = scene.create("ef084(Clone)");
    const ObjectId child = scene.create("body", &parent).id;
    scene.create("ef084(Clone)").position.x = 7;
    scene.destroy(parent.id);
    EXPECT_EQ(scene.get(child), nullptr);
    EXPECT_EQ(scene.find("body"), nullptr);
    ASSERT_NE(scene.find("ef084(Clone)"), nullptr);
    EXPECT_EQ(scene.find("ef084(Clone)")->position.x, 7) << "the next one of that name";
    scene.destroy(child);
    scene.frame(0);
}

// What is made or lost during a step must not disturb it.
TEST(Scene, StepsMayChangeTheTree)
{
    struct Spawner final : Behaviour {
        Scene* scene;
        explicit Spawner(Scene* scene) : scene(scene) {}
        void frame(double) override
        {
            for (int i = 0; i < 100; ++i) scene->create("spawned", object).add<Spawner>(scene).enabled = false;
            scene->destroy(object->id);
        }
    };
    Scene scene;
    const ObjectId id = scene.create("first").id;
    scene.get(id)->add<Spawner>(&scene);
    scene.frame(0);
    EXPECT_EQ(scene.find("first"), nullptr);
    EXPECT_TRUE(scene.root().children().empty());
}

TEST(Scene, PlacesFollowTheirParents)
{
    Scene scene;
    Object& parent = scene.create("parent");
    parent.position = {10, 0, 0};
    parent.scale = {-2, 1, 1};
    parent.rotation = from_euler({0, 90, 0});
    Object& child = scene.create("child", &parent);
    child.position = {1, 2, 3};
    // The mirrored x runs along +z after a quarter turn about y, and z along +x.
    expect_near(child.world_position(), {13, 2, 2});
    scene.attach(child, nullptr);
    expect_near(child.world_position(), {1, 2, 3});
}

TEST(Turns, ApplyZThenXThenY)
{
    // (1, 0, 0) goes up with z, to the back with x, and to the right with y.
    expect_near(from_euler({90, 90, 90}) * Vec3(1, 0, 0), {1, 0, 0});
    expect_near(from_euler({0, 90, 0}) * Vec3(0, 0, 1), {1, 0, 0});
    for (const Vec3 turn : {Vec3(20, -130, 75), Vec3(-89, 10, 0), Vec3(90, 45, 0)})
        expect_near(from_euler(to_euler(from_euler(turn))) * Vec3(1, 2, 3), from_euler(turn) * Vec3(1, 2, 3));
    expect_near(look_along({0, 0, -5}) * Vec3(1, 0, 0), {-1, 0, 0});
    expect_near(look_along({0, 3, 0}) * Vec3(0, 0, 1), {0, 1, 0});
}

ClipsPtr three_clips()
{
    using Path = AnimationClip::Channel::Path;
    const auto clip = [](const char* name, float last) {
        return AnimationClip{name, 1, {{0, Path::position, {0, 0.5f, 1}, {Vec4(0), Vec4(4), Vec4(last)}}}};
    };
    return std::make_shared<std::vector<AnimationClip>>(
        std::vector{clip("idle", 0), clip("attack", 0), clip("fall", 9)});
}

TEST(Animator, PlaysWhatItsParametersAskFor)
{
    Scene scene;
    Model model{{{"bone", 1}, {"root"}}, three_clips()}; // children may come first
    Object& object = scene.instantiate(model, "figure");
    Animator& animator = *object.animator;
    constexpr Animator::Motion motions[]{{"Death", "fall"}, {"Damage", "attack"}};
    animator.motions = motions;

    scene.frame(0.25);
    EXPECT_EQ(animator.clip(), "idle");
    EXPECT_FLOAT_EQ(object.child("bone")->position.x, 2);
    animator.set_trigger("no such motion");
    EXPECT_EQ(animator.clip(), "idle");
    animator.set_trigger("Damage");
    scene.frame(0.5);
    EXPECT_EQ(animator.clip(), "attack");
    EXPECT_FLOAT_EQ(animator.time(), 0.5f);
    scene.frame(0.6);
    EXPECT_EQ(animator.clip(), "idle") << "a trigger plays once";

    animator.set_bool("Death", true);
    animator.speed = 2;
    for (int i = 0; i < 10; ++i) scene.frame(0.25);
    EXPECT_EQ(animator.clip(), "fall");
    EXPECT_FLOAT_EQ(object.child("bone")->position.x, 9) << "the fallen stay on the ground";
    animator.set_bool("Death", false);
    EXPECT_EQ(animator.clip(), "idle");
}

TEST(Animator, KeepsLastingPosesApart)
{
    const auto clip = [](const char* name, float to) {
        using Path = AnimationClip::Channel::Path;
        return AnimationClip{name, 1, {{0, Path::position, {0, 1}, {Vec4(0), Vec4(to, 0, 0, 0)}}}};
    };
    Scene scene;
    Model model{{{"weapon1", 1}, {"root"}},
                std::make_shared<std::vector<AnimationClip>>(
                    std::vector{clip("idle", 0), clip("auto", 0), clip("weak", 0), clip("fall", 9), clip("rise", 1),
                                clip("win", 1), clip("cheer", 0), clip("win weapon1", 1)})};
    Animator& animator = *scene.instantiate(model, "figure").animator;
    constexpr Animator::Motion motions[]{
        {"Reset", ""}, {"Win", "win", "cheer"}, {"Auto", "auto"}, {"Dying", "weak"}, {"Death", "fall", "rise"}};
    animator.motions = motions;

    animator.set_bool("Dying", true);
    animator.set_bool("Auto", true);
    EXPECT_EQ(animator.clip(), "weak") << "the later one in the list counts";
    animator.set_bool("Dying", false);
    EXPECT_EQ(animator.clip(), "auto");
    animator.set_bool("Death", true);
    animator.set_bool("Auto", false);
    EXPECT_EQ(animator.clip(), "fall");
    animator.set_bool("Death", false);
    EXPECT_EQ(animator.clip(), "rise");
    scene.frame(1.1);
    EXPECT_EQ(animator.clip(), "idle");

    animator.set_int("weapon", 1);
    animator.set_trigger("Win");
    EXPECT_EQ(animator.clip(), "win weapon1");
    scene.frame(1.1), scene.frame(5);
    EXPECT_EQ(animator.clip(), "cheer") << "it goes on";
    animator.set_trigger("Reset");
    EXPECT_EQ(animator.clip(), "idle");
}

TEST(Tween, ReachesItsEnd)
{
    Tween tween{Vec4(0), Vec4(10), 2, 0, find_ease("easeOutExpo")};
    tween.step(1);
    EXPECT_GT(tween.value().x, 9);
    EXPECT_FALSE(tween.arrived());
    tween.step(1);
    EXPECT_EQ(tween.value().x, 10);
    EXPECT_TRUE(tween.arrived());
    EXPECT_EQ((Tween{Vec4(0), Vec4(10), 0}).value().x, 10) << "no time: at once";
    EXPECT_FLOAT_EQ((Tween{Vec4(0), Vec4(10), 2, 3, Ease::linear, true}).value().x, 5) << "on its way back";
}

}
