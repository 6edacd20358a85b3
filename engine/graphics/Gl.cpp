#include "engine/graphics/Gl.h"

#include <array>
#include <ctime>
#include <stdexcept>
#include <utility>

#include "engine/core/Text.h"
#include "engine/graphics/ChipCounts.h"

double engine::ThreadMs() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

namespace engine::gl {
namespace {

struct Bound {
    unsigned program = 0, array = 0, frameBuffer = 0;
    int width = -1, height = -1, unit = -1, blend = -1, cull = -1, depth = -1, scissor = -1;
    std::array<unsigned, 16> textures{};
};
Bound g_bound;
bool g_ready = false;

unsigned Compile(std::string_view name, unsigned kind, const std::string& source) {
    const std::string text = "#version 330 core\n" + source;
    const char* start = text.c_str();
    const unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    int fine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
    if (!fine) {
        char words[2048] = {};
        glGetShaderInfoLog(shader, sizeof words - 1, nullptr, words);
        throw std::runtime_error(format("the shader {} does not compile: {}", name, words));
    }
    return shader;
}

}  // namespace

bool IsReady() { return g_ready; }
void SetReady(bool ready) {
    g_ready = ready;
    ForgetBindings();
}
void ForgetBindings() { g_bound = {}; }

void UseProgram(unsigned program) {
    if (g_bound.program == program) return;
    g_bound.program = program;
    glUseProgram(program);
}

void BindTexture(int unit, unsigned texture) {
    if (g_bound.textures[std::size_t(unit)] == texture) return;
    g_bound.textures[std::size_t(unit)] = texture;
    if (g_bound.unit != unit) {
        g_bound.unit = unit;
        glActiveTexture(GL_TEXTURE0 + unsigned(unit));
    }
    glBindTexture(GL_TEXTURE_2D, texture);
}

void EditTexture(unsigned texture) {
    BindTexture(0, texture);
    if (std::exchange(g_bound.unit, 0) != 0) glActiveTexture(GL_TEXTURE0);
}

void BindArray(unsigned array) {
    if (g_bound.array == array) return;
    g_bound.array = array;
    glBindVertexArray(array);
}

void BindFrameBuffer(unsigned frameBuffer, int width, int height) {
    if (g_bound.frameBuffer != frameBuffer || g_bound.width < 0) {
        g_bound.frameBuffer = frameBuffer;
        glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
    }
    g_bound.width = width;
    g_bound.height = height;
    glViewport(0, 0, width, height);
}

unsigned BoundFrameBuffer() { return g_bound.frameBuffer; }

void SetBlend(Blend blend) {
    if (g_bound.blend == int(blend)) return;
    g_bound.blend = int(blend);
    if (blend == Blend::Covered)
        glEnable(GL_SAMPLE_ALPHA_TO_COVERAGE);
    else
        glDisable(GL_SAMPLE_ALPHA_TO_COVERAGE);
    if (blend == Blend::None || blend == Blend::Covered) {
        glDisable(GL_BLEND);
        return;
    }
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, blend == Blend::Over ? GL_ONE_MINUS_SRC_ALPHA : GL_ONE);
}

void SetDepth(DepthUse use) {
    const int code = (use.test ? 1 : 0) + (use.write ? 2 : 0);
    if (g_bound.depth == code) return;
    g_bound.depth = code;
    if (use.test || use.write)
        glEnable(GL_DEPTH_TEST);
    else
        glDisable(GL_DEPTH_TEST);
    glDepthFunc(use.test ? GL_LEQUAL : GL_ALWAYS);
    glDepthMask(use.write);
}

void SetCull(Cull cull) {
    if (g_bound.cull == int(cull)) return;
    g_bound.cull = int(cull);
    if (cull == Cull::None) {
        glDisable(GL_CULL_FACE);
        return;
    }
    glEnable(GL_CULL_FACE);
    glCullFace(cull == Cull::Back ? GL_BACK : GL_FRONT);
}

void SetScissor(const Rect& pixels) {
    if (g_bound.scissor != 1) glEnable(GL_SCISSOR_TEST);
    g_bound.scissor = 1;
    glScissor(int(pixels.x), int(pixels.y), int(pixels.width), int(pixels.height));
}

void ClearScissor() {
    if (g_bound.scissor == 0) return;
    g_bound.scissor = 0;
    glDisable(GL_SCISSOR_TEST);
}

void DeleteTexture(unsigned texture) {
    if (!texture || !g_ready) return;
    for (unsigned& bound : g_bound.textures)
        if (bound == texture) bound = 0;
    glDeleteTextures(1, &texture);
}
void DeleteFrameBuffer(unsigned frameBuffer) {
    if (!frameBuffer || !g_ready) return;
    if (g_bound.frameBuffer == frameBuffer) g_bound.width = -1;
    glDeleteFramebuffers(1, &frameBuffer);
}
void DeleteRenderBuffer(unsigned buffer) {
    if (buffer && g_ready) glDeleteRenderbuffers(1, &buffer);
}
void DeleteArray(unsigned array) {
    if (!array || !g_ready) return;
    if (g_bound.array == array) g_bound.array = 0;
    glDeleteVertexArrays(1, &array);
}
void DeleteBuffer(unsigned buffer) {
    if (buffer && g_ready) glDeleteBuffers(1, &buffer);
}

const void* PlaceInBuffer(std::size_t bytes) {
    return reinterpret_cast<const void*>(bytes);  // NOLINT(performance-no-int-to-ptr)
}

unsigned MakeProgram(std::string_view name, const std::string& vertex, const std::string& fragment) {
    const double start = ThreadMs();
    const unsigned program = glCreateProgram();
    ++g_chipCounts.programs;
    std::vector<unsigned> shaders;
    for (const auto& [kind, source] :
         {std::pair(GL_VERTEX_SHADER, &vertex), std::pair(GL_FRAGMENT_SHADER, &fragment)}) {
        const unsigned shader = Compile(name, unsigned(kind), *source);
        glAttachShader(program, shader);
        shaders.push_back(shader);
    }
    glLinkProgram(program);
    for (const unsigned shader : shaders) {  // the driver would keep all that it made of their texts
        glDetachShader(program, shader);
        glDeleteShader(shader);
    }
    int fine = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &fine);
    g_chipCounts.programMs += ThreadMs() - start;
    if (!fine) {
        char words[2048] = {};
        glGetProgramInfoLog(program, sizeof words - 1, nullptr, words);
        throw std::runtime_error(format("the shader {} does not link: {}", name, words));
    }
    return program;
}

void ReleaseCompiler() {
    if (g_ready && (epoxy_gl_version() >= 41 || epoxy_has_gl_extension("GL_ARB_ES2_compatibility")))
        glReleaseShaderCompiler();
}

void Target::Resize(int width, int height, int samples, bool depth, unsigned format) {
    if (width == m_width && height == m_height && samples == m_samples) return;
    Free();
    m_width = width;
    m_height = height;
    m_samples = samples;
    glGenFramebuffers(1, &m_frameBuffer);
    BindFrameBuffer(m_frameBuffer, width, height);
    if (samples > 0) {
        glGenRenderbuffers(1, &m_color);
        glBindRenderbuffer(GL_RENDERBUFFER, m_color);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, m_color);
    } else {
        glGenTextures(1, &m_texture);
        EditTexture(m_texture);
        glTexImage2D(GL_TEXTURE_2D, 0, int(format), width, height, 0, GL_BGRA, GL_UNSIGNED_BYTE, nullptr);
        for (const unsigned side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
        for (const unsigned way : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, way, GL_LINEAR);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, m_texture, 0);
    }
    if (depth) {
        glGenRenderbuffers(1, &m_depth);
        glBindRenderbuffer(GL_RENDERBUFFER, m_depth);
        if (samples > 0)
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH_COMPONENT24, width, height);
        else
            glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, m_depth);
    }
}

void Target::Free() {
    DeleteFrameBuffer(m_frameBuffer);
    DeleteTexture(m_texture);
    DeleteRenderBuffer(m_color);
    DeleteRenderBuffer(m_depth);
    m_frameBuffer = m_texture = m_color = m_depth = 0;
    m_width = m_height = 0;
}

}  // namespace engine::gl
