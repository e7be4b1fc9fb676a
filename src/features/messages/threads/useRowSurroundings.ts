/*
 * Gathers what the rows of one list have in common into a single memoized object. Its identity
 * matters: the memoized rows take it as a prop, so each new object draws all of them anew. That is
 * why the actions are memoized by themselves and why the focus is kept out of it where no row
 * needs it. Besides, it closes the swiped row when the screen loses the focus.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useMemo, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ListScreenProps } from '@/kits/lists/types';
import { actionThreadRequested, messagesSetThread, threadRequested } from '@/kits/messages/messageActions';
import { navigateAction } from '@/navigation/navigateAction';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { collapseExpandedItem, createCollapseRowMap } from '@/ui/lists/openRows';

import type { MessageItemProps } from './MessageItem';

/** What all rows of a list share: what they can do, and for rows of a customer's code how the app looks. */
export function useRowSurroundings(navigation: ListScreenProps['navigation'], isHidden: boolean) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const config = useAppSelector(state => state.config);
  const user = useAppSelector(state => state.user.userObject);
  const blockingEnabled = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.BPM_BLOCKING_MEMBER_BLOCKING]),
  );
  // The function itself is passed, so React calls it once, and all rows share one map for as long
  // as the list lives.
  const [collapseRowMap] = useState(createCollapseRowMap);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) collapseExpandedItem(collapseRowMap);
  }, [isFocused, collapseRowMap]);
  // Ours look the same either way, and would all be drawn anew with each visit.
  const isScreenFocused = isFocused || !getExternalCodeSetup().messagesScreenApi.MessageSingleComponent;
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  // Depends on nothing that changes with a theme or a user, so the handlers outlast such changes.
  const actions = useMemo<
    Pick<MessageItemProps, 'toThread' | 'archiveThread'> & { refreshThread(id: number): void }
  >(
    () => ({
      toThread:
        ({ id }) =>
        () => {
          // The store knows the thread before its screen opens, as the navigation waits for the
          // next frame.
          dispatch(messagesSetThread(id));
          const route = { name: 'MessagesCreatePostScreen', params: { item_id: id, threadId: id } } as const;
          requestAnimationFrame(() => navigation.dispatch(navigateAction(route)));
        },
      // `void` drops what the dispatch returns, because the rows get no result: they see the
      // outcome in the store.
      archiveThread: (id, value) => void dispatch(actionThreadRequested(id, 'hide_thread', value)),
      refreshThread: id => void dispatch(threadRequested(id)),
    }),
    [dispatch, navigation],
  );
  // `t` is missing from the dependencies because it is an import, not a value of this render.
  // Whatever else is added to the object belongs in the list below, or rows keep an old value.
  return useMemo(
    () => ({
      ...actions,
      collapseRowMap,
      isScreenFocused,
      toUserBasedOnSettings,
      t,
      global,
      colors,
      config,
      user,
      blockingEnabled,
      isHidden,
      navigation,
    }),
    [
      actions,
      collapseRowMap,
      isScreenFocused,
      toUserBasedOnSettings,
      global,
      colors,
      config,
      user,
      blockingEnabled,
      isHidden,
      navigation,
    ],
  );
}

/**
 * Derived from the hook, so `ThreadRow` follows by itself when something is added.
 */
export type RowSurroundings = ReturnType<typeof useRowSurroundings>;
