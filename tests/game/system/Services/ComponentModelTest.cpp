#include <gtest/gtest.h>

#include "game/system/Services/Entity.h"
#include "tests/support/ExpectedLog.h"

namespace kickvane {
namespace {

std::vector<std::string> g_events;

struct Piece : ServiceComponent {
    std::string name;
    void OnAcquire(const std::any& userData) override {
        ServiceComponent::OnAcquire(userData);
        name = userData.has_value() ? std::any_cast<std::string>(userData) : "";
    }
    void Dispose() override {
        ServiceComponent::Dispose();
        g_events.push_back("end " + name);
    }
};
struct OtherPiece : Piece {};
struct Service : ServiceComponent, ISingleton {};

class ComponentModelTest : public testing::Test {
protected:
    void SetUp() override {
        ComponentFactory::Reset();
        g_events.clear();
    }
    void TearDown() override { ComponentFactory::Reset(); }
};

TEST_F(ComponentModelTest, ReleasedInstancesAreUsedAgainOldestFirstUnderNewNumbers) {
    Piece* first = ComponentFactory::Acquire<Piece>(std::string("a"));
    Piece* second = ComponentFactory::Acquire<Piece>(std::string("b"));
    EXPECT_EQ(first->Id(), 1);
    EXPECT_EQ(second->Id(), 2);
    ComponentFactory::Release(second);
    ComponentFactory::Release(first);
    EXPECT_TRUE(first->IsDisposed());
    EXPECT_NE(static_cast<Piece*>(ComponentFactory::Acquire<OtherPiece>()), second);
    Piece* again = ComponentFactory::Acquire<Piece>(std::string("c"));
    EXPECT_EQ(again, second);
    EXPECT_EQ(again->Id(), 4);
    EXPECT_EQ(again->name, "c");
    EXPECT_THROW(ComponentFactory::Release(first), std::logic_error);  // twice
    EXPECT_THROW(ComponentFactory::Release(nullptr), std::invalid_argument);
}

TEST_F(ComponentModelTest, AnEntityReleasesItsChildrenClassByClass) {
    Entity* entity = ComponentFactory::Acquire<Entity>();
    Piece* a = entity->AddComponent<Piece>(std::string("a"));
    entity->AddComponent<OtherPiece>(std::string("x"));
    entity->AddComponent<Piece>(std::string("b"));
    EXPECT_EQ(entity->GetComponent<Piece>(), a);
    EXPECT_EQ(entity->GetComponent<Piece>(1)->name, "b");
    EXPECT_EQ(entity->GetComponent<ServiceComponent>(), nullptr);  // by exact class only
    EXPECT_THROW(entity->AddComponent(a), std::logic_error);
    entity->RemoveComponent(a, false);
    EXPECT_EQ(a->Parent, nullptr);
    EXPECT_FALSE(a->IsDisposed());
    EXPECT_THROW(entity->RemoveComponent(a, false), std::logic_error);
    entity->AddComponent(a);
    ComponentFactory::Release(entity);
    EXPECT_EQ(g_events, (std::vector<std::string>{"end b", "end a", "end x"}));
}

TEST_F(ComponentModelTest, OneSingletonPerClass) {
    Service* service = ComponentFactory::GetOrAddSingletonComponent<Service>();
    EXPECT_EQ(ComponentFactory::GetOrAddSingletonComponent<Service>(), service);
    {
        const ExpectedLog twice("Service already registered");
        EXPECT_EQ(ComponentFactory::RegisterSingletonComponent<Service>(), nullptr);
    }
    {
        const ExpectedLog same("is a singleton, returning the singleton instance");
        EXPECT_EQ(ComponentFactory::Acquire(ComponentClass::Of<Service>()), service);
    }
    EXPECT_NE(ComponentFactory::Acquire<Service>(), service);
    const ExpectedLog missing("Piece not registered");
    EXPECT_EQ(ComponentFactory::RegisterSingletonComponent<Piece>(), nullptr);
    EXPECT_EQ(ComponentFactory::GetSingletonComponent<Piece>(), nullptr);
}

}  // namespace
}  // namespace kickvane
