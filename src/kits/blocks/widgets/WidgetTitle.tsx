/*
 * Draws a widget's heading with an optional icon, an optional element after it and a link to the
 * full list. All of it stands on one line, or one below the other when useLargeLetters reports
 * large text. WidgetTitleIcon makes the icon that callers hand in as WidgetIcon.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import type { GlobalStyles } from '@/config/theme/globalStyle';
import { MoreLink } from '@/ui/buttons/MoreLink';
import { Icon } from '@/ui/icons/Icon';
import { useLargeLetters } from '@/ui/sharedHooks/useLargeLetters';

export interface WidgetTitleProps {
  global: GlobalStyles;
  title?: string;
  headerTextColor?: string;
  WidgetIcon?: ReactNode;
  AfterTitle?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /**
   * This alone hides the link; a missing handler doesn't, and a press then has no effect.
   */
  seeMoreHidden?: boolean;
  seeMoreHandler?(): void;
  seeMoreLabel?: string;
}

/** Name of a widget, and the way to all that it shows a part of. */
export function WidgetTitle(props: WidgetTitleProps) {
  const { global, title, headerTextColor, seeMoreLabel } = props;
  const isLarge = useLargeLetters();
  // The title grows only on one line, where it pushes the link to the far end; in a column the
  // same flex would act on its height. The link's spoken label adds the title, as several widgets
  // on a page may carry the same words.
  return (
    <View style={[global.row, global.widgetHeader, styles.row, isLarge && styles.below, props.style]}>
      <View style={[styles.title, !isLarge && styles.growing]}>
        {props.WidgetIcon}
        <Text
          role="heading"
          style={[global.widgetTitle, headerTextColor ? { color: headerTextColor } : undefined]}
        >
          {title}
        </Text>
      </View>
      {props.AfterTitle}
      {props.seeMoreHidden ? null : (
        <MoreLink
          role="link"
          label={seeMoreLabel ?? ''}
          accessibilityLabel={[seeMoreLabel, title].filter(Boolean).join(', ')}
          hitSlop={12}
          onPress={() => props.seeMoreHandler?.()}
          style={[styles.beside, !isLarge && global.widgetSeeLink]}
        />
      )}
    </View>
  );
}

/**
 * Takes an icon of any type, since its source isn't checked before: anything but a string with
 * content draws nothing.
 */
export function WidgetTitleIcon({ icon, color }: { icon?: unknown; color: string }) {
  if (typeof icon !== 'string' || !icon) return null;
  return <Icon icon={{ uri: icon }} tintColor={color} styles={styles.icon} />;
}

/**
 * The order in the style array matters: below comes after row, so its flex-start replaces flex-end
 * once the parts are stacked.
 */
const styles = StyleSheet.create({
  row: { alignItems: 'flex-end' },
  below: { flexDirection: 'column', alignItems: 'flex-start' },
  title: { flexDirection: 'row', alignItems: 'center' },
  growing: { flex: 1 },
  beside: { minHeight: 0, alignSelf: 'auto' }, // on one line with the title
  icon: { width: 19, height: 19, opacity: 0.45, marginEnd: 8 },
});
