#pragma once

#include <string>
#include <typeinfo>

namespace kickvane {

// Names of classes as messages and addresses use them: "kickvane::LoginPanel" and "LoginPanel".
const std::string& FullClassName(const std::type_info& type);
const std::string& ShortClassName(const std::type_info& type);

template <typename T>
const std::string& FullClassName() {
    return FullClassName(typeid(T));
}
template <typename T>
const std::string& ShortClassName() {
    return ShortClassName(typeid(T));
}

}  // namespace kickvane
