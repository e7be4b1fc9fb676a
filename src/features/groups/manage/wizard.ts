import { CommonActions } from '@react-navigation/native';

import { type Id, isSameId } from '@/common/records';
import { capitalizeString, titleTrim } from '@/common/text';
import { isMemberPressEnabled } from '@/config/features';
import { takeOver } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import { groupsRequested } from '@/kits/groups/groupActions';
import { navigateAction } from '@/navigation/navigateAction';
import { hasScreen } from '@/navigation/screenRegistry';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';
import type { AppDispatch } from '@/store/epic';

import { labelOf, nextStep, routeOf, type Step } from './steps';

export interface StepParams {
  groupId?: Id;
  group?: GroupRecord;
  createForm?: boolean; // one of the steps in which a group is created
  backLabel?: string;
  screenTitle?: string;
  nav?: string; // the site's name of the page
}

const isStep = ({ params }: { params?: object }) => {
  const { createForm, create } = (params ?? {}) as StepParams & { create?: boolean };
  return Boolean(createForm || create);
};

/** The steps leave the way back: from the new group it leads to the directory. */
export function openGroupAndResetStack(
  group: GroupRecord,
  navigation: ScreenNavigation,
  dispatch?: AppDispatch,
): void {
  dispatch?.(groupsRequested('all', { type: 'active' }, true, ''));
  const before = (navigation.getState?.()?.routes ?? []).filter(route => !isStep(route));
  const routes = [...before, { name: 'GroupsSingleScreen', params: { group } }];
  navigation.dispatch(
    CommonActions.reset({ index: routes.length - 1, routes } as Parameters<typeof CommonActions.reset>[0]),
  );
}

const isOffered = (step: Step) => hasScreen(routeOf(step)) && !(step === 'courses' && isMemberPressEnabled());

/** Opens the next step, or the group after the last one. */
export function navigateToTabOnCreate(
  current: Step,
  group: GroupRecord,
  navigation: ScreenNavigation,
  dispatch: AppDispatch,
  courses: string,
  pages: readonly string[],
): void {
  const next = nextStep(current, pages, isOffered);
  if (!next) return openGroupAndResetStack(group, navigation, dispatch);
  const name = routeOf(next);
  const label = labelOf(current, courses);
  const params: StepParams & { groupId: number } = {
    createForm: true,
    backLabel: label,
    screenTitle: labelOf(next, courses),
    nav: next,
    group: { ...group, title: label } as GroupRecord,
    groupId: group.id,
  };
  const defaultNavigation = () =>
    navigation.dispatch(navigateAction({ name, params, key: `${name}${next}${group.id}` }));
  takeOver(getExternalCodeSetup().addGroupScreenApi.navigateToTab, defaultNavigation, own => ({
    defaultNavigation: own,
    currentTab: capitalizeString(current),
    nextTab: capitalizeString(next),
    group,
    navigation,
  }));
}

/** As the screens of a group's menu get it: the name stands on the way back. */
export const titled = (group: GroupRecord): GroupRecord =>
  ({ ...group, title: titleTrim(group.name) }) as GroupRecord;

/** A deleted group's screens go with it: the way leads to what was open before them. */
export function leaveGroupScreens(groupId: Id, navigation: ScreenNavigation): void {
  const isOfGroup = ({ params }: { params?: object }) => {
    const { groupId: id, group } = (params ?? {}) as StepParams;
    return isSameId(id ?? group?.id, groupId);
  };
  const before = (navigation.getState?.()?.routes ?? []).filter(route => !isOfGroup(route));
  const routes = before.length > 0 ? before : [{ name: 'GroupsScreen' }];
  navigation.dispatch(
    CommonActions.reset({ index: routes.length - 1, routes } as Parameters<typeof CommonActions.reset>[0]),
  );
}
