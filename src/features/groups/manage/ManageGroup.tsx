import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import { hasScreen } from '@/navigation/screenRegistry';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { useCourseLabels } from '@/ui/filters/courseLabels';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { LinksCard } from '@/ui/settingsList/LinksCard';

import { getAdminTabs } from '../single/tabs/groupTabs';
import { labelOf, mapIcon, menuOf, type MenuItem, routeOf } from './steps';
import { titled } from './wizard';

interface Props {
  navigation: ScreenNavigation;
  route: { params?: { groupId?: number | string } };
  groupId?: number | string;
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
      label: t(labelOf(item, courses)),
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
