import { memo, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isTabletOrIPad, useWindow } from '@/config/theme/windowSize';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { ActivityRecord } from '@/records/activity';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import type { ActivityWithComments } from '../records';
import { badgeHolders } from '../rows/memberRights';
import { getActivityByIdWithComments } from '../selectors';
import type { ActivityViewModel } from '../viewModel';
import { ActivityItem } from './item/ActivityItem';
import type { ActivityItemProps } from './item/types';

/** What all rows of a list share. It stays the same object while nothing in it changes. */
export interface RowSurroundings extends Omit<ActivityItemProps, 'item' | 'onChangePrivacy'> {
  toViewModel(record: ActivityWithComments): ActivityViewModel;
  pinnedPost?: ActivityRecord;
  choosePrivacy(record: ActivityWithComments): void;
}

interface Props {
  id: number;
  index: number;
  surroundings: RowSurroundings;
}

/** A list's post. It reads its own record: a change of another post doesn't reach it. */
export const ActivityRow = memo(function ActivityRow({ id, index, surroundings }: Props) {
  const { toViewModel, pinnedPost, choosePrivacy, ...shared } = surroundings;
  const record = useAppSelector(state => getActivityByIdWithComments(state)(String(id)));
  const author = useAppSelector(state => badgeHolders(state)?.get(String(record?.user_id)));
  const pin = pinnedPost?.id === id ? pinnedPost : undefined;
  const item = useMemo(() => {
    if (!record) return undefined;
    return toViewModel(pin ? { ...record, is_pinned: pin.is_pinned, can_pin: pin.can_pin } : record);
    // oxlint-disable-next-line react/exhaustive-deps -- The converter looks the author up by itself.
  }, [record, author, pin, toViewModel]);
  const changePrivacy = useCallback(() => record && choosePrivacy(record), [record, choosePrivacy]);
  const currentUser = useAppSelector(state => state.user.userObject);
  const { colors } = useTheme();
  const isWide = useWindow(isTabletOrIPad);
  if (!record || !item) return null;

  // The customer's own content above and below a post.
  const { BeforeActivitySingleComponent: Before, AfterActivitySingleComponent: After } =
    getHookApiByName('activitiesScreenApi') ?? {};
  const around = { item: shared.isGroupScreen ? item : record, index, currentUser };
  return (
    <View
      style={[
        styles.row,
        isWide && styles.column,
        {
          borderBottomColor: colors.contentLoaderColor ?? colors.borderColor,
          backgroundColor: colors.bodyFrontBg,
        },
      ]}
    >
      {Before ? <HookComponent Custom={Before} {...around} /> : null}
      <ActivityItem
        {...shared}
        item={item}
        onChangePrivacy={item.isSchedulePost ? undefined : changePrivacy}
      />
      {After ? <HookComponent Custom={After} {...around} /> : null}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { borderBottomWidth: 5 },
  column: { paddingHorizontal: `${50 - 50 / 1.4}%` }, // what is left is as wide as pages that are read
});
