#pragma once

#include <epoxy/gl.h>

#include <string>
#include <string_view>

#include "engine/core/Math.h"

// OpenGL with a memory for what is bound, so that nothing is bound twice. For this folder only.
namespace engine::gl {

bool IsReady();
void SetReady(bool ready);
void ForgetBindings();

void UseProgram(unsigned program);
void BindTexture(int unit, unsigned texture);
// So that the calls that change a texture mean this one.
void EditTexture(unsigned texture);
void BindArray(unsigned array);
void BindFrameBuffer(unsigned frameBuffer, int width, int height);
unsigned BoundFrameBuffer();

enum class Blend { None, Over, Add, Covered };  // the last: alpha is the share of the pixel's samples that it takes
void SetBlend(Blend blend);                     // colours are multiplied by alpha already
struct DepthUse {
    bool test = true, write = true;
    bool operator==(const DepthUse&) const = default;
};
void SetDepth(DepthUse use);
enum class Cull { None, Back, Front };
void SetCull(Cull cull);
void SetScissor(const Rect& pixels);
void ClearScissor();

void DeleteTexture(unsigned texture);
void DeleteFrameBuffer(unsigned frameBuffer);
void DeleteRenderBuffer(unsigned buffer);
void DeleteArray(unsigned array);
void DeleteBuffer(unsigned buffer);

// OpenGL takes places in its buffers as if they were pointers.
const void* PlaceInBuffer(std::size_t bytes);

// Program from GLSL without the version line. Throws with the compiler's words when it does not compile.
unsigned MakeProgram(std::string_view name, const std::string& vertex, const std::string& fragment);

// Frees what the driver keeps to make programs. It comes back, in its time, with the next one.
void ReleaseCompiler();

// Something to draw into that has several samples a pixel when asked for.
class Target {
public:
    Target() = default;
    Target(const Target&) = delete;
    Target& operator=(const Target&) = delete;
    ~Target() { Free(); }
    void Resize(int width, int height, int samples, bool depth, unsigned format = GL_RGBA8);
    void Free();
    void Bind() const { BindFrameBuffer(m_frameBuffer, m_width, m_height); }
    unsigned FrameBuffer() const { return m_frameBuffer; }
    unsigned Texture() const { return m_texture; }  // 0 with several samples
    int Width() const { return m_width; }
    int Height() const { return m_height; }

private:
    int m_width = 0, m_height = 0, m_samples = 0;
    unsigned m_frameBuffer = 0, m_texture = 0, m_color = 0, m_depth = 0;
};

}  // namespace engine::gl
