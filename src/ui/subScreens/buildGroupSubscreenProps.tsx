/*
 * Turns the props of a group's subscreen into those of its list, in two calls: the options first,
 * then the screen's props. Values from the route form the base, the remaining options go over them
 * and the screen's props over those, with group and screenTitle settled last.
 */
import type { TextKey } from '@/common/text';
import type { GroupRecord } from '@/records/groups';
import { type GroupViewModel, groupToViewModel } from '@/store/viewModels/groups';

import { backButtonProfile } from '../buttons/backButtonProfile';
import type { GetHeaderLeft, SubScreenProps } from './subScreenProps';

interface Options {
  defaultTitle?: string;
  hideBorderBottom?: boolean;
  backLabel?: TextKey; // else the group's title
  showTitle?: boolean;
}

/** Makes the list properties of a group's tab. The screen's own properties win over everything. */
export const buildGroupSubscreenProps =
  <O extends object>({
    defaultTitle: _defaultTitle,
    hideBorderBottom,
    backLabel,
    showTitle = true,
    ...more
  }: Options & O) =>
  <P extends SubScreenProps>(props: P) => {
    const { navigation, route, hideBackButton } = props;
    const { global, t } = props.screenProps;
    const params = route.params ?? {};
    const given = params.group ?? props.group;
    // Under a deep link the group is treated as a raw record and converted; otherwise it is taken
    // to be a view model already.
    const group = params.isDeeplinkNavigation
      ? groupToViewModel(t, given as Partial<GroupRecord>)
      : (given as GroupViewModel | undefined);
    const getHeaderLeft: GetHeaderLeft = extra =>
      hideBackButton === true
        ? null
        : backButtonProfile({ navigation, global, name: backLabel ? t(backLabel) : group?.title, ...extra });
    const titled = { group, screenTitle: showTitle ? params.screenTitle : '', ...more };
    // Group and title are repeated after the spread of props, which would put an unconverted
    // deep-link group back and let an undefined title wipe out the route's.
    return {
      isProfileList: true,
      groupId: params.groupId,
      groupAdmin: params.groupAdmin,
      isGroupScreen: true,
      screenSubtitle: params.screenSubtitle,
      headerProps: { getHeaderLeft, hideBorderBottom },
      ...titled,
      ...props,
      group: params.isDeeplinkNavigation ? titled.group : (props.group ?? titled.group),
      screenTitle: props.screenTitle ?? titled.screenTitle,
    };
  };
