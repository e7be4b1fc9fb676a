import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import type { FormFieldRecord } from '@/api/records/common';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { ListFailure } from '@/ui/lists/ListFailure';
import { makeScrollViewRefreshFromProps } from '@/ui/refresh';

import { groupUpdateRequested } from './manageActions';
import { answersOf, withAnswer } from './settingsAnswers';
import { SettingsField } from './SettingsField';
import type { Step } from './steps';
import { useNextStep } from './useNextStep';
import { useSettingsPage } from './useSettingsPage';
import type { StepParams } from './wizard';

interface Props {
  navigation: ScreenNavigation;
  route: {
    params: StepParams & {
      groupId: number | string;
      backToSettings?: boolean;
      settingsData?: readonly FormFieldRecord[]; // these fields only
    };
  };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupManageSettingsForm: ParamsIn<Props>;
  }
}

const chosenLater = 'bbp_group_forum_id'; // a new group has no forum to choose yet

/** A page of a group's settings as one form. */
export function SettingsForm({ navigation, route: { params } }: Props) {
  const { groupId, nav = '', createForm, backToSettings, backLabel, screenTitle = '' } = params;
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const { isFocused } = useNavigation();
  const goOn = useNextStep(navigation, nav as Step);
  const isUpdating = useAppSelector(state => state.singleGroup.updating);
  const { fields, setFields, isLoading, load, isMissing } = useSettingsPage(
    groupId,
    nav,
    params.settingsData,
  );
  useEffect(() => {
    const frame = requestAnimationFrame(() => void load());
    return () => cancelAnimationFrame(frame);
  }, [load]);

  const [isAnswered, setAnswered] = useState(false);
  const finish = () => {
    if (!isFocused()) return;
    if (createForm) goOn(groupId);
    else if (backToSettings) navigation.dispatch(CommonActions.goBack());
  };
  const save = () => {
    if (isUpdating || !fields) return;
    if (backToSettings && !isAnswered) {
      finish(); // what was left alone may have been changed by another organiser
      return;
    }
    dispatch(groupUpdateRequested(nav, answersOf(fields), groupId, undefined, finish));
  };
  return (
    <ManageFrame
      navigation={navigation}
      title={screenTitle}
      backLabel={backLabel}
      action={{
        label: createForm ? 'group:next' : 'profile:save',
        onPress: save,
        isDim: !fields,
        isBusy: isUpdating,
      }}
    >
      {makeScrollViewRefreshFromProps({
        refreshing: isLoading && fields !== undefined,
        onRefresh: params.settingsData ? undefined : () => void load(),
        contentContainerStyle: styles.body,
        children: fields ? (
          fields
            .filter(({ name }) => !(createForm && name === chosenLater))
            .map((field, index) => (
              <SettingsField
                key={field.name ?? index}
                field={field}
                answer={value => {
                  setAnswered(true);
                  setFields(before => before && withAnswer(before, field.name, value));
                }}
              />
            ))
        ) : isMissing ? (
          <ListFailure t={t} onRetry={() => void load()} />
        ) : (
          <ActivityIndicator color={colors.textIconColor} />
        ),
      })}
    </ManageFrame>
  );
}

const styles = StyleSheet.create({ body: { padding: GUTTER, paddingTop: 24, gap: 24 } });
