/*
 * Draws the badges of a profile's header as round pictures with a text below. Points, ranks and
 * achievements each become Badge elements inside a Container, which chooses between a plain row
 * and a scroller by the count it is given. Ranks and achievements open a screen through
 * badgeOpener where the app has one; points don't react. Achievements also pass through
 * HookComponent, so custom code can take the place of the default list and still use the prepared
 * container and opener.
 */
import { useNavigation } from '@react-navigation/native';
import { type ComponentType, type ReactNode, useCallback } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { labelTextScale } from '@/config/theme/dimensions';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import type { GamipressBadgeData } from '@/store/viewModels/gamipress';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AppImage } from '@/ui/images/AppImage';
import { GradientScrollView } from '@/ui/lists/GradientScrollView';

import { badgeOpener } from './openBadges';
import { badgeTexts } from './pointTexts';

interface Props<T> {
  data: T;
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Handed to the opened screen as the user's id.
   */
  userId: number;
}

/**
 * Three badges still stand in a row, a fourth makes them scroll.
 */
const mostSideBySide = 3;

/** A few badges share the width; more than that scroll. */
function Container({
  count,
  style,
  children,
}: {
  count: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}) {
  const { bodyFrontBg } = useTheme().colors;
  // Zero hides the frame whatever the children are. Achievements rely on this when the site lists
  // kinds but the member has earned none.
  if (count === 0) return null;
  return count > mostSideBySide ? (
    <GradientScrollView
      color={bodyFrontBg}
      containerStyle={[styles.scroller, style]}
      scrollViewProps={{ horizontal: true, contentContainerStyle: styles.scrolled }}
    >
      {children}
    </GradientScrollView>
  ) : (
    <View style={[styles.row, style]}>{children}</View>
  );
}

interface BadgeProps {
  picture?: string;
  onPress?(): void;
  children: ReactNode;
}

/**
 * Without onPress the touchable is merely disabled, so the layout is the same either way. The grey
 * circle stays when there is no picture, which keeps the texts at one height.
 */
function Badge({ picture, onPress, children }: BadgeProps) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity disabled={!onPress} onPress={onPress} style={styles.badge}>
      <View style={[styles.circle, { backgroundColor: colors.lightGreyColor }]}>
        {picture ? <AppImage source={{ uri: picture }} style={styles.picture} /> : null}
      </View>
      <Text
        numberOfLines={2}
        maxFontSizeMultiplier={labelTextScale}
        style={[global.xProfileCountTitle, styles.text]}
      >
        {children}
      </Text>
    </AppTouchableOpacity>
  );
}

export function ProfilePoints({ data, containerStyle }: Props<GamipressBadgeData['points']>) {
  const { global } = useTheme();
  if (data.length === 0) return null;
  return (
    <Container count={data.length} style={containerStyle}>
      {data.map((points, at) => {
        // At most one of the two is set. With 12 points and the plural "shells" this reads "shells
        // 12" for the position 'before' and "12 shells" for any other; without a position the
        // number stands alone. The inner Text gives the number its own look within the same line.
        const { before, after } = badgeTexts(points);
        return (
          <Badge key={at} picture={points.image}>
            {before ? `${before} ` : null}
            <Text style={global.xProfileCount}>{points.point}</Text>
            {after ? ` ${after}` : null}
          </Badge>
        );
      })}
    </Container>
  );
}

export function ProfileRanks({ data, containerStyle, userId }: Props<GamipressBadgeData['ranks']>) {
  // Called before the early return, since useNavigation is a hook and must run in each render.
  const open = badgeOpener(useNavigation<ScreenNavigation>(), 'ranks', { id: userId });
  if (!data.some(({ rank }) => rank)) return null;
  return (
    <Container count={data.length} style={containerStyle}>
      {data.map(({ rank, image }, at) =>
        rank ? (
          <Badge key={at} picture={rank.thumbnail_url || image} onPress={open}>
            {rank.title}
          </Badge>
        ) : null,
      )}
    </Container>
  );
}

interface AchievementsProps {
  achievements: GamipressBadgeData['achievements'];
  /**
   * Takes just children; count and style are already bound to it.
   */
  ContainerComponent: ComponentType<{ children?: ReactNode }>;
  navigateToAchievements?(): void;
  /**
   * Meant for a custom component; the default list below doesn't read it.
   */
  styles: object;
}

/**
 * flatMap puts the kinds into one list, in which at begins at 0 again for each kind. The key
 * therefore holds both: the first of the second kind is "1-0".
 */
const AllAchievements = ({ achievements, ContainerComponent, navigateToAchievements }: AchievementsProps) => (
  <ContainerComponent>
    {achievements.flatMap(({ achievement = [], image }, kind) =>
      achievement.map(({ title, thumbnail_url }, at) => (
        <Badge key={`${kind}-${at}`} picture={thumbnail_url || image} onPress={navigateToAchievements}>
          {title}
        </Badge>
      )),
    )}
  </ContainerComponent>
);

export function ProfileAchievements({
  data,
  containerStyle,
  userId,
}: Props<GamipressBadgeData['achievements']>) {
  const open = badgeOpener(useNavigation<ScreenNavigation>(), 'achievements', { id: userId });
  // Counts single achievements, not kinds: lists of 2, 0 and 3 give 5, which scroll.
  const count = data.reduce((sum, { achievement = [] }) => sum + achievement.length, 0);
  // React takes a new function for a new component and would mount everything inside afresh,
  // losing the scroll position. The function stays the same only while count and containerStyle
  // do, so a caller should pass a steady style and not build one in each render.
  const ContainerComponent = useCallback(
    ({ children }: { children?: ReactNode }) => (
      <Container count={count} style={containerStyle}>
        {children}
      </Container>
    ),
    [count, containerStyle],
  );
  if (data.length === 0) return null;
  return (
    <HookComponent
      Custom={getExternalCodeSetup().profileScreenHooksApi.AchievementsComponent}
      Default={AllAchievements}
      achievements={data}
      ContainerComponent={ContainerComponent}
      navigateToAchievements={open}
      styles={{
        containerStyle,
        badgeContainer: styles.badge,
        image: styles.picture,
        labelContainer: undefined,
        label: styles.text,
      }}
    />
  );
}

/**
 * flexGrow with justifyContent centres scrolled badges that don't fill the width. In the plain row
 * flexShrink lets badges become narrower than 94 on small screens.
 */
const styles = StyleSheet.create({
  scroller: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', alignSelf: 'stretch' },
  scrolled: { gap: 8, paddingHorizontal: 4, flexGrow: 1, justifyContent: 'center' },
  row: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'space-around' },
  badge: { width: 94, flexShrink: 1, alignItems: 'center', gap: 4 },
  circle: { width: 42, height: 42, borderRadius: 21, overflow: 'hidden' },
  picture: { width: 42, height: 42 },
  text: { textAlign: 'center' },
});
