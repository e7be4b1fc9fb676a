import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { changedFields, type Id, isEmptyObject } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { FormFieldRecord } from '@/records/common';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { ListFailure } from '@/ui/lists/ListFailure';
import { makeScrollViewRefreshFromProps } from '@/ui/refresh';
import { useOneAtATime } from '@/ui/sharedHooks/useOneAtATime';

import { groupUpdateRequested } from './manageActions';
import { answered, type Answers, answersOf } from './settingsAnswers';
import { SettingsField } from './SettingsField';
import type { Step } from './steps';
import { useNextStep } from './useNextStep';
import { useSettingsPage } from './useSettingsPage';
import type { StepParams } from './wizard';

interface Props {
  navigation: ScreenNavigation;
  route: {
    params: StepParams & {
      groupId: Id;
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
  const readingColumn = useReadingColumn();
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

  const [answers, setAnswers] = useState<Answers>({}); // the member's, until the site has them
  const isUnsaved = fields?.some(field => answered(field, answers).value !== field.value) ?? false;
  useLeaveGuard(isUnsaved);
  const finish = () => {
    if (!isFocused()) return;
    if (createForm) goOn(groupId);
    else if (backToSettings) navigation.dispatch(CommonActions.goBack());
  };
  const saved = useRef<typeof fields>(undefined);
  const finishSaved = useEffectEvent(() => {
    if (fields && fields === saved.current && !isUnsaved) finish();
  });
  useEffect(() => finishSaved(), [fields]); // until it is drawn anew, the page asks before it goes
  const save = useOneAtATime(async () => {
    if (isUpdating || !fields) return;
    if (backToSettings && isEmptyObject(answers)) {
      finish(); // what was left alone may have been changed by another organiser
      return;
    }
    // The site wants the whole page: the rest of it goes as it is by now.
    const newest = params.settingsData ?? (await load());
    if (!newest) return;
    const sent = newest.map(field => answered(field, answers));
    const isSaved = () => {
      saved.current = sent;
      setFields(sent);
      setAnswers(now => changedFields(now, answers));
    };
    dispatch(groupUpdateRequested(nav, answersOf(sent), groupId, undefined, isSaved));
  });
  return (
    <ManageFrame
      navigation={navigation}
      title={screenTitle}
      backLabel={backLabel}
      action={{
        label: createForm ? 'group:next' : 'profile:save',
        onPress: () => void save(),
        isDim: !fields,
        isBusy: isUpdating,
      }}
    >
      {makeScrollViewRefreshFromProps({
        refreshing: isLoading && fields !== undefined,
        onRefresh: params.settingsData ? undefined : () => void load(),
        contentContainerStyle: [readingColumn, styles.body],
        children: fields ? (
          fields
            .filter(({ name }) => !(createForm && name === chosenLater))
            .map((field, index) => (
              <SettingsField
                key={`${field.name ?? index} ${String(field.value)}`} // choices keep what they began with
                field={answered(field, answers)}
                answer={value => setAnswers(before => ({ ...before, [field.name ?? '']: value }))}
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
