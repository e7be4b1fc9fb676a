/*
 * Shows what a screen displays while it waits or has nothing to show: spinners, fading
 * placeholders, progress bars and rings, a page indicator and empty lists. The values are
 * constants, so no progress is really measured. Theme colours and styles are read once and handed
 * down, since most of these components take them as props.
 */
import { StyleSheet, Text, View } from 'react-native';

import { FadingPreviewLoader } from '@/kits/composer/uploads/FadingPreviewLoader';
import { useTheme } from '@/store/useTheme';
import { WaitingRows } from '@/ui/lists/WaitingRows';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';
import { ContentPlaceholder, SmallContentPlaceholder } from '@/ui/loaders/ContentPlaceholder';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { FadingLoader } from '@/ui/loaders/FadingLoader';
import { GradientWrapper } from '@/ui/loaders/GradientWrapper';
import { Progress } from '@/ui/loaders/Progress';
import { ViewPagerIndicator } from '@/ui/loaders/ViewPagerIndicator';
import { ProgressRing } from '@/ui/ProgressRing';

import { Section } from './Section';

/**
 * Shared by both empty lists, which differ just in `online={false}`, so any difference between
 * them on screen comes from that flag.
 */
const nobody = {
  icon: { fontIconName: 'users', weight: 400 },
  title: 'No members here yet',
  text: 'Invite somebody you know: it’s more fun together.',
};
/**
 * A CSS gradient in string form, with full rgba colours and percentage stops; GradientWrapper
 * receives it as text, so the notation has to stay one it can read.
 */
const sunset = 'linear-gradient(90deg, rgba(255,126,95,1) 0%, rgba(254,180,123,1) 100%)';

/**
 * The two progress components use different scales: the bar takes 40 for forty percent, the rings
 * take fractions, so 0.4 is labelled 0.4 * 100 = 40. The last ring has `undefined` as progress and
 * gets no label, because multiplying it would print NaN. The array is fixed, which makes its index
 * good enough as a key.
 */
export function WaitingSection() {
  const { global, colors } = useTheme();
  // The fading loaders need the same two theme parts, so these are bundled once and spread into
  // each.
  const look = { global, colors };
  return (
    <Section title="Waiting and empty">
      <AppActivityIndicator colors={colors} />
      <View style={styles.row}>
        <FadingLoader {...look} type="avatar" />
        <View style={styles.lines}>
          <FadingLoader {...look} />
          <FadingLoader {...look} type="metaTextLine" />
        </View>
      </View>
      <WaitingRows count={2} />
      <FadingPreviewLoader {...look} />
      <ContentPlaceholder global={global} base={colors.headingsColor} resolveDelay={60_000} />
      <SmallContentPlaceholder global={global} base={colors.headingsColor} style={styles.line}>
        <Text style={global.text}>Here it is.</Text>
      </SmallContentPlaceholder>
      <Progress
        progress={40}
        width="100%"
        height={6}
        color={colors.primaryColor}
        unfilledColor={colors.borderColor}
        style={styles.progress}
      />
      <View style={styles.row}>
        {[0, 0.4, 1, undefined].map((progress, at) => (
          <ProgressRing
            key={at}
            size={44}
            progress={progress}
            color={colors.primaryColor}
            unfilledColor={colors.borderColor}
          >
            {progress === undefined ? null : <Text style={global.smallText}>{progress * 100}</Text>}
          </ProgressRing>
        ))}
      </View>
      <GradientWrapper gradientString={sunset} style={styles.gradient}>
        <ViewPagerIndicator totalPages={4} currentPage={1} />
      </GradientWrapper>
      <EmptyList global={global} emptyText={nobody} />
      <EmptyList global={global} emptyText={nobody} online={false} />
    </Section>
  );
}

/**
 * `lines` takes the width that the avatar leaves free in its row. The bar's radius of 3 is half
 * its height of 6, which rounds the ends fully, and the hidden overflow clips the filled part to
 * that shape.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 8 },
  line: { width: 160 },
  progress: { borderRadius: 3, overflow: 'hidden' },
  gradient: { height: 80, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
});
