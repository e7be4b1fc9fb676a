/*
 * Draws a fixed stack of placeholder rows, six for users, four for forums and two for courses, and
 * hands each group the same theme and navigation through one props object.
 */
import { View } from 'react-native';

import { FadingCourseItem, FadingForumsItem, FadingUserItem } from '@/kits/blocks/widgets/placeholders';
import { useTheme } from '@/store/useTheme';

/** Stands for a page of which nothing is known yet. */
export function BlocksEmptyList({ navigation }: { navigation: { isFocused(): boolean } }) {
  const { global, colors } = useTheme();
  const look = { global, colors, navigation };
  return (
    <View>
      <FadingUserItem {...look} count={6} />
      <FadingForumsItem {...look} count={4} />
      <FadingCourseItem {...look} count={2} />
    </View>
  );
}
