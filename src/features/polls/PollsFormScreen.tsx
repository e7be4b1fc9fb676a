/*
 * Edits a poll's question, options, settings and duration in local form state, and sends the
 * result as a new poll or as an update, depending on pollId. The form starts from an unsent draft
 * if there is one, else from the stored record. Helpers from pollForm build each new list of
 * options, and change merges it into the form. Two refs, isOver and isLeft, decide on leaving
 * whether the form is kept as a draft. Leaving by any route asks for confirmation first, except
 * when a poll being sent closes the form by itself.
 */
import {
  CommonActions,
  type NavigationAction,
  useNavigation,
  usePreventRemove,
} from '@react-navigation/native';
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';

import type { Id } from '@/common/records';
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { ParamsIn } from '@/navigation/routes';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { FormScrollView } from '@/ui/FormScrollView';
import { BarButtonText, toMargin } from '@/ui/header/BarText';
import { BarTitle } from '@/ui/header/BarTitle';
import { Header } from '@/ui/header/Header';
import { SaveButton } from '@/ui/header/SaveButton';
import { Icon } from '@/ui/icons/Icon';
import { AppDropDown } from '@/ui/inputs/AppDropDown';
import { Field, fieldBox } from '@/ui/inputs/Field';
import { SortableInput } from '@/ui/inputs/SortableInput';
import { useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import {
  LIMIT_ADD_OPTION,
  pollCreationRequested,
  type PollScreenType,
  pollUpdateRequested,
} from './pollActions';
import {
  addOption,
  type FormOption,
  isComplete,
  isOpenToChange,
  mayRemove,
  type PollForm,
  removeOption,
  renameOption,
  reopen,
  reorderOptions,
  startForm,
  toFormData,
} from './pollForm';
import { PollCheckBoxItem } from './PollOption';
import { placeOfPoll, useUnsentPoll } from './unsentPolls';

interface Props {
  route: { params?: { screen?: PollScreenType; pollId?: number; groupId?: number } };
}

/**
 * Merges this screen into the app-wide list of routes, so navigating here is checked against these
 * params. Callers give groupId as an Id, not as the plain number of the props.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    PollsFormScreen: Omit<ParamsIn<Props>, 'groupId'> & { groupId?: Id };
  }
}

/**
 * Pairs of days and text key. The days become object keys for the drop-down, hence the String and
 * Number conversions around its value; JavaScript lists such integer keys in ascending order,
 * whatever the order here.
 */
const durations = [
  [1, 'polls:optionOneDay'],
  [3, 'polls:optionThreeDays'],
  [7, 'polls:optionSevenDays'],
  [14, 'polls:optionTwoWeeks'],
] as const;

function Section({ title, children }: { title: TextKey; children: ReactNode }) {
  const { global } = useTheme();
  return (
    <View style={styles.section}>
      <Text role="heading" style={[global.text, styles.title]}>
        {t(title)}
      </Text>
      {children}
    </View>
  );
}

/**
 * Fully controlled: change receives a whole new list each time, and the parent passes it back in
 * as options.
 */
interface OptionsProps {
  options: readonly FormOption[];
  change(options: readonly FormOption[]): void;
}

function Options({ options, change }: OptionsProps) {
  const { global, colors } = useTheme();
  const memberId = useAppSelector(state => state.user.userObject?.id);
  // Keyed by the option's value, not its place, so an input is still found after rows are dragged
  // or removed. A ref will do, since nothing drawn depends on it.
  const inputs = useRef(new Map<string, TextInput>());
  // Carries out the return key: with three options, the first row moves on to the second, and the
  // third has no successor and is blurred.
  const focusAfter = (index: number) => {
    const next = options[index + 1];
    if (next) inputs.current.get(next.value)?.focus();
    else inputs.current.get(options[index]?.value ?? '')?.blur();
  };
  const renderRow = ({ item, index }: { item: FormOption; index: number }) => (
    <View style={[styles.row, !isOpenToChange(item, memberId) && styles.settled]}>
      <IconButton
        icon={{ fontIconName: 'minus', fontIconVariant: 'round-filled' }}
        size={24}
        accessibilityLabel={t('polls:removeOption', { count: index + 1 })}
        tintColor={mayRemove(options) ? colors.warningColor : colors.textColor}
        disabled={!mayRemove(options)}
        pressHandler={() => change(removeOption(options, item.value))}
      />
      <Field
        ref={input => {
          // A null means the input is gone, and its entry goes too, so that focusAfter can't reach
          // for a removed row.
          if (input) inputs.current.set(item.value, input);
          else inputs.current.delete(item.value);
        }}
        value={item.option_title}
        placeholder={t('polls:option')}
        aria-label={`${t('polls:option')} ${index + 1}`}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType={index < options.length - 1 ? 'next' : 'done'}
        submitBehavior="submit"
        onSubmitEditing={() => focusAfter(index)}
        onChangeText={title => change(renameOption(options, item.value, title))}
        style={styles.input}
      />
      <Icon fontIconName="grip-v" weight={400} tintColor={colors.descLightTextColor} size={20} />
    </View>
  );
  // The add button disappears once the list holds LIMIT_ADD_OPTION options, which keeps the form
  // from growing past that number.
  return (
    <>
      <SortableInput
        data={options}
        callback={(rows: FormOption[]) => change(reorderOptions(rows))}
        renderRow={renderRow}
        scrollEnabled={false} // the page brings the field that is written in above the keyboard
      />
      {options.length < LIMIT_ADD_OPTION ? (
        <AppButton global={global} label={t('polls:addOption')} onPress={() => change(addOption(options))}>
          <Icon fontIconName="plus" weight={400} size={20} tintColor={colors.primaryButtonColor} />
        </AppButton>
      ) : null}
    </>
  );
}

/** Makes or changes the poll of a post that is being written. */
export function PollsFormScreen({ route: { params = {} } }: Props) {
  const { screen = 'activity', pollId, groupId } = params;
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const theme = useTheme();
  const { global } = theme;
  // Without a pollId there is no record, and the form makes a new poll.
  const record = useAppSelector(state => (pollId ? state.polls.data.get(pollId) : undefined));
  // Creating and updating have separate flags in the store; the form treats either as its request
  // being under way.
  const loading = useAppSelector(({ polls }) => polls.createing || polls.updating);
  const success = useAppSelector(({ polls }) => polls.error === null);
  // The place is made from the poll and the group, so the draft is looked up for the poll or group
  // being worked on.
  const unsent = useUnsentPoll(placeOfPoll(pollId, groupId));
  // Runs on the first draw only. A draft wins over the record, and a record that changes later
  // doesn't overwrite what the member is typing.
  const [form, setForm] = useState(() => {
    const left = unsent.read();
    return left ? reopen(left) : startForm(record);
  });
  // Merges into the latest state, not into the form of this draw, so changes to two different
  // fields in a row both survive.
  const change = (next: Partial<PollForm>) => setForm(before => ({ ...before, ...next }));

  const isOver = useRef(false); // saved or given up; else the member has to sign in anew, and finds it again
  const { isSending, begin } = useOwnRequest({ loading, success }, () => {
    isOver.current = true;
  });
  const isLeft = useRef(false); // while it was on its way: the site may still refuse it
  useKeptOnLeaving(unsent, isCutOff => {
    // Returning undefined keeps no draft. That holds for a form that is over, and for one being
    // sent that nobody has left and that isn't cut off. If the member leaves while it is being
    // sent, isLeft is true and the form is kept in case the site refuses it.
    const isArriving = isSending && !isLeft.current && !isCutOff;
    return isOver.current || isArriving ? undefined : form;
  });

  const send = () => {
    if (isOver.current) return; // the form is closing
    unsent.keep(form); // the app may end before the answer
    const data = toFormData(form);
    // Comes ahead of the dispatch, so it has run before the store's flags can change.
    begin();
    // An update also carries form.known and form.begunOn, what the form holds about its starting
    // point; a creation carries the kind of screen and the group instead.
    if (pollId) dispatch(pollUpdateRequested({ ...data, pollId }, true, form.known, form.begunOn));
    else dispatch(pollCreationRequested(data, screen, groupId));
  };
  const question = isSending // nobody can call it back
    ? ([t('sending:unsavedTitle'), t('sending:unsavedMessage')] as const)
    : ([t('common:areYouSure'), t('polls:cancelConfirmationMessage')] as const);
  // Holds the given navigation action until the member answers. A no drops it, and the form stays
  // open as it was.
  const ask = (action: NavigationAction) =>
    dialogs.alert(...question, [
      { text: t('common:no'), style: 'cancel' },
      {
        text: t('common:yes'),
        onPress() {
          if (!navigation.isFocused()) return; // a saved poll has closed the form by itself
          // Leaving during sending keeps the form as a draft, while leaving before it gives the
          // draft up. Both refs are set ahead of the dispatch, because the function that decides
          // about the draft reads them.
          if (isSending) isLeft.current = true;
          else isOver.current = true;
          // For a removal that was held back this is the very same action, which React Navigation
          // lets through the second time.
          navigation.dispatch(action);
        },
      },
    ]);
  // A poll that is being sent closes the form once it is saved.
  usePreventRemove(!isSending, ({ data }) => ask(data.action));
  // The guard above is off during sending, so the question has to be asked here. Otherwise going
  // back runs into the guard, which asks; asking here as well would show two dialogs.
  const cancel = () => {
    if (isSending) ask(CommonActions.goBack());
    else navigation.dispatch(CommonActions.goBack());
  };
  // The first of each pair is a field of the form, used both to read and to flip it; as const
  // keeps the names literal, so form[name] can be type-checked.
  const boxes = [
    ['allowMultiple', 'polls:settingOptionToChooseMultiple'],
    ['allowNew', 'polls:settingOptionForAddNewMember'],
  ] as const;

  // Saving is possible only once isComplete accepts the form, and the duration is locked for a
  // poll that is already published.
  return (
    <View style={[global.container, styles.screen]}>
      <Header
        global={global}
        style={[global.header, global.headerBorder]}
        headerLeft={
          <AppTouchableOpacity hitSlop={10} onPress={cancel} style={styles.cancel}>
            <BarButtonText style={global.headerText}>{t('common:cancel')}</BarButtonText>
          </AppTouchableOpacity>
        }
        headerTitle={<BarTitle style={global.headerTitle}>{t('polls:addPoll')}</BarTitle>}
        headerRight={
          <SaveButton
            label={t('common:done')}
            isSaving={isSending}
            isDisabled={!isComplete(form)}
            save={send}
          />
        }
      />
      <FormScrollView contentContainerStyle={styles.body}>
        <Section title="polls:askQuestion">
          <Field
            value={form.question}
            placeholder={t('polls:questionPlaceHolder')}
            autoCapitalize="none"
            autoCorrect={false}
            onChangeText={question => change({ question })}
          />
        </Section>
        <Section title="polls:options">
          <Options options={form.options} change={options => change({ options })} />
        </Section>
        <Section title="polls:settings">
          {boxes.map(([name, title]) => (
            <PollCheckBoxItem
              key={name}
              title={t(title)}
              isSelected={form[name]}
              onPress={() => change({ [name]: !form[name] })}
            />
          ))}
        </Section>
        <Section title="polls:duration">
          <AppDropDown
            accessibilityLabel={t('polls:duration')}
            options={Object.fromEntries(durations.map(([days, title]) => [days, t(title)]))}
            value={String(form.duration)}
            isDisabled={record?.status === 'published'}
            onChange={(days: string) => change({ duration: Number(days) })}
            dropDownStyle={fieldBox(theme)}
          />
        </Section>
      </FormScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  cancel: { marginStart: toMargin },
  body: { padding: GUTTER, paddingBottom: 100, gap: 24 },
  section: { gap: 10 },
  title: { fontWeight: '600' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingBottom: 10 },
  settled: { opacity: 0.5 },
  input: { flex: 1 },
});
