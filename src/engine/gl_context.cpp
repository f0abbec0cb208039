/*
 * Opens an OpenGL ES context through EGL on Mesa's surfaceless platform and makes it current;
 * destroying the object releases it.
 */
#include "engine/gl_context.h"

#include <epoxy/egl.h>

namespace engine {

namespace {

class Surfaceless final : public GlContext {
public:
    ~Surfaceless() override;
    bool open();

private:
    EGLDisplay display_ = EGL_NO_DISPLAY;
    EGLContext context_ = EGL_NO_CONTEXT;
};

bool Surfaceless::open()
{
    // Asked without a display, since support must be known before one can be had.
    if (!epoxy_has_egl() || !epoxy_has_egl_extension(EGL_NO_DISPLAY, "EGL_MESA_platform_surfaceless")) return false;
    display_ = eglGetPlatformDisplayEXT(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (display_ == EGL_NO_DISPLAY || !eglInitialize(display_, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API))
        return false;
    const EGLint version[]{EGL_CONTEXT_CLIENT_VERSION, 3, EGL_NONE};
    context_ = eglCreateContext(display_, EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version);
    // With no surface bound there is no default picture, so painting needs a frame buffer of its
    // own.
    return context_ != EGL_NO_CONTEXT && eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, context_);
}

Surfaceless::~Surfaceless()
{
    if (display_ == EGL_NO_DISPLAY) return;
    // A context still current would only be marked for deletion, so it is let go first. This also
    // tidies up after an `open` that stopped half way.
    eglMakeCurrent(display_, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
    if (context_ != EGL_NO_CONTEXT) eglDestroyContext(display_, context_);
    eglTerminate(display_);
}

}

std::unique_ptr<GlContext> make_gl_context()
{
    auto context = std::make_unique<Surfaceless>();
    return context->open() ? std::move(context) : nullptr;
}

}
