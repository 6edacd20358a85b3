#pragma once

#include <memory>

namespace kickvane {

// Where the size of the screen comes from, in pixels.
class IScreen {
public:
    virtual ~IScreen() = default;
    virtual int Width() const = 0;
    virtual int Height() const = 0;
};

class NativeScreen : public IScreen {
public:
    int Width() const override;
    int Height() const override;
};

struct ScreenSystem {
    // Another provider may take the native one's place.
    inline static std::unique_ptr<IScreen> Screen = std::make_unique<NativeScreen>();
    static int Width() { return Screen->Width(); }
    static int Height() { return Screen->Height(); }
};

}  // namespace kickvane
