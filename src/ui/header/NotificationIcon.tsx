/*
 * Draws an icon and, over its upper end corner, a small pill with the number of unread items. The
 * type picks a slice of the store, the id of the current site picks the entry in it, and the
 * resulting number decides whether there is a badge at all. The selector returns that plain
 * number, so other changes in the store give the icon no reason to draw itself anew.
 */
import type { ComponentType } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { labelled } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import { barTextScale } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import type { CountedSlices } from '@/store/badges';
import { useAppSelector } from '@/store/hooks';
import { currentSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';

import { Icon, type IconRecord } from '../icons/Icon';

export type BadgeKind = 'notifications' | 'messages';

interface Props {
  /**
   * `string & {}` keeps editors suggesting the two known kinds while other strings are accepted
   * too; those count as 0 and show no badge.
   */
  type: BadgeKind | (string & {});
  size?: number;
  tintColor?: string;
  foregroundColor?: string;
  icon?: IconRecord | object;
  bottomTabsBg?: string; // ring around the badge
  warningColor?: string;
  badgeViewStyle?: StyleProp<ViewStyle>;
  styles?: StyleProp<ImageStyle>;
  moreIconStyle?: StyleProp<ViewStyle>;
  IconComponent?: ComponentType<never>;
}

/** Unread notifications or messages of the site in use. */
export function unreadCount(state: RootState, kind: string): number {
  const slice = kind === 'notifications' ? 'firebase' : kind === 'messages' ? 'messages' : undefined;
  // Counts are kept per site, under its id as a string. A slice, site or value that is not there
  // yet ends up as 0.
  const counts = slice && (state as CountedSlices)[slice]?.badgeNumbers;
  return counts?.[String(currentSiteId(state))]?.value ?? 0;
}

export const badgeText = (count: number): string => (count < 10 ? String(count) : '9+');

const bell = { fontIconName: 'bell', weight: 400 };

/** An icon with the number of what is unread. */
export function NotificationIcon(props: Props) {
  const { type, size, tintColor, foregroundColor, icon = bell, bottomTabsBg, warningColor } = props;
  const count = useAppSelector(state => unreadCount(state, type));
  const { global, colors, calcFontSize } = useTheme();
  const badge = labelled(warningColor ?? colors.warningColor);
  // The cast switches off the check of the props given below, so a replacement has to understand
  // the same names as Icon does.
  const Drawn = (props.IconComponent ?? Icon) as ComponentType<Record<string, unknown>>;
  return (
    <View style={styles.box}>
      <Drawn
        icon={icon}
        size={size}
        tintColor={tintColor}
        foregroundColor={foregroundColor}
        style={props.moreIconStyle}
        styles={[styles.icon, props.styles]}
      />
      {count > 0 ? (
        <View
          accessibilityLabel={t('common:unread', { count })}
          style={[styles.ring, { backgroundColor: bottomTabsBg }, props.badgeViewStyle]}
        >
          <View style={[styles.pill, { backgroundColor: badge.backgroundColor }]}>
            <Text
              maxFontSizeMultiplier={barTextScale}
              style={[global.smallText, styles.text, { fontSize: calcFontSize(10), color: badge.color }]}
            >
              {badgeText(count)}
            </Text>
          </View>
        </View>
      ) : null}
    </View>
  );
}

/**
 * The ring hangs 2 points above and 7 beyond the end of the box, so the box must not clip. Its
 * radius of 9 is the pill's 8 plus 1 of padding, which keeps both curves parallel. The pill has a
 * minimum width only, so "9+" may widen it.
 */
const styles = StyleSheet.create({
  box: { position: 'relative', overflow: 'visible', justifyContent: 'center', marginEnd: 0 },
  icon: { marginTop: 3, opacity: 1 },
  ring: { position: 'absolute', zIndex: 1, top: -2, end: -7, padding: 1, borderRadius: 9 },
  pill: {
    minWidth: 16,
    height: 16,
    borderRadius: 8,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { fontWeight: FontWeights.semiBold },
});
