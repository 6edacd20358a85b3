#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

namespace kickvane {

// A copy of a template of the content packages, after at least one frame. None when it can't be loaded; the log says
// why.
engine::Task<engine::SceneObject*> InstantiateTemplate(std::string address, engine::SceneObject* parent = nullptr);
void ReleaseTemplate(const std::string& address);

}  // namespace kickvane
