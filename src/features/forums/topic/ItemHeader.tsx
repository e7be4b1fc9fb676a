/*
 * Draws the head of a discussion as one pressable row that leads to the author's profile: the
 * avatar, and beside it the name above the date of the last activity. Without a name both texts
 * are left out and the avatar stands alone.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { getAvatar } from '@/common/links';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import type { TopicViewModel } from '@/store/viewModels/forums';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

interface Props {
  /**
   * navigateToProfile may be absent; a press then does nothing.
   */
  item: TopicViewModel;
  global: GlobalStyles;
  /**
   * Gets an empty string when lastActive is missing, so it has to cope with one.
   */
  formatDateFunc(date: string): string;
  /**
   * Sets the size on the screen only. The picture is asked for at 96 in any case, three times the
   * default of 32.
   */
  avatarSize?: number;
  titleStyle?: StyleProp<TextStyle>;
}

/** Who began a discussion, and when something last happened in it. */
export function ItemHeader({ item, global, formatDateFunc, avatarSize = 32, titleStyle }: Props) {
  const { author, lastActive } = item;
  return (
    <AppTouchableOpacity
      accessibilityLabel={author.name}
      onPress={() => void item.navigateToProfile?.()}
      style={[global.itemHeader, styles.row]}
    >
      <AppAvatar size={avatarSize} source={{ uri: getAvatar(author.avatar, 96) }} name={author.name} />
      {author.name ? (
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[global.itemName, titleStyle]}>
            {author.name}
          </Text>
          <Text style={global.itemMeta}>{formatDateFunc(lastActive ?? '')}</Text>
        </View>
      ) : null}
    </AppTouchableOpacity>
  );
}

/**
 * The row is 44 high even with a smaller avatar, which leaves enough to press. flex: 1 holds the
 * texts to the space that is left, so a long name is cut off within its line.
 */
const styles = StyleSheet.create({
  row: { gap: 12, minHeight: 44 },
  texts: { flex: 1, alignItems: 'flex-start' },
});
