/*
 * Draws the top of a post or comment: the avatar, the action sentence as HTML with its marks and
 * options, and below it a line with the date, privacy and topic. ActivityHeader reads the theme
 * and the signed-in member, then hands all its props on to DateLine, which passes them to
 * TopicLabel. Changes leave through callbacks, except that a topic of the whole site is written to
 * the shared sub-filters. The small helpers above each part decide from the item whether it is
 * shown.
 */
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { formatDate } from '@/common/dates';
import { titleTrim } from '@/common/text';
import { i18n, t } from '@/config/languages/i18n';
import { CustomHTML } from '@/content/html/CustomHTML';
import { dateRenderer } from '@/content/html/renderers/links';
import { spanRenderer } from '@/content/html/renderers/spacedTexts';
import { sentenceDirection } from '@/kits/lists/layoutDirection';
import type { Linking } from '@/navigation/links/useLinking';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { useActiveSubFilters, useIsFilterable } from '@/ui/filters/filterContext';
import { Icon } from '@/ui/icons/Icon';
import { stripActivityTags } from '@/ui/itemActions/stripActivityTags';

import { type ActivityViewModel, mayEditPrivacy } from '../../viewModel';
import { defaultFilter } from '../../vocabulary';
import { ActivityPrivacyButton } from './ActivityPrivacyButton';

export interface ActivityHeaderProps {
  item: ActivityViewModel;
  attemptDeepLink: Linking['attemptDeepLink'];
  showAvatar?: boolean;
  avatarSize?: number;
  style?: StyleProp<ViewStyle>; // of the first row
  contentWrapperStyle?: StyleProp<ViewStyle>;
  /**
   * Colours the action sentence and its links; the date line keeps the theme's colours.
   */
  textColor?: string;
  activitiesFilter?: string;
  isGroupScreen?: boolean;
  hidePrivacy?: boolean;
  privacyModalVisible?: boolean;
  onChangePrivacy?(): void;
  /**
   * Meant for a customer's header, which gets it through ActivityHeaderComponent; the app's own
   * doesn't call it.
   */
  setItemHeight?(height: number): void;
  renderActivityOptions?(): ReactNode;
  onGroupTopicSelect?(groupId: string, topic: { topic_id: number; name: string }): void;
}

/**
 * Both tables stand outside the component, so each render hands over the same objects.
 */
const renderers = { a: dateRenderer, span: spanRenderer };
const classesStyles = { 'activity-to': { marginHorizontal: 3 } };

/**
 * The first two are drawn by Mark beside the sentence, the clock by DateLine before the date.
 */
const marks = {
  pinned: { fontIconName: 'thumbtack', weight: 400 },
  muted: { fontIconName: 'bell-slash', weight: 300 },
  scheduled: { fontIconName: 'clock', weight: 300 },
};

/** Pins belong to the first feed, those of groups to their group. */
const isPinShown = (
  { is_pinned, component, isGroupPost }: Pick<ActivityViewModel, 'is_pinned' | 'component' | 'isGroupPost'>,
  { isGroupScreen, activitiesFilter }: Pick<ActivityHeaderProps, 'isGroupScreen' | 'activitiesFilter'>,
): boolean =>
  is_pinned && (isGroupScreen ? component === 'groups' : activitiesFilter === defaultFilter && !isGroupPost);

/** Who did what, and when. */
export const ActivityHeader = memo(function ActivityHeader(props: ActivityHeaderProps) {
  const { item, attemptDeepLink, showAvatar, avatarSize = 40, textColor } = props;
  const { global, colors, tagsStyles, baseFontStyle, calcFontSize } = useTheme();
  const user = useAppSelector(state => state.user.userObject);
  const pictureSettings = usePictureSettings();
  // The member's own name comes from the store, so a changed one shows even on items loaded
  // before. It is only the avatar's label; the visible name is part of the action sentence.
  const name = (user && item.user.id === user.id ? titleTrim(user.name) : item.user.name) ?? '';
  const color = textColor ?? colors.textColor;
  // Shared by bare text and paragraphs, so the sentence looks the same whether or not the site
  // wrapped it in a p. Without the zero margin a paragraph could push the date line down.
  const line: TextStyle = { color, marginBottom: 0 };

  return (
    <View style={styles.header}>
      {showAvatar ? (
        <AppTouchableOpacity accessibilityLabel={name} onPress={item.authorClick} style={styles.avatar}>
          <AppAvatar
            size={avatarSize}
            source={getProfileImageSource(item.user, pictureSettings)}
            onlineStatusId={item.user.id}
          />
        </AppTouchableOpacity>
      ) : null}
      <View style={[styles.content, props.contentWrapperStyle]}>
        <View style={[styles.firstRow, props.style]}>
          <CustomHTML
            source={{ html: stripActivityTags(item.action) }}
            allowedAllTags
            baseStyle={[baseFontStyle(15), { lineHeight: calcFontSize(20) }, sentenceDirection(item.action)]}
            classesStyles={classesStyles}
            tagsStyles={{
              ...tagsStyles,
              rawtext: line,
              p: line,
              a: { color, textDecorationLine: 'none', ...styles.name },
            }}
            renderers={renderers}
            renderersProps={{ a: { onPress: attemptDeepLink(false) } }}
            containerStyle={styles.action}
          />
          {isPinShown(item, props) ? <Mark icon={marks.pinned} label={t('activities:pinned')} /> : null}
          {item.can_mute && item.is_muted ? <Mark icon={marks.muted} label={t('activities:muted')} /> : null}
          {props.renderActivityOptions?.()}
        </View>
        <DateLine {...props} dateStyle={global.activityDate} />
      </View>
    </View>
  );
});

/**
 * The icon alone tells a screen reader nothing, so the view around it carries the role and the
 * label.
 */
function Mark({ icon, label }: { icon: typeof marks.pinned; label: string }) {
  const { colors } = useTheme();
  return (
    <View role="img" accessibilityLabel={label} style={styles.mark}>
      <Icon icon={icon} size={20} tintColor={colors.textIconColor} />
    </View>
  );
}

/**
 * The square brackets keep the translated word from being read as format letters. Language and
 * word are looked up on each call, so a switch of language shows at the next render.
 */
const writeScheduleDate = (date: string) =>
  formatDate(i18n.language, false, `LL [${t('common:at').toLowerCase()}] LT`, true, false, true)(date);

/**
 * The element type allows undefined so that an item without a type can be looked up; it is simply
 * not found.
 */
const ownTypes: readonly (string | undefined)[] = ['activity_update', 'activity_comment'];

/**
 * Decides only whether the button is there; DateLine decides separately whether it can be pressed.
 * Posts in groups, and items whose privacy is empty or 'media', show none even when the member may
 * edit them.
 */
const isPrivacyShown = ({ item, hidePrivacy }: ActivityHeaderProps) =>
  !hidePrivacy &&
  item.can_edit &&
  ownTypes.includes(item.type) &&
  item.component !== 'groups' &&
  Boolean(item.privacy) &&
  item.privacy !== 'media';

function DateLine(props: ActivityHeaderProps & { dateStyle: StyleProp<TextStyle> }) {
  const { item, dateStyle, onChangePrivacy } = props;
  const { colors } = useTheme();
  // A scheduled post shows when it will appear, written out in full. If it has no date it falls
  // back to the recorded one, like any other post, but keeps its clock.
  const date = item.isSchedulePost && item.date ? writeScheduleDate(item.date) : item.dateRecorded;
  return (
    <View style={styles.dateRow}>
      {item.isSchedulePost ? (
        <Icon icon={marks.scheduled} size={18} tintColor={colors.textIconColor} styles={styles.clock} />
      ) : null}
      <Text style={[dateStyle, styles.date]}>
        {date}
        {item.is_edited ? ` (${t('activities:edited')})` : ''}
      </Text>
      {isPrivacyShown(props) ? (
        <>
          <Dot style={dateStyle} />
          <ActivityPrivacyButton
            hideBorder
            privacy={item.privacy}
            privacyModalVisible={props.privacyModalVisible}
            disabled={item.isSchedulePost || !mayEditPrivacy(item)}
            onPress={() => onChangePrivacy?.()}
          />
        </>
      ) : null}
      {item.fx_topic.name ? <TopicLabel {...props} /> : null}
    </View>
  );
}

/**
 * Hidden from screen readers, which would otherwise read out the separator.
 */
const Dot = ({ style }: { style: StyleProp<TextStyle> }) => (
  <Text aria-hidden style={[style, styles.dot]}>
    ·
  </Text>
);

/** A topic of the whole site filters the feed; one of a group opens there. */
function TopicLabel({
  item,
  dateStyle,
  onGroupTopicSelect,
}: ActivityHeaderProps & { dateStyle: StyleProp<TextStyle> }) {
  const { global } = useTheme();
  const [, setActiveSubFilters] = useActiveSubFilters();
  const isFilterable = useIsFilterable(); // a post's own screen isn't
  // The default covers only a missing item_id. Both that and '0' mean a topic of the whole site;
  // any other value is the id of its group.
  const { topic_id, item_id = '0' } = item.fx_topic;
  const name = titleTrim(item.fx_topic.name);
  const isOfGroup = item_id !== '0';
  const press = () => {
    // Compared with undefined rather than tested for truth, so an id of 0 would still count.
    if (topic_id === undefined) return;
    // The updater spreads the active filters first, so choosing a topic replaces an earlier topic
    // but keeps the other filters.
    if (isOfGroup) onGroupTopicSelect?.(item_id, { topic_id, name });
    else setActiveSubFilters(active => ({ ...active, topic_id: { value: topic_id, label: name } }));
  };
  // A topic of the whole site is plain text where no feed can be filtered. One of a group stays
  // pressable there, because it leads elsewhere.
  return (
    <>
      <Dot style={dateStyle} />
      {isOfGroup || isFilterable ? (
        <AppTouchableOpacity onPress={press} style={styles.topic}>
          <Text numberOfLines={1} style={[dateStyle, global.link]}>
            {name}
          </Text>
        </AppTouchableOpacity>
      ) : (
        <Text numberOfLines={1} style={[dateStyle, styles.topic]}>
          {name}
        </Text>
      )}
    </>
  );
}

/**
 * Negative margins give back the room that padding takes, so press areas grow without moving their
 * neighbours. The avatar gets 40 + 2 × 2 = 44 points, and its marginEnd overrides the -2 on that
 * side. A mark is 26 points high but takes 26 - 2 × 3 = 20 of its row. Change padding and margin
 * together.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', marginBottom: 12 },
  avatar: { alignSelf: 'flex-start', padding: 2, margin: -2, marginEnd: 8 }, // 44 points to press
  content: { flex: 1, justifyContent: 'center' },
  firstRow: { flexDirection: 'row', alignItems: 'flex-start' },
  action: { flex: 1 },
  name: { fontWeight: '600' },
  mark: { width: 26, height: 26, marginVertical: -3, alignItems: 'center', justifyContent: 'center' },
  dateRow: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start', // the options button reaches down beside it
    maxWidth: '100%',
    marginTop: 2,
  },
  date: { flexShrink: 0, maxWidth: '100%' }, // a long topic is cut instead
  clock: { marginEnd: 4 },
  dot: { marginHorizontal: 5 },
  topic: { flexShrink: 1, paddingVertical: 16, marginVertical: -16 },
});
