import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef } from 'react';

import type { Id } from '@/common/records';
import { titleTrim } from '@/common/text';
import { inWords } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { socialGroupTabRequest } from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import { hasScreen } from '@/navigation/screenRegistry';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useCourseLabels } from '@/ui/filters/courseLabels';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { LinksCard } from '@/ui/settingsList/LinksCard';
import { useEachVisit } from '@/ui/sharedHooks/useEachVisit';

import { getAdminTabs } from '../single/tabs/groupTabs';
import { labelOf, mapIcon, menuOf, type MenuItem, routeOf } from './steps';
import { titled } from './wizard';

interface Props {
  navigation: ScreenNavigation;
  route: { params?: { groupId?: Id } };
  groupId?: Id;
  screenTitle?: string;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupAdmin: ParamsIn<Props>;
  }
}

/** Everything that organisers can change about their group. */
export function ManageGroup({ navigation, route, screenTitle, ...props }: Props) {
  const groupId = props.groupId ?? route.params?.groupId ?? 0;
  const { courses } = useCourseLabels();
  const record = useAppSelector(state => getGroupsMap(state).get(String(groupId)));
  const pages = useAppSelector(state => getAdminTabs(state, groupId).join(' '));
  const group = record && titled(record);

  // Whoever is no longer an organiser finds nothing here, and goes back.
  const dispatch = useAppDispatch();
  useEachVisit(useCallback(() => void dispatch(socialGroupTabRequest(groupId)), [dispatch, groupId]));
  const isFocused = useIsFocused();
  const hadPages = useRef(false);
  useEffect(() => {
    if (pages !== '') hadPages.current = true;
    else if (hadPages.current && isFocused) navigation.goBack();
  }, [navigation, pages, isFocused]);

  const open = (item: MenuItem) => {
    const name = routeOf(item);
    const nav = ['group-settings', 'forum', 'courses'].includes(item) ? item : undefined;
    const params = { group, groupId, screenTitle: labelOf(item, courses), ...(nav && { nav }) };
    navigation.dispatch(navigateAction({ name, params, key: `${name}${groupId}` }));
  };
  const links = menuOf(pages.split(' '))
    .filter(item => hasScreen(routeOf(item)))
    .map(item => ({
      id: item,
      label: inWords(labelOf(item, courses)),
      icon: mapIcon(item) || undefined,
      onPress: () => open(item),
    }));
  const { manageGroupTabFilter } = getExternalCodeSetup().socialGroupSingleApi;
  return (
    <ManageFrame
      navigation={navigation}
      title={screenTitle ?? 'group:manage'}
      backName={record && titleTrim(record.name)}
    >
      <LinksCard links={manageGroupTabFilter(links)} />
    </ManageFrame>
  );
}
