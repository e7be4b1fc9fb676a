/*
 * Provides the achievement, points and rank screens for two plugins. Three inner components each
 * bring a row renderer, an empty text and a `tabId` to `BadgeList`, which finds the member and
 * draws the list; the exported ones merely fix the plugin. Achievements may carry HTML, which has
 * to know its width: a row first reports the width of its text column, and only then are the
 * stories drawn.
 */
import { useCallback, useMemo, useState } from 'react';
import { type ListRenderItemInfo, StyleSheet, Text } from 'react-native';

import { titleTrim } from '@/common/text';
import { getReferer } from '@/config/build/predicates';
import { t } from '@/config/languages/i18n';
import { CustomHTML } from '@/content/html/CustomHTML';
import { iframeDomTempering, videoHeight } from '@/content/html/domTempering';
import { iframeRender } from '@/content/html/renderers/iframeRender';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getPointsText, pointLines, rankTexts } from '@/kits/people/badgeModels';
import { type Linking, useLinking } from '@/navigation/links/useLinking';
import type { AchievementRecord, PointsRecord, RankRecord } from '@/records/members';
import { useTheme } from '@/store/useTheme';

import { BadgeList, type BadgeScreenProps } from './BadgeList';
import { BadgeRow } from './BadgeRow';

/**
 * Goes into the `tabId` and nothing else here, as in `gamipress_points`; so it has to match the
 * tab names used elsewhere.
 */
type Plugin = 'gamipress' | 'badgeos';

/**
 * Built once for the module, so `CustomHTML` gets the same renderers object at each render.
 */
const allFrames = { iframe: iframeRender(getReferer()) };

interface StoryProps extends Pick<Linking, 'attemptDeepLink'> {
  html: string;
  width: number;
}

function Story({ html, width, attemptDeepLink }: StoryProps) {
  const { global } = useTheme();
  // Kept until the width changes, since frames are sized from it; a new object at each render
  // would look like changed settings to the HTML renderer.
  const domVisitors = useMemo(
    () => ({
      // Visits elements while the HTML is parsed, so a frame has its size before it is drawn;
      // other elements are left as they are.
      onElement(element: Parameters<typeof iframeDomTempering>[0] & { name: string }) {
        if (element.name === 'iframe') iframeDomTempering(element, width, videoHeight(width));
      },
    }),
    [width],
  );
  return (
    <CustomHTML
      source={{ html }}
      allowedAllTags
      baseStyle={global.achievementContent}
      contentWidth={width}
      domVisitors={domVisitors}
      renderers={allFrames}
      renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
    />
  );
}

function Achievements({ plugin, ...screen }: BadgeScreenProps & { plugin: Plugin }) {
  const { global } = useTheme();
  const { attemptDeepLink } = useLinking(screen.navigation);
  const [width, setWidth] = useState(0); // points; stories wait for it
  // While `width` is 0, rows pass `setWidth` down and leave their stories out. The first
  // measurement above 0 changes `width`, and with it this callback, so the list draws its rows
  // again with stories and without measuring. One width serves all rows, because the picture takes
  // 75 points in each.
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<AchievementRecord>) => (
      <BadgeRow image={item.image} size={75} onWidth={width ? undefined : setWidth}>
        <Text style={global.achievementTitle}>{titleTrim(item.title?.rendered)}</Text>
        {getExternalCodeSetup().profileScreenHooksApi.hideAchievementPoints ? null : (
          <Text style={global.achievementSubtitle}>{getPointsText(t, item)}</Text>
        )}
        {width && item.content?.rendered ? (
          <Story html={item.content.rendered} width={width} attemptDeepLink={attemptDeepLink} />
        ) : null}
      </BadgeRow>
    ),
    [global, width, attemptDeepLink],
  );
  return (
    <BadgeList
      screen={screen}
      tabId={`${plugin}_achievements`}
      renderItem={renderItem}
      emptyText={t('achievement:noAchievements')}
    />
  );
}

function Points({ plugin, ...screen }: BadgeScreenProps & { plugin: Plugin }) {
  const { global } = useTheme();
  // The first of the lines is the title and the others are subtitles. Their position serves as
  // key, which is enough for texts without state of their own.
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<PointsRecord>) => (
      <BadgeRow image={item.image} size={68}>
        {pointLines(item).map((text, line) => (
          <Text key={line} style={line === 0 ? global.achievementTitle : global.achievementSubtitle}>
            {text}
          </Text>
        ))}
      </BadgeRow>
    ),
    [global],
  );
  return (
    <BadgeList
      screen={screen}
      tabId={`${plugin}_points`}
      renderItem={renderItem}
      emptyText={t('empty:pointsTitle')}
      contentContainerStyle={styles.points}
    />
  );
}

function Ranks({ plugin, ...screen }: BadgeScreenProps & { plugin: Plugin }) {
  const { global } = useTheme();
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<RankRecord>) => {
      // `points` may be empty; the row then has the title alone, without a blank line below it.
      const { title, points } = rankTexts(t, item);
      return (
        <BadgeRow image={item.image} size={76} isRound={false}>
          <Text style={global.achievementTitle}>{title}</Text>
          {points ? <Text style={global.achievementSubtitle}>{points}</Text> : null}
        </BadgeRow>
      );
    },
    [global],
  );
  return (
    <BadgeList
      screen={screen}
      tabId={`${plugin}_ranks`}
      title="profile:filterRanks"
      renderItem={renderItem}
      emptyText={t('empty:ranksTitle')}
    />
  );
}

/**
 * `plugin` stands after the spread, so a prop of the same name can't replace it.
 */
export const GamipressAchievements = (props: BadgeScreenProps) => (
  <Achievements {...props} plugin="gamipress" />
);
export const BadgeosAchievements = (props: BadgeScreenProps) => <Achievements {...props} plugin="badgeos" />;
export const GamipressPoints = (props: BadgeScreenProps) => <Points {...props} plugin="gamipress" />;
export const BadgeosPoints = (props: BadgeScreenProps) => <Points {...props} plugin="badgeos" />;
export const GamipressRanks = (props: BadgeScreenProps) => <Ranks {...props} plugin="gamipress" />;
export const BadgeosRanks = (props: BadgeScreenProps) => <Ranks {...props} plugin="badgeos" />;

const styles = StyleSheet.create({ points: { paddingBottom: 20 } });
