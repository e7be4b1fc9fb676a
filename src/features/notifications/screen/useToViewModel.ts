/*
 * Returns a function that turns a notification record into the view model of its row. The closures
 * it adds keep the record they were made from, so a changed record must be converted again. The
 * registry's filter runs last, and the row gets what it returns.
 */
import { useCallback, useMemo } from 'react';
import { bindActionCreators } from 'redux';

import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateToGroup } from '@/kits/groups/groupActions';
import { navigateToProfile } from '@/navigation/profileAction';
import type { NavigationTarget } from '@/navigation/types';
import type { NotificationRecord } from '@/records/notifications';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { tellOffline } from '@/ui/toasts/tellOffline';

import * as creators from '../list/notificationActions';
import { isChangeable, type NotificationViewModel } from './notificationViewModel';

interface Surroundings {
  navigation: NavigationTarget;
  filter: string;
  removeShown(id: number): void;
  filterProps: object;
}

/** Gives a record what its row can do on this screen. */
export function useToViewModel({ navigation, filter, removeShown, filterProps }: Surroundings) {
  const store = useAppStore();
  const online = useAppSelector(state => state.network.online);
  // Bound once per store, so that this object does not renew the callback below at each render.
  const actions = useMemo(() => bindActionCreators(creators, store.dispatch as never), [store]);

  return useCallback(
    (record: NotificationRecord): NotificationViewModel => {
      const { id, object, object_id: objectId } = record;
      // A record about anything but a user or a group finds no opener, and its navigateToProfile
      // stays undefined.
      const openers: Record<string, (() => void) | undefined> = {
        user: () => void store.dispatch(navigateToProfile(navigation, undefined, { id: objectId ?? 0 })),
        group: () => void store.dispatch(navigateToGroup({ id: objectId ?? 0 })),
      };
      // Asks the store at the time of the press, as the rendered value may be older. Offline the
      // row stays; online it leaves the screen before the change is dispatched, for marking as
      // well as for deleting.
      const whenOnline = (change: () => void) => () => {
        if (!store.getState().network.online) return tellOffline();
        removeShown(id);
        change();
      };
      const viewModel: NotificationViewModel = {
        ...record,
        navigateToProfile: isChangeable(record) && objectId ? openers[object ?? ''] : undefined,
        mark: whenOnline(() =>
          store.dispatch(creators.notificationMark(filter, id, record.is_new ? 'read' : 'unread')),
        ),
        delete: whenOnline(() => store.dispatch(creators.notificationDelete(filter, id))),
        online,
        actions,
        filterProps,
        _removeFromLocalList: removeShown,
      };
      return getExternalCodeSetup().notificationsScreenApi.notificationViewModelFilter(viewModel);
    },
    [store, navigation, filter, removeShown, filterProps, online, actions],
  );
}
