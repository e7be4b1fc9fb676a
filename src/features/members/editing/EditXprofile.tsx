/*
 * Lets members edit their profile on pages, one for each field group, under a row of tabs. Edits
 * are kept apart from the stored records, as changes per group together with the values they were
 * made on, and are laid over the starting values for display. Groups with repeating entries show a
 * list that can be rearranged instead of fields. Saving runs through useGroupSaves, which reports
 * back what to keep, which page to show and which errors to mark; when it is done, the given
 * callback runs or the screen is left.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { messageToShow } from '@/common/errors';
import { type Id, isEmptyObject, isSameId } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER, LIST_FILTER_HEIGHT } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { orNothing } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { leaveScreen } from '@/navigation/leaveScreen';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { Animated, Easing, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { Pager } from '@/platform/controls';
import { keyboard } from '@/platform/keyboard';
import type { ProfileGroupRecord } from '@/records/profile';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { FilterRow, type FilterRowProps } from '@/ui/filters/FilterRow';
import { FormScrollView } from '@/ui/FormScrollView';
import { SimpleViewPager } from '@/ui/lists/SimpleViewPager';
import { tell } from '@/ui/toasts/tell';

import { addRepeater } from '../fields/fieldActions';
import { isFetchingXProfileInfo, removeEmptyFieldGroups } from '../fields/xProfile';
import { EditingFrame } from './EditingFrame';
import {
  beneath,
  type ById,
  changesIn,
  type EditValue,
  type FieldErrors,
  type FieldValue,
  recorded,
  startingValues,
  toVisibility,
  withChanges,
} from './editValues';
import { ProfileGroup } from './ProfileGroup';
import { RepeaterList } from './RepeaterList';
import { type Begun, useBegunChanges } from './useBegunChanges';
import { useFailure } from './useFailure';
import { useGroupPages } from './useGroupPages';
import { useGroupSaves } from './useGroupSaves';
import { useNewestFields } from './useNewestFields';
import { useRearranging } from './useRearranging';

interface Props {
  navigation: ScreenNavigation;
  route: { key?: string };
  editSuccessCallback?(): void; // in place of leaving
}

type GroupName = Pick<ProfileGroupRecord, 'id' | 'name'>;

/** The row of tabs above the pages, one for each group of fields. */
export interface FieldSetTabs extends FilterRowProps<GroupName, number | undefined> {
  global: GlobalStyles;
  colors: ThemeColors;
  gradientColor: string;
}

const fold = { duration: 300, easing: Easing.inOut(Easing.ease) };

function FoldingTabs({ isFolded, ...tabs }: FieldSetTabs & { isFolded: boolean }) {
  const height = useSharedValue(LIST_FILTER_HEIGHT);
  useEffect(() => {
    // The height starts full, so a first run with isFolded false animates to the value it already
    // has. The clipping in styles.chips hides the row as the height shrinks to 0.
    height.set(withTiming(isFolded ? 0 : LIST_FILTER_HEIGHT, fold));
  }, [height, isFolded]);
  const folding = useAnimatedStyle(() => ({ height: height.value }));
  return (
    <Animated.View style={[styles.chips, folding]}>
      <FilterRow {...tabs} />
    </Animated.View>
  );
}

/** All that the member tells about themselves, a page for each group of fields. */
export function EditXprofile(props: Props) {
  const { navigation, route, editSuccessCallback } = props;
  const hooks = getExternalCodeSetup().profileScreenHooksApi;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const config = useAppSelector(state => state.config);
  const userId = useAppSelector(state => String(state.user.userObject?.id ?? ''));
  const isViewingAs = useAppSelector(state => Boolean(state.user.isViewingAsUserId));
  const isBusy = useAppSelector(state => isFetchingXProfileInfo(state, userId));
  const isAdding = useAppSelector(state => state.xProfile.addRepeaterLoading.has(Number(userId)));
  const known = useAppSelector(state => removeEmptyFieldGroups(state, userId));
  // The hook may return other groups than the store has. Tabs, pages and saves go by its result,
  // while useRearranging works on the known ones.
  const groups = useMemo(() => hooks.editProfileFieldSets(known), [hooks, known]);

  // Pages that open from here bring what other phones have saved: changes keep what they were made on.
  const [{ changes: updates, begunOn }, setBegun] = useState<Begun>({ changes: {}, begunOn: {} });
  // A field with unsaved changes is based on the value it had when the change began, not on one
  // fetched later. If it held 'A' when the member typed 'B' and a fetch then brings 'C', the base
  // stays 'A' until the group is saved.
  const start = useMemo(
    () =>
      Object.fromEntries(
        groups.map(group => [group.id, withChanges(startingValues(group), begunOn[group.id])]),
      ),
    [groups, begunOn],
  );
  const [errors, setErrors] = useState<ById<FieldErrors>>({});
  const { rearranged, ...arranging } = useRearranging(known, userId);
  const { selected, pager, note, turnTo } = useGroupPages(groups, arranging.cancel);
  const isRepeating = Boolean(selected?.repeater_enabled);

  const { isNewest, retry } = useNewestFields(userId);
  useEffect(() => {
    // 'resize' is set on mounting, and unmounting sets 'pan' again.
    keyboard.setInputMode('resize');
    return () => keyboard.setInputMode('pan');
  }, []);
  useFailure(error => {
    if (!rearranged.isOn) arranging.cancel(); // entries that the site has kept are there again
    tell(messageToShow(error, t), 'error');
  });

  const press = ({ id }: GroupName) => {
    const at = groups.findIndex(group => group.id === id);
    // An id that no group has gives -1, and the press is ignored, as it is while the profile is
    // being fetched.
    if (!isBusy && at >= 0) turnTo(at);
  };

  // Works on the state handed to setBegun, so several edits before the next render add up instead
  // of overwriting each other. The base is computed from that state for the same reason.
  const update = (groupId: Id, id: number, part: EditValue) =>
    setBegun(before => {
      const group = groups.find(each => isSameId(each.id, groupId)) ?? {};
      const values = withChanges(startingValues(group), before.begunOn[groupId]);
      const { [groupId]: fields, ...others } = before.changes;
      // Parts of one field are merged: with a value already pending, a new visibility is added and
      // the value stays. changesIn and beneath then work on the same base, which keeps changes and
      // begunOn in step.
      const changes = changesIn(values, { ...fields, [id]: { ...fields?.[id], ...part } });
      return {
        changes: { ...others, [groupId]: changes },
        begunOn: { ...before.begunOn, [groupId]: beneath(changes, values) },
      };
    });
  const input = (groupId: number, id: number, isRequired: boolean, isDate: boolean, newValue: FieldValue) => {
    // The state takes the value as recorded returns it, while the hook receives it as it was
    // entered.
    update(groupId, id, { value: recorded(newValue, isRequired) });
    orNothing(hooks.handleInputFieldCallback)({
      id,
      groupKey: String(groupId),
      required: isRequired,
      isDate,
      newValue,
    });
  };

  // Stays false when editSuccessCallback is given. Otherwise leaving waits for the render that
  // follows, so that useLeaveGuard has by then been told there is nothing left to guard.
  const [isDone, setDone] = useState(false);
  const { save, isChecking, hasUnsaved, isLastSent } = useGroupSaves({
    userId,
    groups,
    selected,
    start,
    updates,
    // Replaces the group's pending changes with those left over, or drops the entry when there are
    // none. begunOn goes in either case, so whatever is left is measured against the group's
    // current record.
    keep: ({ id }, changes) =>
      setBegun(before => {
        const { [id]: _saved, ...others } = before.changes;
        const { [id]: _before, ...rest } = before.begunOn;
        return { changes: isEmptyObject(changes) ? others : { ...others, [id]: changes }, begunOn: rest };
      }),
    // indexOf compares by identity, so the group has to be one of the objects in groups.
    show: group => turnTo(groups.indexOf(group)),
    // Replaces the errors of this group only; those of other groups stay.
    showErrors: (group, found) => setErrors(before => ({ ...before, [group.id]: found })),
    onDone: editSuccessCallback ?? (() => setDone(true)),
  });
  const isOnItsWay = isLastSent && !arranging.isUnsaved;
  // A ref, so that readChanges sees the decision at once, without another render.
  const isGivenUp = useRef(false);
  useLeaveGuard((hasUnsaved || arranging.isUnsaved) && !isDone, isOnItsWay ? 'sending' : 'profile', () => {
    isGivenUp.current = true;
  });
  useBegunChanges({
    place: userId,
    isKnown: isNewest && groups.length > 0,
    now: start,
    // Gives nothing once the changes are saved or given up, so that there is nothing to restore
    // later.
    readChanges: () => (hasUnsaved && !isDone && !isGivenUp.current ? updates : undefined),
    restore: setBegun,
  });
  useEffect(() => {
    if (isDone) leaveScreen(navigation, route.key);
  }, [isDone, navigation, route.key]);
  // One button serves three states, checked in this order: 'done' while entries are being
  // rearranged, 'edit' on a group of repeating entries, 'save' elsewhere.
  const action = rearranged.isOn
    ? { label: 'common:done', onPress: () => selected && arranging.finish(selected.id) }
    : isRepeating
      ? { label: 'common:edit', onPress: arranging.begin }
      : {
          label: 'profile:save',
          onPress() {
            // Cleared before saving, because save reports new errors through showErrors and
            // clearing afterwards could wipe them.
            setErrors({});
            save();
          },
        };

  const state = { selectedFilter: selected?.id, repeating: isRepeating, updates, errors, ...rearranged };
  const previous = useRef<{ props: object; state: object }>({ props, state });
  // Runs after every render, as it has no dependency list. The callback sees the former props and
  // state because previous is overwritten only after it; on the first run both are the same.
  // updateStoreValues sets state and so brings another render, hence a callback has to call it on
  // a condition, or the two would go round without end.
  useEffect(() => {
    const updateStoreValues = (groupKey: string, id: number, property: string, value: unknown) =>
      update(groupKey, id, { [property]: value });
    orNothing(hooks.editProfileComponentDidUpdateCallback)({
      prevProps: previous.current.props,
      props,
      prevState: previous.current.state,
      state,
      updateStoreValues,
    });
    previous.current = { props, state };
  });

  // The hook gets the finished tabs, with the press handler and the getters, and what it returns
  // is spread into FoldingTabs as it is.
  const tabs = hooks.editProfileFieldSetsFilter({
    filters: groups.map(({ id, name }) => ({ id, name })),
    selectedFilter: selected?.id,
    getIsActive: (current, { id }) => current === id,
    getTitle: ({ name }) => name,
    onFilterPress: press,
    global,
    colors,
    gradientColor: colors.bodyFrontBg,
  });

  // A page shows the base with the pending changes on top, the same start and updates that
  // useGroupSaves receives. A group without an entry in start is drawn from an empty object.
  const pages = groups.map(group => (
    <View key={group.id} style={styles.page}>
      {group.repeater_enabled ? (
        <RepeaterList
          group={group}
          editing={rearranged.isOn}
          deleted={rearranged.deleted}
          order={rearranged.order}
          loading={isBusy}
          addRepeaterLoading={isAdding}
          onSelect={set =>
            navigation.dispatch(navigateAction({ name: 'ProfileGroupSingleScreen', params: { group: set } }))
          }
          onAdd={() => dispatch(addRepeater(group.id, userId))}
          onDelete={arranging.remove}
          onOrderChange={arranging.sort}
        />
      ) : (
        <FormScrollView contentContainerStyle={styles.fields}>
          <ProfileGroup
            fields={group.fields ?? []}
            values={withChanges(start[group.id] ?? {}, updates[group.id])}
            errors={errors[group.id]}
            handleInput={(id, isRequired, isDate = false) =>
              value =>
                input(group.id, id, isRequired, isDate, value)
              }
            handleVisibility={id => choice =>
              update(group.id, id, { visibility: toVisibility(choice.value) })
            }
            config={config}
            global={global}
            colors={colors}
            t={t}
          />
        </FormScrollView>
      )}
    </View>
  ));
  // Both pagers report the selected page here. Its position is an index into groups, because the
  // pages are built in that order.
  const turned = ({ nativeEvent }: { nativeEvent: { position: number } }) => note(nativeEvent.position);
  return (
    <EditingFrame
      navigation={navigation}
      action={action}
      cancel={rearranged.isOn ? arranging.cancel : undefined}
      isBusy={isBusy || isChecking}
      isKnown={isNewest && groups.length > 0}
      retry={retry}
    >
      <FoldingTabs {...tabs} isFolded={rearranged.isOn} />
      {isViewingAs ? (
        <SimpleViewPager ref={pager} style={styles.page} onPageSelected={turned}>
          {pages}
        </SimpleViewPager>
      ) : (
        <Pager ref={pager} style={styles.page} scrollEnabled={!rearranged.isOn} onPageSelected={turned}>
          {pages}
        </Pager>
      )}
    </EditingFrame>
  );
}

const styles = StyleSheet.create({
  chips: { overflow: 'hidden' },
  page: { flex: 1 },
  fields: { padding: GUTTER, paddingBottom: 60 },
});
