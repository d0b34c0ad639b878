// Preloaded into a program, this ends it as soon as its first picture is on the screen.
#include <GLES2/gl2.h>
#include <unistd.h>

struct SDL_Window;

extern "C" void SDL_GL_SwapWindow(SDL_Window*) {
    glFinish();
    _exit(42);
}
