/*
 * Draws rich text as pictures by calling a Java method, which answers through the native functions
 * at the end. They fill the one shared CLBitmapDC with pixels, links and padding, and the caller
 * reads them there once the call returns. CCImage_richlabel takes such a result over;
 * CCTexture2D_richlabel also keeps the text and look, so that it can be drawn again, and hands the
 * pixels on in prepare. Since the shared store holds just the latest drawing, a result must be
 * taken before the next drawing or measuring.
 */
#include "game/unopened/ui/text/CCImage_richlabel.h"

#include "engine/system/Files.h"
#include "game/base/java/JavaCall.h"

using namespace engine;

namespace {

// The code that alignmentCode gives for the centre both ways: 48 + 3.
constexpr int centred = 51;

// The list doesn't own its textures: their constructor enters them and their destructor takes them
// out.
std::vector<CCTexture2D_richlabel*>& richTextures() {
    static std::vector<CCTexture2D_richlabel*> textures;
    return textures;
}

/// The number by which the app's Java part knows an alignment; 0 for one that it doesn't.
int alignmentCode(HorizontalAlignment horizontal, VerticalAlignment vertical) {
    // Left is 1, right 2 and centre 3; the row adds 16, 32 or 48. Centred at the top is thus 16 +
    // 3 = 19.
    int column = horizontal == HorizontalAlignment::Left ? 1 : horizontal == HorizontalAlignment::Center ? 3 : 2;
    switch (vertical) {
        case VerticalAlignment::Top: return 16 + column;
        case VerticalAlignment::Center: return 48 + column;
        case VerticalAlignment::Bottom: return 32 + column;
    }
    logError("Not supported alignment format!");
    return 0;
}

/// Where Java finds the font: the app's own files are known to it without their folder.
std::string fontPath(const std::string& name) {
    constexpr std::string_view ownFiles = "assets/";
    auto path = Files::shared().fullPath(name);
    // For example, "assets/fonts/a.ttf" becomes "fonts/a.ttf".
    if (path.starts_with(ownFiles)) path.erase(0, ownFiles.size());
    return path.empty() ? name : path;
}

}  // namespace

CLBitmapDC& CLBitmapDC::sharedCLBitmapDC() {
    static CLBitmapDC bitmap;
    return bitmap;
}

bool CLBitmapDC::getBitmapFromJavaShadowStroke(const std::string& text, const ccRichFontDefinition& look, int alignment,
                                               bool sizeOnly) {
    constexpr float contentScale = 1;
    // Java gets colours as fractions: 51 becomes 0.2 and 255 becomes 1.
    auto share = [](uint8_t channel) { return float(channel) / 255; };
    bool shadow = look.shadowOn, stroke = look.strokeOn;
    // Without this, a call that delivers nothing would leave the previous picture to be taken for
    // the new one. Links and padding are cleared by nativeResetBitmapDC instead.
    bitmap = {};
    // Number, order and types of these arguments have to match the Java method. The shadow's
    // height changes its sign, so 2 goes out as -2, and a shadow or stroke that is off sends
    // zeros.
    bool drawn = callJava("org/vantor/lib/CCImage_richlabel", "createRichLabelBitmap", text, fontPath(look.fontName),
                          look.fontSize, share(look.fillColor.r), share(look.fillColor.g), share(look.fillColor.b), alignment,
                          int(look.dimensions.width), int(look.dimensions.height), shadow, shadow ? look.shadowOffset.width : 0,
                          shadow ? -look.shadowOffset.height : 0, shadow ? look.shadowColor : 0, shadow ? look.shadowBlur : 0,
                          stroke, stroke ? share(look.strokeColor.r) : 0, stroke ? share(look.strokeColor.g) : 0,
                          stroke ? share(look.strokeColor.b) : 0, stroke ? look.strokeSize : 0, contentScale, sizeOnly);
    if (!drawn) logError("error to get methodInfo");
    return drawn;
}

bool CLBitmapDC::getBitmapFromJava(const std::string& text, int width, int height, int alignment, const std::string& fontName,
                                   int fontSize) {
    // The alignment here is already Java's code, such as 51, not one of the engine's enums.
    return getBitmapFromJavaShadowStroke(
        text, {.fontName = fontName, .fontSize = fontSize, .dimensions = {float(width), float(height)}}, alignment, false);
}

Size CCImage_richlabel::measureRichString(const std::string& text, const std::string& fontName, int fontSize, int maxWidth,
                                          float shadowDX, float shadowDY, float strokeSize) {
    ccRichFontDefinition look{.fontName = fontName, .fontSize = fontSize, .dimensions = {float(maxWidth), 0}, .fillColor = black};
    look.shadowOn = shadowDX != 0 || shadowDY != 0;
    look.shadowOffset = {shadowDX, shadowDY};
    look.strokeOn = strokeSize != 0;
    look.strokeSize = strokeSize;
    auto& drawn = CLBitmapDC::sharedCLBitmapDC();
    // Java reports the size through nativeInitBitmapDC, as for a real drawing, so measuring
    // overwrites the shared picture too.
    if (!drawn.getBitmapFromJavaShadowStroke(text, look, centred, true)) return {};
    return {float(drawn.bitmap.width), float(drawn.bitmap.height)};
}

bool CCImage_richlabel::initWithRichStringShadowStroke(const std::string& text, const ccRichFontDefinition& look, int alignment) {
    auto& drawn = CLBitmapDC::sharedCLBitmapDC();
    if (!drawn.getBitmapFromJavaShadowStroke(text, look, alignment, false) || drawn.bitmap.empty()) return false;
    // Moves the pixels out and leaves the shared picture empty. Only the Image part of this object
    // is assigned; links and padding follow by copy.
    static_cast<Image&>(*this) = std::exchange(drawn.bitmap, {});
    m_links = drawn.links;
    m_padding = drawn.shadowStrokePadding;
    return true;
}

CCTexture2D_richlabel::CCTexture2D_richlabel() : Texture(Size()) { richTextures().push_back(this); }
// Without this, reloadAllTextures would follow a dangling pointer.
CCTexture2D_richlabel::~CCTexture2D_richlabel() { std::erase(richTextures(), this); }

bool CCTexture2D_richlabel::initWithRichString(const std::string& text, const ccRichFontDefinition& look) {
    // Text and look are kept before anything can fail, so a later reload tries again with them.
    // The old picture and size stay until a new drawing has succeeded.
    m_text = text;
    m_look = look;
    int alignment = alignmentCode(look.horizontalAlignment, look.verticalAlignment);
    CCImage_richlabel image;
    if (alignment == 0 || !image.initWithRichStringShadowStroke(text, look, alignment)) return false;
    m_image = std::move(image);
    m_size = {float(m_image.width), float(m_image.height)};
    m_changed = true;
    return true;
}

bool CCTexture2D_richlabel::initWithRichString(const std::string& text, const std::string& fontName, int fontSize,
                                               Size dimensions, HorizontalAlignment horizontal, VerticalAlignment vertical) {
    return initWithRichString(text, {fontName, fontSize, horizontal, vertical, dimensions});
}

void CCTexture2D_richlabel::prepare() {
    // Hands pixels over when there is no texture name yet, or when the text was drawn again since
    // the last time.
    if (m_name && !m_changed) return;
    handOver(m_image.pixels.data());
    m_changed = false;
}

std::string CCTexture2D_richlabel::description() const {
    return fmt::format("<CCTexture2D_richlabel | Name = {} | Dimensions = {} x {} | Coordinates = (1.00, 1.00)>", m_name.name,
                       m_image.width, m_image.height);
}

void TextureCache_richlabel::reloadAllTextures() {
    // Passes copies, because initWithRichString assigns to the very members they come from.
    // Drawing makes no texture, so the list doesn't change during the loop.
    for (auto* texture : richTextures())
        texture->initWithRichString(std::string(texture->m_text), ccRichFontDefinition(texture->m_look));
}

void Java_org_vantor_lib_CCImage_1richlabel_nativeInitBitmapDC(JNIEnv* environment, jobject, jint width, jint height,
                                                               jbyteArray pixels) {
    auto& bitmap = CLBitmapDC::sharedCLBitmapDC().bitmap;
    // The size is set before any check, as measuring needs it even when no pixels come.
    bitmap = {width, height, {}};
    if (!pixels || width <= 0 || height <= 0) return;
    // Four bytes a pixel: 100 x 50 needs 20000. In 32 bits, 30000 x 30000 would overflow. Once the
    // array is known to be long enough, the need also fits the jsize below.
    int64_t needed = int64_t(width) * height * 4, given = environment->GetArrayLength(pixels);
    if (!expect(given >= needed, fmt::format("{} bytes are a picture of {} x {}", given, width, height))) return;
    bitmap.pixels.resize(size_t(needed));
    environment->GetByteArrayRegion(pixels, 0, jsize(needed), reinterpret_cast<jbyte*>(bitmap.pixels.data()));
}

void Java_org_vantor_lib_CCImage_1richlabel_nativeSaveLinkMeta(JNIEnv*, jobject, jint a, jint b, jint c, jint d, jint e, jint f,
                                                               jint g) {
    // The seventh number moves to third place: 1 to 7 are stored as 1, 2, 7, 3, 4, 5, 6.
    CLBitmapDC::sharedCLBitmapDC().links.push_back({a, b, g, c, d, e, f});
}

void Java_org_vantor_lib_CCImage_1richlabel_nativeSaveShadowStrokePadding(JNIEnv*, jobject, jfloat x, jfloat y) {
    CLBitmapDC::sharedCLBitmapDC().shadowStrokePadding = {x, y};
}

// Links are only ever appended, so without this call those of earlier texts would pile up.
void Java_org_vantor_lib_CCImage_1richlabel_nativeResetBitmapDC(JNIEnv*, jobject) {
    CLBitmapDC::sharedCLBitmapDC().links.clear();
    CLBitmapDC::sharedCLBitmapDC().shadowStrokePadding = {};
}

jstring Java_org_vantor_lib_CCImage_1richlabel_nativeFullPathForFilename(JNIEnv* environment, jobject, jstring name) {
    // Unlike fontPath, this keeps a leading "assets/".
    return textToJava(environment, Files::shared().fullPath(textFromJava(environment, name)));
}
