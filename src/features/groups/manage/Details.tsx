/*
 * Edits a group's name, description and notification choices, or creates the group as the first
 * step of the wizard. The state holds two copies: `form` is what the member sees, `kept` is what
 * the site has, and their difference decides what is unsaved. Details that arrive from the store
 * are merged into both without losing what was typed. Saving runs through `save`, `saveChanges`
 * and `end`, where `end` may start another round if the member typed on during the request. Unsent
 * text is stored on leaving, unless the member gave it up.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, type TextInput, View } from 'react-native';

import { getApi } from '@/api/getApi';
import { changedFields, type Id } from '@/common/records';
import { asHtml } from '@/common/storedText';
import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { GUTTER } from '@/config/theme/dimensions';
import { useUnlessNewer } from '@/kits/composer/editor/useUnlessNewer';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { groupSingleDetailsRequest } from '@/kits/groups/groupActions';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { FormScrollView } from '@/ui/FormScrollView';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { AppCheckbox } from '@/ui/inputs/AppCheckbox';
import { Field } from '@/ui/inputs/Field';
import { ListFailure } from '@/ui/lists/ListFailure';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import {
  descriptionIn,
  type DetailsForm,
  emptyForm,
  formOf,
  savedFields,
  storedDescriptionIn,
} from './detailsForm';
import { groupUpdateRequested, resetCreatedGroup } from './manageActions';
import { getSingleGroupDetails } from './singleGroup';
import { useNextStep } from './useNextStep';

interface Props {
  navigation: ScreenNavigation;
  route: { params?: { groupId?: Id; create?: boolean } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupManageDetails: ParamsIn<Props>;
  }
}

/**
 * Both copies are stored, since `form` alone wouldn't tell afterwards which fields the member had
 * changed.
 */
const useUnsentDetails = createUnsent<{ form: DetailsForm; kept: DetailsForm }>({
  name: 'groups',
  lasting: details => details,
});

const firstPages = ['edit-details', 'group-settings']; // whatever the site offers: the new group has no pages yet

/** Name and description of a group; for a new one it is the first step. */
export function Details({ navigation, route: { params = {} } }: Props) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const { isChecking, sendUnlessNewer } = useUnlessNewer();
  const goOn = useNextStep(navigation, 'details');
  const [ownId, setOwnId] = useState(params.groupId); // once created here, it is this group that is changed
  // Without the test for undefined, a screen for a new group would seem to load whenever `loading`
  // is undefined too.
  const isLoading = useAppSelector(state => ownId !== undefined && state.singleGroup.loading === ownId);
  // Remembers that a load has begun. The request goes out a frame after mounting, so until then
  // missing details must show the spinner and not a failure.
  const [wasLoading, setWasLoading] = useState(false);
  if (isLoading && !wasLoading) setWasLoading(true);
  const isUpdating = useAppSelector(state => state.singleGroup.updating);
  const details = useAppSelector(state => getSingleGroupDetails(ownId, state));
  // The key comes from the route, not from `ownId`, so creating the group here doesn't move the
  // text to another key.
  const unsent = useUnsentDetails(String(params.groupId ?? 'new'));
  // Read once on mounting; later changes to the stored text don't touch the open form.
  const [left] = useState(unsent.read);
  const [form, setForm] = useState(left?.form ?? emptyForm);
  const [kept, setKept] = useState(left?.kept ?? emptyForm); // what the site has
  // Builds on the previous state, so two changes in a row don't undo each other.
  const change = (next: Partial<DetailsForm>) => setForm(before => ({ ...before, ...next }));
  const description = useRef<TextInput>(null);

  // The route's group, not `ownId`: a group just created here isn't requested by the effect, and
  // its form must not count as missing.
  const { groupId } = params;
  useEffect(() => {
    // Waits a frame, and the cleanup cancels it if the screen closes or the group changes before
    // then. The created group is reset first, then the details are requested.
    const frame = requestAnimationFrame(() => {
      dispatch(resetCreatedGroup());
      if (groupId !== undefined) dispatch(groupSingleDetailsRequest(groupId));
    });
    return () => cancelAnimationFrame(frame);
  }, [dispatch, groupId]);
  // Compared during rendering instead of in an effect, so the form is up to date before the old
  // one is painted. `setShown` has to come along, or the comparison would never settle.
  const [shown, setShown] = useState(details);
  if (details !== shown) {
    setShown(details);
    if (details) {
      // If the site had the name 'Roses', the member typed 'Tulips' and the site now brings a new
      // description, the form ends up with 'Tulips' and the new description.
      const arrived = formOf(details);
      // Who goes on writing while the site saves, or tells what is new, keeps what they write.
      setForm({ ...arrived, ...changedFields(form, kept) });
      setKept(arrived);
    }
  }
  // Compared as text because `notifyMembers` is an array of objects. That relies on the order of
  // the keys, which spreading changes over the earlier form preserves.
  const isUnsaved = JSON.stringify(form) !== JSON.stringify(kept);
  // A ref, so that the function run on leaving sees the value at once, without another render.
  const isGivenUp = useRef(false);
  useLeaveGuard(isUnsaved, 'profile', () => {
    isGivenUp.current = true;
  });
  // Returns undefined if all is saved or the member chose to drop his changes, so there is nothing
  // to keep.
  useKeptOnLeaving(unsent, () => (isUnsaved && !isGivenUp.current ? { form, kept } : undefined));

  // An empty form in place of what the site has would wipe it out.
  const isMissing = groupId !== undefined && !details;
  // A name made of blanks counts as none.
  const isNamed = form.name.trim() !== '';
  // With `create` set, a group that already has an id is still treated as part of the wizard, so
  // saving moves on to the next step.
  const isNew = Boolean(params.create) || groupId === undefined;
  // Callbacks that run after a request would otherwise see the form as it was when they were made.
  const latest = useLatest(form);
  // The site's stored description from the last time it turned out newer; empty until then.
  const newer = useRef('');
  const saveChanges = (id: Id, before: DetailsForm) => {
    // Taken when sending, so that `end` marks just this as saved and not what is typed during the
    // request.
    const { current: now } = latest;
    // Undefined means that nothing differs; then no request is sent and the flow goes straight to
    // `end`.
    const fields = savedFields(now, before, details ?? {}, newer.current);
    if (fields) dispatch(groupUpdateRequested('edit-details', fields, id, id, () => end(id, now)));
    else end(id, now);
  };
  // For a new group this can go round again. If 'Rose' was sent and the field now says 'Roses',
  // the difference is saved and `end` runs once more; with no difference left, the next step
  // opens. If the name has been emptied meanwhile, nothing is sent and the screen stays.
  const end = (id: Id, saved: DetailsForm) => {
    unsent.forget();
    setKept(saved);
    if (!isNew) return;
    // What was written meanwhile goes along: the next step hides it.
    if (savedFields(latest.current, saved) === undefined) goOn(id, firstPages);
    else if (latest.current.name.trim() !== '') saveChanges(id, saved);
  };
  const save = () => {
    // Keeps a second press from sending twice while a save or a check is under way.
    if (isUpdating || isChecking || !isNamed) return;
    if (ownId !== undefined) {
      // Asks the site for its current description first. If the member left his own as it was,
      // `mine` is empty, so there is no text of his to set against a newer one.
      sendUnlessNewer({
        ask: () => getApi(getState().config).groupsSettings(ownId, 'edit-details'),
        textsOf: fields => ({ description: descriptionIn(fields) }),
        begunOn: { description: kept.description },
        mine: form.description === kept.description ? {} : { description: form.description },
        isPlain: true,
        send: () => saveChanges(ownId, kept),
        goOnWith(texts, fields) {
          // Kept for the next save, which passes it to `savedFields`. `kept` takes over the newer
          // description too, so the next comparison starts from it.
          newer.current = storedDescriptionIn(fields);
          change(texts);
          setKept(before => ({ ...before, description: descriptionIn(fields) }));
        },
      });
      return;
    }
    // Setting `ownId` makes a later save change this group instead of creating a second one.
    // `form` here is the one from the moment of pressing, the same that was sent.
    const created = (id: Id) => {
      setOwnId(id);
      end(id, form);
    };
    const data = { name: asHtml(form.name), description: asHtml(form.description) };
    // There is no group yet, so both id arguments stay undefined; the new id comes in through
    // `created`.
    dispatch(groupUpdateRequested('create', data, undefined, undefined, created));
  };

  // The failure shows only once a load has begun and ended without details. While details are
  // loading or missing there is a spinner, and the form appears only after that.
  return (
    <ManageFrame
      navigation={navigation}
      title="group:itemDetails"
      action={{
        label: isNew ? 'group:next' : 'profile:save',
        onPress: save,
        isDim: !isNamed,
        isBusy: isUpdating || isChecking,
      }}
    >
      {isMissing && wasLoading && !isLoading ? (
        <ListFailure t={t} onRetry={() => dispatch(groupSingleDetailsRequest(groupId))} />
      ) : isLoading || isMissing ? (
        <ActivityIndicator color={colors.textIconColor} style={styles.waiting} />
      ) : (
        <FormScrollView extraScrollHeight={100} contentContainerStyle={styles.body}>
          <View style={styles.field}>
            <Text style={global.itemTitle}>
              {t('group:groupName')} <Text style={global.itemMeta}>({t('common:required')})</Text>
            </Text>
            <Field
              value={form.name}
              placeholder={t('common:enter', { item: withinSentence(t('group:groupName')) })}
              autoCapitalize="none"
              autoCorrect
              returnKeyType="next"
              submitBehavior="submit"
              onSubmitEditing={() => description.current?.focus()}
              onChangeText={name => change({ name })}
            />
          </View>
          <View style={styles.field}>
            <Text style={global.itemTitle}>{t('group:groupDescription')}</Text>
            <Field
              ref={description}
              value={form.description}
              placeholder={t('common:enter', { item: withinSentence(t('group:groupDescription')) })}
              multiline
              onChangeText={text => change({ description: text })}
            />
          </View>
          {form.notifyMembers.map(({ label, isChecked }, index) => (
            <AppCheckbox
              key={label}
              label={label}
              isChecked={isChecked}
              tintColor={colors.primaryColor}
              onPress={() =>
                change({
                  notifyMembers: form.notifyMembers.with(index, { label, isChecked: !isChecked }),
                })
              }
            />
          ))}
        </FormScrollView>
      )}
    </ManageFrame>
  );
}

const styles = StyleSheet.create({
  waiting: { marginTop: 40 },
  body: { padding: GUTTER, paddingTop: 24, gap: 28 },
  field: { gap: 8 },
});
