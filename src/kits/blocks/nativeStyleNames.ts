/** What a block's style may say to the app's own views; the site's editor knows more. */
export const nativeStyleNames: readonly string[] = `
    alignContent alignItems alignSelf aspectRatio backfaceVisibility backgroundColor borderBottomColor
    borderBottomEndRadius borderBottomLeftRadius borderBottomRightRadius borderBottomStartRadius
    borderBottomWidth borderColor borderEndColor borderEndWidth borderLeftColor borderLeftWidth borderRadius
    borderRightColor borderRightWidth borderStartColor borderStartWidth borderStyle borderTopColor
    borderTopEndRadius borderTopLeftRadius borderTopRightRadius borderTopStartRadius borderTopWidth
    borderWidth bottom color direction display elevation end flex flexBasis flexDirection flexGrow
    flexShrink flexWrap fontFamily fontSize fontStyle fontVariant fontWeight height includeFontPadding
    justifyContent left letterSpacing lineHeight margin marginBottom marginEnd marginHorizontal marginLeft
    marginRight marginStart marginTop marginVertical maxHeight maxWidth minHeight minWidth opacity overflow
    padding paddingBottom paddingEnd paddingHorizontal paddingLeft paddingRight paddingStart paddingTop
    paddingVertical position right rotation scaleX scaleY shadowColor shadowOffset shadowOpacity
    shadowRadius start textAlign textAlignVertical textDecorationColor textDecorationLine
    textDecorationStyle textShadowColor textShadowOffset textShadowRadius textTransform tintColor top
    transform transformMatrix translateX translateY width writingDirection zIndex
  `
  .trim()
  .split(/\s+/);
