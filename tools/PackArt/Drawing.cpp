/*
 * Renders an SVG file into an Image with librsvg and cairo. Draw loads the file, takes the size
 * from its viewBox, renders onto a cairo surface and has ToImage copy the pixels out. Whatever
 * librsvg reports becomes a std::runtime_error, which Sprite::Render catches to put a placeholder
 * there.
 */
#include "Drawing.h"

#include <librsvg/rsvg.h>

#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>

namespace {

using SvgPtr = std::unique_ptr<RsvgHandle, decltype(&g_object_unref)>;

// Takes over the error. The message is copied first, because it is freed together with it.
[[noreturn]] void Throw(GError* error) {
    const std::string message = error->message;
    g_error_free(error);
    throw std::runtime_error(message);
}

SvgPtr Load(const std::filesystem::path& file) {
    GError* error = nullptr;
    SvgPtr svg(rsvg_handle_new_from_file(file.c_str(), &error), g_object_unref);
    if (!svg) Throw(error);
    return svg;
}

RsvgRectangle ViewBox(RsvgHandle* svg) {
    gboolean hasWidth, hasHeight, hasViewBox;
    RsvgLength width, height;
    RsvgRectangle box;
    rsvg_handle_get_intrinsic_dimensions(svg, &hasWidth, &width, &hasHeight, &height, &hasViewBox, &box);
    // The box is filled in only when there is a viewBox, so that has to be tested first.
    if (!hasViewBox || box.width <= 0 || box.height <= 0) throw std::runtime_error("it has no viewBox");
    return box;
}

Image ToImage(cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    Image image(cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface));
    const uint8_t* data = cairo_image_surface_get_data(surface);
    // A row of the surface may be longer than its pixels, so rows are found by the stride.
    const int stride = cairo_image_surface_get_stride(surface);
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x) {
            uint32_t argb;
            std::memcpy(&argb, data + y * stride + x * 4, 4);
            uint8_t* pixel = image.At(x, y);
            // Cairo keeps a pixel as one 32-bit number with alpha on top, so shifting works in
            // either byte order: 0x80402000 gives red 0x40, green 0x20, blue 0 and alpha 0x80. The
            // colours are already multiplied by opacity, as Image wants them.
            for (int channel = 0; channel < 3; ++channel)
                pixel[channel] = uint8_t(argb >> (16 - 8 * channel));
            pixel[3] = uint8_t(argb >> 24);
        }
    return image;
}

}  // namespace

Drawing Draw(const std::filesystem::path& file, double scale) {
    const SvgPtr svg = Load(file);
    const RsvgRectangle box = ViewBox(svg.get());
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(std::ceil(box.width * scale)),
                                   int(std::ceil(box.height * scale))),
        cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> cairo(cairo_create(surface.get()),
                                                                   cairo_destroy);
    // The surface is rounded up to whole pixels but the viewport isn't, so the scale stays exact:
    // 10.2 units at scale 2 fill 20.4 of 21 pixels.
    const RsvgRectangle viewport{0, 0, box.width * scale, box.height * scale};
    GError* error = nullptr;
    if (!rsvg_handle_render_document(svg.get(), cairo.get(), &viewport, &error)) Throw(error);
    // A viewBox that starts at (-50, -20) puts the origin at (100, 40) when the scale is 2.
    return {ToImage(surface.get()), {-box.x * scale, -box.y * scale}};
}
