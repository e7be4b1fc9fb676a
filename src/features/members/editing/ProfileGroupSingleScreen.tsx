/*
 * Edits one entry of a repeated group and sends what was changed. The entry is looked up afresh in
 * the store's groups, its starting values are derived from it, and the member's changes are kept
 * apart and laid over them for display. Saving passes start and changes to useFieldSending, whose
 * merged result is dispatched as an edit request; the outcome comes back through useSaved and
 * useFailure. The same changes feed the guard against leaving and the store of begun changes, so
 * all of these depend on isUnsaved being right.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { formatRepeaterData, type RepeaterSet } from '@/kits/forms/fields/repeaterSets';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { leaveScreen } from '@/navigation/leaveScreen';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { ProfileGroupRecord } from '@/records/profile';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { FormScrollView } from '@/ui/FormScrollView';
import { offerWords } from '@/ui/offerWords';
import { tell } from '@/ui/toasts/tell';

import { profileInfoEditRequest } from '../fields/fieldActions';
import { getXProfileInfo, isFetchingXProfileInfo } from '../fields/xProfile';
import { EditingFrame } from './EditingFrame';
import {
  asJson,
  type ById,
  changesIn,
  type EditValue,
  type FieldErrors,
  hasChanges,
  recorded,
  saveForm,
  startingValues,
  textsIn,
  toVisibility,
  withChanges,
} from './editValues';
import { ProfileGroup } from './ProfileGroup';
import { useBegunChanges } from './useBegunChanges';
import { useFailure } from './useFailure';
import { useFieldSending } from './useFieldSending';
import { useNewestFields } from './useNewestFields';
import { useSaved } from './useSaved';

interface Props {
  navigation: ScreenNavigation;
  route: { key?: string; params?: { group?: RepeaterSet } };
  /**
   * Wins over the group in the route's params when both are given.
   */
  group?: RepeaterSet;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    ProfileGroupSingleScreen: ParamsIn<Props>;
  }
}

/** The entry as the site has it now; nothing when it has been taken away on another device. */
function entryIn(groups: readonly ProfileGroupRecord[] | undefined, opened: RepeaterSet | undefined) {
  const group = groups?.find(({ id }) => id === opened?.id);
  // An entry is recognised by the id of its first field, since the group's id is shared by its
  // entries. Opened with fields 41 and 42, it is found again as the entry that contains 41.
  // Without a first field nothing matches.
  const [first] = opened?.fields ?? [];
  return group && formatRepeaterData(group).find(({ fields }) => fields.some(({ id }) => id === first?.id));
}

/** One entry of a group that holds several, such as a job among the member's jobs. */
export function ProfileGroupSingleScreen(props: Props) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const config = useAppSelector(state => state.config);
  const userId = useAppSelector(state => String(state.user.userObject?.id ?? ''));
  const isBusy = useAppSelector(state => isFetchingXProfileInfo(state, userId));
  const { isNewest, retry } = useNewestFields(userId);
  const opened = props.group ?? props.route.params?.group;
  const groups = useAppSelector(state => getXProfileInfo(state, userId));
  // Memoised so that start, and what is compared with it, changes when the store's groups do and
  // not on each render.
  const group = useMemo(() => entryIn(groups, opened), [groups, opened]);
  // A missing entry counts as gone only when the fields are the newest; before that it may simply
  // not have arrived.
  const isGone = isNewest && !group;
  // Holds just what differs from start, by field id. If field 41 starts as 'Ann' and becomes
  // 'Anna', this is { 41: { value: 'Anna' } }; typed back to 'Ann', it is empty again.
  const [changes, setChanges] = useState<ById<EditValue>>({});
  const [errors, setErrors] = useState<FieldErrors | null>(null);
  const sending = useFieldSending(userId);
  const [sent, setSent] = useState(changes);
  const hasFailed = useAppSelector(state => state.xProfile.error !== null);
  // The second argument marks an entry of a repeated group: visibility is then taken from the
  // field's data first and from the field itself if that has none.
  const start = useMemo(() => startingValues(group ?? {}, true), [group]);
  // Anything but true is a set of errors by field, which ProfileGroup shows beneath the inputs.
  useSaved(outcome => {
    if (outcome === true) tell(t('profile:saved'), 'success');
    else setErrors(outcome);
  });

  useFailure(error => tell(messageToShow(error, t), 'error'));

  const { navigation } = props;
  const { key: source } = props.route;
  // Reads the latest changes without making the effect below depend on them. Written texts are
  // offered to the member before the screen closes, as they would be lost with it; ticks and links
  // are not among them.
  const leaveGone = useEffectEvent(() => {
    tell(t('repeater:gone'));
    offerWords(textsIn(changes).join('<br>'));
    leaveScreen(navigation, source);
  });
  useEffect(() => {
    if (isGone) leaveGone();
  }, [isGone]);

  // Compared by identity: change() builds a new object, so typing after a save makes the changes
  // unsent again. A failure or errors from the site do the same.
  const isSent = changes === sent && !hasFailed && errors === null;
  // Sent changes still count as unsaved while the request runs, and stop counting when it ends
  // without an error. A gone entry has nothing left to save, so the guard doesn't hold up
  // leaveGone.
  const isUnsaved = !isGone && hasChanges(start, changes) && (!isSent || isBusy);
  // A ref, so that readChanges sees it at once, without waiting for another render.
  const isGivenUp = useRef(false);
  useLeaveGuard(isUnsaved, isSent ? 'sending' : 'profile', () => {
    isGivenUp.current = true;
  });
  // Names this entry among begun changes: with user 7 and first field 41 the place is '7 entry
  // 41', which keeps entries of the same group apart.
  const entry = `entry ${opened?.fields[0]?.id}`;
  useBegunChanges({
    place: `${userId} ${entry}`,
    isKnown: isNewest && group !== undefined,
    now: { [entry]: start },
    // Gives nothing once the guard's callback has run, so changes the member gave up aren't kept
    // for next time.
    readChanges: () => (isUnsaved && !isGivenUp.current ? { [entry]: changes } : undefined),
    restore: left => setChanges(left.changes[entry] ?? {}),
  });

  const change = (id: number, part: EditValue) =>
    setChanges(before => changesIn(start, { ...before, [id]: { ...before[id], ...part } }));
  const save = () => {
    // Old errors must go first: while they stand, isSent is false and the running save would be
    // guarded as unsent changes.
    setErrors(null);
    if (!group) return;
    sending.send({
      fields: group.fields,
      start,
      changes,
      // Finds the same entry in newer groups to give its values there, or undefined when it is no
      // longer among them.
      startIn(newest) {
        const entry = entryIn(newest, opened);
        return entry && startingValues(entry, true);
      },
      mayBeGone: true,
      // Remembers the `changes` object of this render, which isSent compares by identity, while
      // the form is built from `merged`. With asJson a list goes out sorted and as one text: ticks
      // 'b' and 'a' become ["a","b"].
      send(merged) {
        setSent(changes);
        dispatch(profileInfoEditRequest(userId, saveForm(merged, group, asJson)));
      },
      goOnWith: setChanges,
    });
  };
  return (
    <EditingFrame
      navigation={props.navigation}
      action={{ label: 'profile:save', onPress: save }}
      isBusy={isBusy || sending.isChecking}
      isKnown={isNewest && group !== undefined}
      retry={retry}
    >
      <FormScrollView contentContainerStyle={styles.body}>
        <ProfileGroup
          fields={group?.fields ?? []}
          values={withChanges(start, changes)}
          errors={errors}
          handleInput={(id, isRequired) => value => change(id, { value: recorded(value, isRequired) })}
          handleVisibility={id => choice => change(id, { visibility: toVisibility(choice.value) })}
          config={config}
          global={global}
          colors={colors}
          t={t}
        />
      </FormScrollView>
    </EditingFrame>
  );
}

const styles = StyleSheet.create({ body: { padding: GUTTER, paddingBottom: 60 } });
