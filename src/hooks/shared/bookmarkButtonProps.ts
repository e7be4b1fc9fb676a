/** Properties of the button that keeps a post among the saved ones. */
export type BookmarkButtonProps =
  | 'global styles onPress hitSlop animatedStyle fixAlignRight itemName bookmarked fontIconName fontIconVariant tintColor'
  | 'withUnderlay underlayTheme size navigation';
