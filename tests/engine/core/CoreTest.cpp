#include <gmock/gmock.h>

#include "engine/core/Clock.h"
#include "engine/core/Color.h"
#include "engine/core/Curve.h"
#include "engine/core/Event.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "tests/support/Cost.h"
#include "tests/support/Variable.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct Listener : Trackable {
    std::vector<int> heard;
    Event<int>* event = nullptr;
    Listener* other = nullptr;
    void Hear(int value) { heard.push_back(value); }
    void DropOther(int) { event->Remove(other, &Listener::Hear); }
    void AddOther(int) { event->Add(other, &Listener::Hear); }
    void DeleteOther(int) {
        delete other;
        other = nullptr;
    }
};

TEST(EventTest, HandlersMayChangeTheListWhileItRuns) {
    Event<int> event;
    Listener first, second;
    first.event = &event;
    first.other = &second;
    event.Add(&first, &Listener::DropOther);
    event.Add(&second, &Listener::Hear);
    event(1);
    EXPECT_THAT(second.heard, ElementsAre()) << "removed before its turn";
    event.Remove(&first, &Listener::DropOther);
    event.Add(&first, &Listener::AddOther);
    event(2);
    EXPECT_THAT(second.heard, ElementsAre()) << "added during the run";
    event(3);
    EXPECT_THAT(second.heard, ElementsAre(3));
}

TEST(EventTest, DestroyedOwnersAreNotCalled) {
    Event<int> event;
    Listener first;
    first.other = new Listener;
    event.Add(&first, &Listener::DeleteOther);
    event.Add(first.other, &Listener::Hear);
    EXPECT_EQ(event.Count(), 2);
    event(1);
    EXPECT_EQ(event.Count(), 1);
    EXPECT_EQ(event.FirstOwner(), &first);
}

TEST(EventTest, OneThatIsNeverCalledForgetsOwnersThatHaveGone) {
    Event<int> event;
    const auto kept = std::make_shared<int>();
    for (int i = 0; i < 1000; ++i) {
        Listener owner;
        event.Add(&owner, [kept](int) {});
    }
    EXPECT_LT(kept.use_count(), 10);
}

TEST(EventTest, TheEventItselfMayGoWhileItRuns) {
    auto event = std::make_unique<Event<>>();
    int calls = 0;
    event->Add([&] { event.reset(); });
    event->Add([&] { ++calls; });
    (*event)();
    EXPECT_EQ(calls, 0);
}

TEST(RefTest, ReadsAsNoneOnceTheObjectIsGone) {
    Ref<Listener> ref;
    {
        Listener listener;
        ref = &listener;
        EXPECT_EQ(ref.Get(), &listener);
    }
    EXPECT_EQ(ref.Get(), nullptr);
    const Ref<Listener> copy = ref;
    EXPECT_FALSE(copy);
}

TEST(TextTest, LengthsCountUtf16UnitsAndNeverSplitAPair) {
    EXPECT_EQ(TextLength("Müller⚽🏆"), 9);
    EXPECT_EQ(TextStart("ab🏆cd", 3), "ab");
    EXPECT_EQ(TextStart("ab🏆cd", 4), "ab🏆");
}

TEST(TextTest, BytesThatAreNoUtf8ReadAsOneSignEach) {
    for (const char* text : {"\xE9", "\xC0\x80", "\xE0\x80\x80", "\xED\xA0\x80", "\xF4\x90\x80\x80", "\xE2\x82"})
        EXPECT_EQ(CodePoints(text), std::u32string(std::strlen(text), 0xFFFD)) << text;
}

TEST(TextTest, NumbersAreRoundedAsTheRulesSay) {
    EXPECT_EQ(RoundToEven(2.5), 2);
    EXPECT_EQ(RoundToEven(3.5), 4);
    EXPECT_EQ(FixedText(0.15, 1), "0.2");
    EXPECT_EQ(FixedText(-2.5, 0), "-3");
    EXPECT_EQ(ShortestText(7.5F), "7.5");
    EXPECT_EQ(ShortestText(10.0F), "10");
    EXPECT_EQ(ToInt("12x", -1), -1);
    EXPECT_EQ(ToInt("2147483647"), 100'000'000);
    EXPECT_FLOAT_EQ(ToFloat(" 2.5 "), 2.5F);
}

TEST(TextTest, ReplacesEveryPlaceOnceAndInOneGo) {
    EXPECT_EQ(ReplaceAll("$ of $", "$", "$$"), "$$ of $$");
    EXPECT_EQ(ReplaceAll("aaa", "aa", "b"), "ba");
    EXPECT_EQ(ReplaceAll("as it was", "", "b"), "as it was");
    const Cost cost;
    const std::string after(8'000'000, ' ');
    EXPECT_EQ(ReplaceAll(std::string(20'000, '$') + after, "$", "the division").size(), 240'000 + after.size());
    EXPECT_LT(cost.Seconds(), 1);
}

TEST(DateTimeTest, WritesAndReadsTheFixedForm) {
    const DateTime date = DateTime::Of(2017, 2, 28, 23, 59, 58, 7);
    EXPECT_EQ(date.Text(true), "02/28/2017 23:59:58.007");
    EXPECT_EQ(DateTime::Parse(date.Text(true)), date);
    EXPECT_EQ((date + TimeSpan::Seconds(2)).Text(), "03/01/2017 00:00:00");
    EXPECT_EQ(DateTime::Of(1, 1, 1).ticks, 0);
    EXPECT_EQ(DateTime::Of(2026, 12, 26).DayOfWeek(), 6);
    for (const char* wrong : {"", "02/30/2017 00:00:00", "2/3/2017 00:00:00", "02/03/2017 25:00:00", "02/03/2017"})
        EXPECT_FALSE(DateTime::Parse(wrong)) << wrong;
}

TEST(ClockTest, FollowsHimIntoAnotherTimeZone) {
    for (const auto& [name, hours] : {std::pair{"JST-9", 9}, {"EST5", -5}}) {
        const Variable zone("TZ", name);
        EXPECT_NEAR((Clock::Now() - Clock::UtcNow()).TotalHours(), hours, 0.01);
    }
}

TEST(RandomTest, BoundsAndSeeds) {
    RandomStream stream(7), same(7);
    bool lowest = false;
    for (int i = 0; i < 1000; ++i) {
        const int value = stream.Int(-2, 2);
        EXPECT_EQ(value, same.Int(-2, 2));
        EXPECT_TRUE(value >= -2 && value < 2);
        lowest |= value == -2;
    }
    EXPECT_TRUE(lowest);
    EXPECT_EQ(stream.Int(5, 5), 5);
    EXPECT_EQ(stream.Int(5, 1), 5);
}

TEST(OrderedMapTest, KeepsTheOrderOfInsertion) {
    OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}, {"c", 3}};
    map["b"] = 9;
    map.Erase("a");
    map["a"] = 4;
    std::vector<std::string> keys;
    for (const auto& [key, value] : map) keys.push_back(key);
    EXPECT_THAT(keys, ElementsAre("b", "c", "a"));
    EXPECT_EQ(map.At("b"), 9);
    EXPECT_EQ(map.Find("x"), nullptr);
}

TEST(MathTest, SpaceIsLeftHanded) {
    const Vector3 right = Quaternion::Yaw(90) * Forward;
    EXPECT_NEAR(right.x, 1, 1e-5);
    for (const Vector3 angles : {Vector3{10, 200, 30}, Vector3{-40, 5, 170}, Vector3{0, 90, 0}}) {
        const Quaternion turned = Quaternion::Euler(angles), again = Quaternion::Euler(turned.EulerAngles());
        EXPECT_NEAR(AngleBetween(turned, again), 0, 0.1);
    }
    const Quaternion look = Quaternion::LookAlong({1, 2, -3});
    EXPECT_NEAR(AngleBetween(look * Forward, {1, 2, -3}), 0, 0.1);
    const Matrix4 place = Matrix4::Place({1, 2, 3}, Quaternion::Euler({10, 20, 30}), {2, 3, 4});
    const Vector3 back = place.Inverse().Point(place.Point({5, 6, 7}));
    EXPECT_NEAR(Distance(back, {5, 6, 7}), 0, 1e-3);
}

TEST(CurveTest, ReadsAndEvaluates) {
    const auto curve = Curve::Parse("0:0 0.5:0.8 1:1");
    ASSERT_TRUE(curve);
    EXPECT_FLOAT_EQ(curve->At(-1), 0);
    EXPECT_FLOAT_EQ(curve->At(0.5F), 0.8F);
    EXPECT_FLOAT_EQ(curve->At(2), 1);
    EXPECT_FLOAT_EQ(Curve::Parse("linear")->At(0.25F), 0.25F);
    for (const char* wrong : {"", "0:0 x:1", "1:0 0:1", "0", "0:0 1:2e9"}) EXPECT_FALSE(Curve::Parse(wrong)) << wrong;

    const BezierPath path = BezierPath::Through({{0, 0, 0}, {10, 0, 0}, {20, 0, 0}});
    EXPECT_NEAR(path.Length(), 20, 0.01);
    EXPECT_NEAR(path.PointAtLength(5).x, 5, 0.05);
    EXPECT_NEAR(path.NearestLength({7, 3, 0}), 7, 0.05);
}

TEST(ColorTest, ReadsEveryForm) {
    EXPECT_EQ(Color::Parse("#FF8B01FF")->Text(), "#FF8B01FF");
    EXPECT_EQ(Color::Parse("#f00")->Text(), "#FF0000FF");
    EXPECT_EQ(Color::Parse("Orange")->Text(), "#FFA500FF");
    for (const char* wrong : {"", "#12", "#GGGGGG", "nocolour"}) EXPECT_FALSE(Color::Parse(wrong)) << wrong;
}

}  // namespace
}  // namespace engine
