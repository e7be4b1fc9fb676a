import { useCallback } from 'react';
import { StyleSheet } from 'react-native';

import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { NavigationTarget } from '@/navigation/types';
import type { UserReactionRecord } from '@/records/activity';
import type { ReactionEmotionRecord } from '@/records/settings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { ReactionIcon } from '@/ui/icons/ReactionIcon';

import { MembersList } from './MembersList';
import type { ReactedItem } from './reactedItem';
import { getUserRactionsListState, userReactionsRequest } from './userReactions';

interface Props {
  item: ReactedItem;
  reactionId: number; // 0: all
  emotions: readonly ReactionEmotionRecord[];
  isReactionsEnabled: boolean;
  navigation: NavigationTarget;
  closeModal(): void;
}

/** The members behind one reaction, or behind all. */
export function ReactionsList(props: Props) {
  const { item, reactionId, emotions, isReactionsEnabled } = props;
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const openProfile = useToUserBasedOnSettings(props.navigation);
  const { reactions, ...pages } = useAppSelector(state =>
    getUserRactionsListState(state.userReactions, item.id, reactionId),
  );
  const load = useCallback(
    (isRefresh: boolean) => {
      dispatch(userReactionsRequest(isRefresh, item.id, item.component, reactionId));
    },
    [dispatch, item.id, item.component, reactionId],
  );
  const badgeOf = ({ reaction_id: given }: UserReactionRecord) => {
    if (!isReactionsEnabled)
      return {
        drawing: <Icon fontIconName="thumbs-up" weight={200} tintColor={colors.linkColor} size={14} />,
      };
    const emotion = emotions.find(({ id }) => id === given);
    return (
      emotion && { drawing: <ReactionIcon icon={emotion} style={styles.icon} />, name: emotion.icon_text }
    );
  };
  return (
    <MembersList
      {...pages}
      entries={reactions}
      load={load}
      openProfile={openProfile}
      close={props.closeModal}
      badgeOf={badgeOf}
    />
  );
}

const styles = StyleSheet.create({ icon: { width: 16, height: 16 } });
