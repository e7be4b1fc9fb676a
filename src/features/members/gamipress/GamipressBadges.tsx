/*
 * Shows points, ranks and achievements as chips in one wrapping row, or nothing if there are none.
 * Points can't be pressed, each rank chip takes the press itself, and the achievements share one
 * touchable. Where the app lacks a screen the opener is undefined, and the chips are shown without
 * reacting.
 */
import { StyleSheet, View } from 'react-native';

import type { Pieces } from '@/kits/pieces';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';

import { chipMargins } from './Chip';
import { Achievements, Points, Ranks } from './chipRows';
import { badgeOpener } from './openBadges';

/** What a member has earned, beside the name in lists. */
export function GamipressBadges({ user, badges, navigation, containerStyle }: Pieces['GamipressBadges']) {
  const { points = [], ranks = [], achievements = [] } = badges ?? {};
  // The site lists every kind there is, also those of which the member has none yet.
  const hasRank = ranks.some(({ rank }) => rank);
  const hasAchievement = achievements.some(({ achievement }) => achievement?.length);
  // Points count by the length of their list, so an entry with 0 points still shows the row. Ranks
  // and achievements need something earned.
  if (points.length === 0 && !hasRank && !hasAchievement) return null;
  const openAchievements = badgeOpener(navigation, 'achievements', user);
  const openRanks = badgeOpener(navigation, 'ranks', user);
  // Achievements draws nothing for empty kinds, but the touchable around it would remain and take
  // up a gap; hence the condition here.
  return (
    <View style={[styles.row, containerStyle]}>
      <Points data={points} />
      {hasAchievement ? (
        <AppTouchableOpacity
          disabled={!openAchievements}
          hitSlop={chipMargins}
          onPress={openAchievements}
          style={styles.kinds}
        >
          <Achievements data={achievements} />
        </AppTouchableOpacity>
      ) : null}
      <Ranks data={ranks} onPress={openRanks} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginVertical: 4 },
  kinds: { flexDirection: 'row', flexWrap: 'wrap', gap: 6, maxWidth: '100%' },
});
