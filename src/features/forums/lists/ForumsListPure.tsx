/*
 * Draws a list of forums from ids alone. ForumsListPure hands its props on to ListPure and adds
 * the row renderer and the text for an empty list. Each row then looks up its own record in the
 * store, so the list never has to pass records down. A row gives the forum both as a view model
 * and as the raw record to a customer's component or to the default one.
 */
import type { List } from 'immutable';
import { memo, useCallback } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { formatDate } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ListScreenProps } from '@/kits/lists/types';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { forumToViewModel } from '@/store/viewModels/forums';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';

import { ForumItem } from './ForumItem';
import { getForumsMap } from './forumsCache';
import { forumActionButtons } from './itemActions';
import { useViewActions } from './useViewActions';

interface Props extends ListScreenProps, ListGetters {
  filter: string;
  data: List<number>; // ids: each row reads its own record
  fetchRequest: FetchRequest;
}

const ForumRow = memo(function ForumRow({ id, navigation }: { id: number; navigation: ScreenNavigation }) {
  const { global, colors } = useTheme();
  // The map has string keys while the list holds numbers: id 12 is found under '12'.
  const record = useAppSelector(state => getForumsMap(state).get(String(id)));
  const settings = useAppSelector(getPlatformSettings);
  const userObject = useAppSelector(state => state.user.userObject);
  const language = useAppSelector(state => state.config.language);
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const { forumActions } = useViewActions();
  // An id without a record draws nothing. The check stands after the last hook, because React
  // needs the same hooks to run on each render.
  if (!record) return null;
  return (
    <HookComponent
      Custom={getExternalCodeSetup().forumsHooksApi.ForumItemComponent}
      Default={ForumItem}
      forum={forumToViewModel(record, { t, largeAuthorAvatar: true, forumActions, toUserBasedOnSettings })}
      record={record}
      formatDateFunc={formatDate(language)}
      actionButtons={forumActionButtons({ forum: record, userObject, settings })}
      global={global}
      colors={colors}
      t={t}
    />
  );
});

export function ForumsListPure(props: Props) {
  const { navigation } = props;
  // Keeps its identity while navigation does, so that memo lets rows with an unchanged id skip the
  // parent's renders.
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<number>) => <ForumRow id={item} navigation={navigation} />,
    [navigation],
  );
  const emptyText = {
    title: t('empty:forumsTitle'),
    text: t('empty:forumsText'),
    icon: { fontIconName: 'comments-slash', weight: 400 },
  };
  // The additions are spread after list, so they win over entries of the same name.
  return (
    <>
      <ListPure {...props} hasIntercomButton getListProps={list => ({ ...list, renderItem, emptyText })} />
      <IntercomButton />
    </>
  );
}
