#pragma once

#include "game/system/Services/Entity.h"
#include "game/system/Services/Reference.h"

namespace kickvane {

// What a panel is opened with. The panel gives it back with Release once it has read it.
class IPanelArgs : public IReference {
public:
    void Release();
};

// Base of the framework's panels. The template of a panel is named like its class, and carries it on its root object.
class UIPanelEntity : public EntityMono {
public:
    static constexpr float UIContentTopOffset = 90;

    bool IsInit = false;
    bool IsPopUpSequence = false;  // opened by the popup sequence

    // Overrides call the base first.
    virtual void OnInit(IPanelArgs* args);  // the first time
    virtual void OnOpen(IPanelArgs* /*args*/) {}
    virtual void OnClose(bool fromStack, IPanelArgs* args);
    virtual void OnRecycle(IPanelArgs* /*args*/) {}
    virtual void Close();
    // The back key closes it. False when the key isn't meant for it.
    virtual bool TakeBack();

    // Work that ends when the panel closes.
    FlowGroup& OpenFlows() { return m_openFlows; }
    engine::SceneObject* UIContent() const { return m_UIContent; }

    void DescribeFields(engine::FieldList& fields) override;

private:
    engine::Ref<engine::SceneObject> m_UIContent;
    bool m_enableUIContentTopOffset = false;  // keeps the content clear of the upper edge
    FlowGroup m_openFlows;
};

}  // namespace kickvane
