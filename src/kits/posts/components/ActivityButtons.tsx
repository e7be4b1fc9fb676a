import { memo } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';
import { AfterFirstFrame } from '@/ui/AfterFirstFrame';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Icon } from '@/ui/icons/Icon';

import { Hint } from '../reactions/Hint';
import { pickerRow } from '../reactions/picker';
import { reactionSizes, ReactionView } from '../reactions/ReactionView';
import { useReaction } from '../reactions/useReaction';
import { UsersReactions } from '../reactions/UsersReactions';
import type { ActivityViewModel } from '../viewModel';

interface Props {
  item: ActivityViewModel;
  onComment(focus?: boolean): void;
  style?: StyleProp<ViewStyle>;
  size?: 'small' | 'large';
  lightMode?: boolean; // over a dark picture
  hookApi?: 'activitiesScreenApi' | 'photosScreenApi'; // whose comment button a customer may replace
}

/** Comments can be written. */
const mayComment = ({ can_comment, is_comment_closed }: ActivityViewModel) =>
  Boolean(can_comment) && is_comment_closed === false;

/** Who likes a post and how many comment on it; below, the buttons to do the same. */
export const ActivityButtons = memo(function ActivityButtons(props: Props) {
  const { item, onComment, style, size = 'small', lightMode = false, hookApi } = props;
  const { id, commentCount } = item;
  const { global, colors } = useTheme();
  const reaction = useReaction(item);
  const isCommentOffered = mayComment(item);
  const hasComments = isCommentOffered && commentCount > 0;
  const hasSummary = hasComments || item.favoriteCount > 0 || item.reactedCounts.length > 0;
  const look = { size, lightMode };
  return (
    <View style={[styles.box, style]}>
      {hasSummary ? (
        <View style={styles.summary}>
          <AfterFirstFrame>
            <UsersReactions item={{ ...item, component: 'activity' }} reaction={reaction} {...look} />
            {hasComments ? (
              <AppTouchableOpacity
                onPress={() => onComment()}
                style={[styles.count, reaction.isOffered && styles.atEnd]}
              >
                <Text
                  style={[global.activityCount, { color: lightMode ? 'white' : colors.descLightTextColor }]}
                >
                  {t('activities:comments', { count: commentCount })}
                </Text>
              </AppTouchableOpacity>
            ) : null}
          </AfterFirstFrame>
        </View>
      ) : (
        <View style={styles.noSummary} />
      )}
      <AuthWrapper>
        <View
          {...(reaction.isEmotional && pickerRow)}
          style={[
            styles.buttons,
            (reaction.isOffered || isCommentOffered) && styles.line,
            { borderColor: lightMode ? 'rgba(255,255,255,0.25)' : colors.borderColor },
          ]}
        >
          <AfterFirstFrame>
            {reaction.isOffered ? (
              <ReactionView item={{ id, component: 'activity' }} reaction={reaction} {...look} />
            ) : null}
            {isCommentOffered ? (
              <CommentButton item={item} onComment={onComment} hookApi={hookApi} {...look} />
            ) : null}
            {reaction.isEmotional ? <Hint id={id} component="activity" lightMode={lightMode} /> : null}
          </AfterFirstFrame>
        </View>
      </AuthWrapper>
    </View>
  );
});

interface CommentButtonProps {
  tintColor: string;
  size: 'small' | 'large';
  lightMode?: boolean;
  pressHandler(): void;
}

function DefaultCommentButton({ tintColor, size, lightMode, pressHandler }: CommentButtonProps) {
  const { global, colors } = useTheme();
  const color = lightMode ? tintColor : colors.textColor; // words need more contrast than icons
  const { icon, label, gap } = reactionSizes[size];
  return (
    <AppTouchableOpacity activeOpacity={1} hitSlop={4} onPress={pressHandler} style={styles.button}>
      <Icon icon={commentIcon} size={icon} tintColor={tintColor} />
      <Text style={[global.activityButtonLabel, { color, fontSize: label, marginStart: gap }]}>
        {t('activities:comment')}
      </Text>
    </AppTouchableOpacity>
  );
}

function CommentButton(props: Omit<Props, 'style'>) {
  const { item, onComment, size = 'small', lightMode, hookApi = 'activitiesScreenApi' } = props;
  const { global, colors } = useTheme();
  return (
    <HookComponent
      Custom={getHookApiByName(hookApi)?.ActivityCommentButton}
      Default={DefaultCommentButton}
      DefaultComponent={DefaultCommentButton}
      t={t}
      global={global}
      colors={colors}
      item={item}
      tintColor={lightMode ? 'white' : colors.textIconColor}
      pressHandler={() => onComment(true)}
      size={size}
      lightMode={lightMode}
      containerStyle={undefined}
      buttonStyle={undefined}
    />
  );
}

const buttonHeight = 44; // points
const commentIcon = { fontIconName: 'comment-square', weight: 400 };

const styles = StyleSheet.create({
  box: { marginTop: 4 },
  noSummary: { height: 8 },
  summary: { flexDirection: 'row', alignItems: 'center', minHeight: 36, gap: 16 },
  count: { height: 44, marginTop: -8, paddingTop: 8, justifyContent: 'center' }, // the row is lower
  atEnd: { marginStart: 'auto' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
  line: { borderTopWidth: StyleSheet.hairlineWidth, minHeight: buttonHeight + StyleSheet.hairlineWidth },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: buttonHeight,
    paddingVertical: 5,
    paddingEnd: 8,
  },
});
