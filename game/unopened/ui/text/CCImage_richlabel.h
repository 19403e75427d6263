#pragma once

#include "engine/draw/text/TextBlock.h"
#include "engine/draw/Texture.h"

#include <array>
#include <cstdint>
#include <jni.h>
#include <string>
#include <vector>

/// How a rich text is to look.
struct ccRichFontDefinition {
    std::string fontName;
    int fontSize = 24;
    engine::HorizontalAlignment horizontalAlignment = engine::HorizontalAlignment::Center;
    engine::VerticalAlignment verticalAlignment = engine::VerticalAlignment::Top;
    engine::Size dimensions = {};  // 0 for as large as the text
    engine::Color4 fillColor = {};
    bool shadowOn = false;
    engine::Size shadowOffset = {};
    float shadowBlur = 0;
    float shadowOpacity = 0;
    int shadowColor = 0;
    bool strokeOn = false;
    engine::Color3 strokeColor = engine::black;
    float strokeSize = 0;
};

/// Where a link lies in a rich text, as the app's Java part describes it.
using LinkMeta = std::array<int32_t, 7>;

/// What the app's Java part has drawn last, and the way to have it draw.
struct CLBitmapDC {
    static CLBitmapDC& sharedCLBitmapDC();

    /// False where there is no one to draw. With `sizeOnly` there are no pixels, only their measure.
    bool getBitmapFromJavaShadowStroke(const std::string& text, const ccRichFontDefinition& look, int alignment, bool sizeOnly);
    /// White, without shadow or stroke.
    bool getBitmapFromJava(const std::string& text, int width, int height, int alignment, const std::string& fontName,
                           int fontSize);

    engine::Image bitmap;  // without pixels when only measured
    std::vector<LinkMeta> links;
    engine::Vec2 shadowStrokePadding;
};

/// A rich text as a picture: text with colours and links of its own, drawn by the app's Java part.
class CCImage_richlabel : public engine::Image {
public:
    /// The size that a text would take; nothing where nobody can draw it.
    static engine::Size measureRichString(const std::string& text, const std::string& fontName, int fontSize, int maxWidth,
                                          float shadowDX, float shadowDY, float strokeSize);

    bool initWithRichStringShadowStroke(const std::string& text, const ccRichFontDefinition& look, int alignment);

    engine::Vec2 getShadowStrokePadding() const { return m_padding; }
    const std::vector<LinkMeta>& getLinkMetas() const { return m_links; }

private:
    engine::Vec2 m_padding;
    std::vector<LinkMeta> m_links;
};

/// A rich text for sprites. It can be drawn anew, such as in another font.
class CCTexture2D_richlabel : public engine::Texture {
public:
    static CCTexture2D_richlabel* create() { return engine::make<CCTexture2D_richlabel>(); }
    CCTexture2D_richlabel();
    ~CCTexture2D_richlabel() override;

    bool initWithRichString(const std::string& text, const ccRichFontDefinition& look);
    bool initWithRichString(const std::string& text, const std::string& fontName, int fontSize, engine::Size dimensions = {},
                            engine::HorizontalAlignment horizontal = engine::HorizontalAlignment::Center,
                            engine::VerticalAlignment vertical = engine::VerticalAlignment::Top);

    engine::Vec2 getShadowStrokePadding() const { return m_image.getShadowStrokePadding(); }
    const std::vector<LinkMeta>& getLinkMetas() const { return m_image.getLinkMetas(); }
    std::string description() const;

    void prepare() override;

private:
    friend struct TextureCache_richlabel;

    std::string m_text;
    ccRichFontDefinition m_look;
    CCImage_richlabel m_image;
    bool m_changed = false;
};

struct TextureCache_richlabel {
    /// Draws all rich texts anew.
    static void reloadAllTextures();
};

// What the app's Java part calls while it draws
extern "C" {
JNIEXPORT void JNICALL Java_org_vantor_lib_CCImage_1richlabel_nativeInitBitmapDC(JNIEnv*, jobject, jint width, jint height,
                                                                                 jbyteArray pixels);
JNIEXPORT void JNICALL Java_org_vantor_lib_CCImage_1richlabel_nativeSaveLinkMeta(JNIEnv*, jobject, jint, jint, jint, jint, jint,
                                                                                 jint, jint);
JNIEXPORT void JNICALL Java_org_vantor_lib_CCImage_1richlabel_nativeSaveShadowStrokePadding(JNIEnv*, jobject, jfloat x, jfloat y);
JNIEXPORT void JNICALL Java_org_vantor_lib_CCImage_1richlabel_nativeResetBitmapDC(JNIEnv*, jobject);
JNIEXPORT jstring JNICALL Java_org_vantor_lib_CCImage_1richlabel_nativeFullPathForFilename(JNIEnv*, jobject, jstring name);
}
