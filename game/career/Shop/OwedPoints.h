#pragma once

#include <algorithm>
#include <string>

#include "engine/core/Text.h"
#include "engine/storage/Settings.h"
#include "game/system/Saving/ShopKeys.h"

namespace kickvane {

// What a drink gave and he has not shared out. It is stored, so that a game that ends meanwhile takes none of it.
struct OwedPoints {
    int skill = 0, social = 0;
    std::string drink;

    static OwedPoints Load() {
        const auto parts = engine::Split(engine::Settings::GetText(PlayerPrefKeys::DRINK_POINTS_OWED()) + ",,", ',');
        const auto points = [&](std::size_t part) { return std::clamp(engine::ToInt(parts[part]), 0, 20); };
        return {points(0), points(1), parts[2]};
    }
    void Save() const {
        engine::Settings::SetText(PlayerPrefKeys::DRINK_POINTS_OWED(),
                                  engine::format("{},{},{}", skill, social, drink));
    }
    void Add() const {
        const OwedPoints before = Load();
        OwedPoints{before.skill + skill, before.social + social, drink}.Save();
    }
};

}  // namespace kickvane
