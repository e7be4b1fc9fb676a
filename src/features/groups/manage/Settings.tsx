import { useEffect } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { socialGroupTabRequest } from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { ListFailure } from '@/ui/lists/ListFailure';
import { RefreshControlRefreshFromProps } from '@/ui/refresh';
import { LinksCard } from '@/ui/settingsList/LinksCard';

import type { Step } from './steps';
import { useNextStep } from './useNextStep';
import { useSettingsPage } from './useSettingsPage';
import { type StepParams, titled } from './wizard';

interface Props {
  navigation: ScreenNavigation;
  route: { params: StepParams & { groupId: Id } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupManageSettings: ParamsIn<Props>;
  }
}

/** The settings of a group, each behind a row of its own. */
export function Settings({ navigation, route: { params } }: Props) {
  const { groupId, nav = 'group-settings', createForm, backLabel, screenTitle = '' } = params;
  const dispatch = useAppDispatch();
  const goOn = useNextStep(navigation, nav as Step);
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)));
  const { fields = [], isLoading, load, isMissing } = useSettingsPage(groupId, nav);
  useEffect(() => {
    const frame = requestAnimationFrame(() => {
      void load();
      dispatch(socialGroupTabRequest(groupId));
    });
    return () => cancelAnimationFrame(frame);
  }, [load, dispatch, groupId, group]);

  const next = () => {
    if (!isLoading) goOn(groupId);
  };
  const links = fields.map(field => ({
    id: field.name,
    label: field.label ?? '',
    onPress: () =>
      navigation.dispatch(
        navigateAction({
          name: 'GroupManageSettingsForm',
          params: {
            screenTitle: field.label ?? '',
            nav,
            group: group && titled(group),
            groupId,
            backToSettings: true,
            settingsData: [field],
          },
          key: `GroupManageSettingsForm${groupId}${field.name}`,
        }),
      ),
  }));
  return (
    <ManageFrame
      navigation={navigation}
      title={screenTitle}
      backLabel={backLabel}
      action={createForm ? { label: 'group:next', isDim: isLoading, onPress: next } : undefined}
    >
      {isMissing ? (
        <ListFailure t={t} onRetry={() => void load()} />
      ) : (
        <LinksCard
          links={links}
          loading={isLoading && links.length === 0}
          emptyText={{ title: t('empty:noResultsTitle') }}
          scrollViewProps={{
            refreshControl: (
              <RefreshControlRefreshFromProps
                refreshing={isLoading && links.length > 0}
                onRefresh={() => void load()}
              />
            ),
          }}
        />
      )}
    </ManageFrame>
  );
}
