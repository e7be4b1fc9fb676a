/*
 * Draws the summary of likes and comments under a post and the buttons to react or comment.
 * ActivityButtons calls useReaction once and passes the result to Summary and LikeButton, so both
 * show the same state. Whether comments can be written decides on the comment button and on the
 * comment count alike. External code can supply its own comment button through HookComponent.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { ReactionIcon } from '@/ui/icons/ReactionIcon';

import { type ActivityViewModel, getLimitedReactedCounts } from '../../viewModel';
import { layoutDirection } from '../layoutDirection';
import { useReaction } from './useReaction';

interface Props {
  item: ActivityViewModel;
  /**
   * focus is true from the comment button and left out from the count in the summary.
   */
  onComment(focus?: boolean): void;
  style?: StyleProp<ViewStyle>;
}

/** Comments can be written. */
const mayComment = ({ can_comment, is_comment_closed }: ActivityViewModel) =>
  Boolean(can_comment) && is_comment_closed === false;

/** Who likes a post and how many comment on it; below, the buttons to do the same. */
export const ActivityButtons = memo(function ActivityButtons({ item, onComment, style }: Props) {
  const { colors } = useTheme();
  const reaction = useReaction(item);
  const isCommentOffered = mayComment(item);
  // Without buttons there is nothing to part from the summary, so the line is left out as well.
  const hasButtons = reaction.isOffered || isCommentOffered;
  return (
    <View style={[styles.box, style]}>
      <Summary item={item} reaction={reaction} onComment={isCommentOffered ? onComment : undefined} />
      {hasButtons ? <View style={[styles.line, { backgroundColor: colors.borderColor }]} /> : null}
      <AuthWrapper>
        <View style={styles.buttons}>
          {reaction.isOffered ? <LikeButton reaction={reaction} /> : null}
          {isCommentOffered ? <CommentButton item={item} onComment={onComment} /> : null}
        </View>
      </AuthWrapper>
    </View>
  );
});

type Reaction = ReturnType<typeof useReaction>;

/**
 * onComment is undefined when no comment can be written; the comment count is then hidden too,
 * even if commentCount is 5.
 */
function Summary({
  item,
  reaction,
  onComment,
}: Pick<Props, 'item'> & { reaction: Reaction; onComment?: Props['onComment'] }) {
  const { global, colors } = useTheme();
  const { favoriteCount, reactedNames, commentCount } = item;
  const hasComments = Boolean(onComment) && commentCount > 0;
  // A gap of 8 points takes the place of the row, whose height is at least 36.
  if (favoriteCount === 0 && !hasComments) return <View style={styles.noSummary} />;
  const look = [global.activityCount, { color: colors.descLightTextColor }];
  // Ids without a matching emotion drop out, since flatMap flattens the empty array: ids 4, 7 and
  // 9 with emotions 4 and 9 give two icons. The first icon lies on top with zIndex 3, the next has
  // 2, as each later one is moved 6 points under the one before.
  const given = getLimitedReactedCounts(item.reactedCounts, 3).flatMap(
    ({ id }) => reaction.emotions.find(emotion => emotion.id === id) ?? [],
  );
  return (
    <View style={styles.summary}>
      {favoriteCount > 0 ? (
        <View style={styles.likes}>
          {given.map((emotion, at) => (
            <View
              key={emotion.id}
              style={[
                styles.ring,
                at > 0 && styles.overlapping,
                { zIndex: 3 - at, backgroundColor: colors.bodyFrontBg },
              ]}
            >
              <ReactionIcon icon={emotion} style={styles.given} />
            </View>
          ))}
          <Text
            numberOfLines={1}
            style={[look, layoutDirection(), styles.names, given.length > 0 && styles.besideIcons]}
          >
            {reactedNames || t('activities:likes', { count: favoriteCount })}
          </Text>
        </View>
      ) : null}
      {hasComments ? (
        <AppTouchableOpacity hitSlop={14} onPress={() => onComment?.()}>
          <Text style={look}>{t('activities:comments', { count: commentCount })}</Text>
        </AppTouchableOpacity>
      ) : null}
    </View>
  );
}

function LikeButton({ reaction }: { reaction: Reaction }) {
  const { global, colors } = useTheme();
  const { current, isGiven, button } = reaction;
  // A reaction's own colour comes first, and an empty one falls through because of ||. Then the
  // link colour marks what is given, and the icon colour what isn't.
  const tint = current?.text_color || (isGiven ? colors.linkColor : colors.textIconColor);
  // Three steps: the text of the given reaction, the button text from the settings, then the
  // translated word. The settings' text may hold HTML entities, so it is decoded before it is
  // shown.
  const label = current?.icon_text || (button?.text ? decodeHtmlEntities(button.text) : t('activities:like'));
  const text = <Text style={[global.activityButtonLabel, styles.label, { color: tint }]}>{label}</Text>;
  // A given reaction is drawn by ReactionIcon from its own record; the button below draws a font
  // icon instead, thumbs-up when the settings name none.
  if (current)
    return (
      <AppTouchableOpacity aria-pressed onPress={reaction.toggle} style={styles.button}>
        <ReactionIcon icon={current} style={styles.icon} />
        {text}
      </AppTouchableOpacity>
    );
  return (
    <IconButton
      icon={{ fontIconName: button?.icon || 'thumbs-up', weight: 400 }}
      size={24}
      tintColor={tint}
      aria-pressed={isGiven}
      pressHandler={reaction.toggle}
      touchableStyle={styles.button}
      renderText={() => text}
    />
  );
}

interface CommentButtonProps {
  tintColor: string;
  pressHandler(): void;
}

/**
 * Reads just tintColor and pressHandler of the props that CommentButton passes; the rest are there
 * for a custom button.
 */
function DefaultCommentButton({ tintColor, pressHandler }: CommentButtonProps) {
  const { global } = useTheme();
  return (
    <IconButton
      icon={commentIcon}
      size={24}
      tintColor={tintColor}
      pressHandler={pressHandler}
      touchableStyle={styles.button}
      renderText={() => (
        <Text style={[global.activityButtonLabel, styles.label, { color: tintColor }]}>
          {t('activities:comment')}
        </Text>
      )}
    />
  );
}

function CommentButton({ item, onComment }: Omit<Props, 'style'>) {
  const { global, colors } = useTheme();
  return (
    <HookComponent
      Custom={getHookApiByName('activitiesScreenApi')?.ActivityCommentButton}
      Default={DefaultCommentButton}
      DefaultComponent={DefaultCommentButton}
      t={t}
      global={global}
      colors={colors}
      item={item}
      tintColor={colors.textIconColor}
      pressHandler={() => onComment(true)}
      size="small"
      lightMode={false}
      containerStyle={undefined}
      buttonStyle={undefined}
    />
  );
}

/**
 * Declared after the component that uses it, which works because the component runs only after the
 * module has loaded.
 */
const commentIcon = { fontIconName: 'comment-square', weight: 400 };

/**
 * A ring is 18 + 2 * 1.5 = 21 points wide, so with the overlap of 6 three icons take 21 + 15 + 15
 * = 51 points.
 */
const styles = StyleSheet.create({
  box: { marginTop: 4 },
  noSummary: { height: 8 },
  summary: { flexDirection: 'row', alignItems: 'center', minHeight: 36, gap: 16 },
  likes: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  ring: { padding: 1.5, borderRadius: 11 },
  given: { width: 18, height: 18 },
  overlapping: { marginStart: -6 },
  names: { flexShrink: 1 },
  besideIcons: { marginStart: 6 },
  line: { height: StyleSheet.hairlineWidth },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
  button: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingHorizontal: 0, paddingEnd: 8 },
  icon: { width: 24, height: 24 },
  label: { marginStart: 5 },
});
