/*
 * Draws one suggestion, which holds either a member or a thread; the checks with "in" tell them
 * apart for the type checker and pick the text and the avatars. The same text is shown and read
 * out by a screen reader. A press only hands the suggestion back, so what follows is the parent's
 * decision.
 */
import { StyleSheet } from 'react-native';

import { titleTrim } from '@/common/text';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { OneLine } from '@/ui/OneLine';

import { getDisplayItemText } from '../../data/displayText';
import { useToThreadViewModel } from '../../data/useToThreadViewModel';
import { MessagesAvatars } from '../../threads/MessagesAvatars';
import type { Suggestion } from './suggestions';

interface Props {
  suggestion: Suggestion;
  onPress(suggestion: Suggestion): void;
}

/**
 * Goes to both kinds of avatar, so that mixed rows look alike.
 */
const avatarSize = 32;

/** A member to write to, or a conversation to go on with. */
export function SuggestionRow({ suggestion, onPress }: Props) {
  const { global, colors } = useTheme();
  const user = useAppSelector(state => state.user.userObject);
  const toViewModel = useToThreadViewModel();
  const thread = 'thread' in suggestion ? suggestion.thread : undefined;
  const text =
    'member' in suggestion ? titleTrim(suggestion.member.text) : getDisplayItemText(suggestion.thread, user);
  // Marks a thread of a group or of more than two people with an arrow. A count of 2 is the user
  // and one other and gets none, while 3 does; a missing count is taken as 0. For a member the
  // value is undefined, which also means no arrow.
  const opens = thread && (thread.is_group_thread || (thread.recipients_count ?? 0) > 2);
  return (
    <AppTouchableOpacity
      role="button"
      accessibilityLabel={text}
      onPress={() => onPress(suggestion)}
      style={[styles.row, global.bottomBorder]}
    >
      {'member' in suggestion ? (
        <AppAvatar size={avatarSize} source={{ uri: suggestion.member.image ?? '' }} />
      ) : (
        <MessagesAvatars
          size={avatarSize}
          item={toViewModel(suggestion.thread)}
          circleColor={colors.bodyFrontBg}
        />
      )}
      <OneLine style={global.text}>{text}</OneLine>
      {opens ? (
        <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.descLightTextColor} />
      ) : null}
    </AppTouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 56 },
});
