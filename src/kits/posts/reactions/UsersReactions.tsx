/*
 * Draws the one-line summary of who reacted to a post or comment, and opens the full list on a
 * tap. The counts taken from the item feed both the icons of the row and the tabs of the sheet,
 * while the emotions of the reaction turn each count's id into an icon. Whether the sheet is open
 * and which tab is selected are kept here, so the selected tab outlasts a closed sheet.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { cutDirection } from '@/kits/lists/layoutDirection';
import { lazyPart } from '@/navigation/lazyScreen';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ReactionIcon } from '@/ui/icons/ReactionIcon';

import { getLimitedReactedCounts } from '../viewModel';
import type { ReactedItem } from './reactedItem';
import type { Reaction } from './useReaction';

const ReactionsSheet = lazyPart(async () => (await import('./ReactionsSheet')).ReactionsSheet);

interface Props {
  item: ReactedItem;
  reaction: Pick<Reaction, 'emotions' | 'isEmotional'>;
  size?: 'small' | 'large';
  lightMode?: boolean;
  hideReactionsLabel?: boolean; // only the icons: beside a comment
}

/** Who reacted, in a line; a tap lists them. */
export function UsersReactions(props: Props) {
  const { item, reaction, size = 'small', lightMode = false, hideReactionsLabel = false } = props;
  const { emotions, isEmotional } = reaction;
  const { global, colors } = useTheme();
  const navigation = useNavigation();
  // This setting decides for posts alone: the row of a comment can be pressed without it.
  const canList = useAppSelector(state => Boolean(getPlatformSettings(state)[Settings.REACTIONS_BUTTON]));
  const [isOpen, setOpen] = useState(false);
  const [tab, setTab] = useState(0);

  const isComment = item.component === 'activity_comment';
  // The limit is Infinity because the sheet's tabs take these counts too; the row cuts its own two
  // or three from them.
  const counts = getLimitedReactedCounts(item.reactedCounts, Infinity);
  const top = counts.slice(0, isComment ? 2 : 3);
  // Must stay below the hooks, which have to run in the same order on every render. With emotions
  // the counts decide, otherwise the number of likes.
  if (isEmotional ? top.length === 0 : item.favoriteCount === 0) return null;

  const icon = size === 'small' ? 18 : 20;
  // Colours the ring around each icon like the ground behind it, so that overlapping icons look
  // cut apart.
  const ground = lightMode ? 'transparent' : colors.bodyFrontBg;
  // A count whose emotion isn't in the settings is dropped: three counts with one unknown id give
  // two icons.
  const shown = top.flatMap(({ id }) => emotions.find(emotion => emotion.id === id) ?? []);
  // Without names the label is "you", or beside a comment "1" for emotions and an empty string for
  // likes; the empty one leaves the text out.
  const label = item.reactedNames || (hideReactionsLabel ? (isEmotional ? '1' : '') : t('activities:you'));
  return (
    <>
      <AppTouchableOpacity
        activeOpacity={1}
        disabled={!(canList || isComment) || !(item.reactedNames || item.favoriteCount > 0)}
        onPress={() => setOpen(true)}
        style={styles.row}
      >
        {isEmotional ? (
          shown.map((emotion, at) => (
            <ReactionIcon
              key={emotion.id}
              icon={emotion}
              style={[
                styles.ringed,
                at > 0 && styles.overlapping,
                { width: icon, height: icon, zIndex: 3 - at, outlineColor: ground },
              ]}
            />
          ))
        ) : (
          <Icon fontIconName="thumbs-up" weight={200} size={icon} tintColor={colors.linkColor} />
        )}
        {label ? (
          <Text
            numberOfLines={1}
            style={[
              global.activityCount,
              cutDirection(label),
              styles.names,
              { color: lightMode ? 'white' : colors.descLightTextColor },
            ]}
          >
            {label}
          </Text>
        ) : null}
      </AppTouchableOpacity>
      {isOpen ? (
        <ReactionsSheet
          item={item}
          tabs={isEmotional ? [{ id: 0, count: 0 }, ...counts] : counts}
          emotions={emotions}
          isReactionsEnabled={isEmotional}
          navigation={navigation}
          selectedTab={tab}
          onSelect={setTab}
          onClosed={() => setOpen(false)}
        />
      ) : null}
    </>
  );
}

/**
 * The row's padding of 12 and margin of -12 cancel out: the area to press grows while the
 * neighbours stay in place. Icons overlap by their negative margin, and zIndex falls from 3 to 1,
 * so an earlier icon lies over the next.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    flexShrink: 1,
    paddingVertical: 12,
    marginVertical: -12,
  },
  ringed: { margin: 1, outlineWidth: 1, outlineStyle: 'solid' },
  overlapping: { marginStart: -4 },
  names: { flexShrink: 1, marginStart: 6 },
});
