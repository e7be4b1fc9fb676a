/*
 * Lets a member type the people to invite and sends them on. `rows` holds the row numbers on
 * screen and `inputs` the typed values under the same numbers, so an added row has no entry in
 * `inputs` until something changes in it. Pressing next checks `inputs` with
 * `buildRequestFieldsFromState`: wrong rows get marks, good ones go out at once, or to the message
 * screen if the site lets subject or content be edited. Values left unsent are read back on
 * opening and handed over for keeping on leaving.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { getApi } from '@/api/getApi';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn, PlainRoute } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { motion } from '@/platform/motion';
import type { EmailInviteBody } from '@/records/members';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings, isPlatformSettingEnabled } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { AddButton } from '@/ui/buttons/AddButton';
import type { ModalOption } from '@/ui/filters/OptionsModal';
import { FormScrollView } from '@/ui/FormScrollView';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { RecipientRow } from './RecipientRow';
import { buildRequestFieldsFromState, type Marks, type Recipient } from './recipients';
import { useSendInvites } from './useSendInvites';

interface Props {
  navigation: ScreenNavigation;
  route: { params?: { redirectScreen?: PlainRoute } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    EmailInvitesSendScreen: ParamsIn<Props>;
  }
}

const nobody: Recipient = { name: '', email: '', profileType: '' };
/**
 * A chosen member type alone does not count as typed, so it neither starts the leave guard nor
 * gets kept.
 */
const isTyped = ({ name, email }: Recipient) => Boolean(name || email);
const firstRow = [0];
type Inputs = Readonly<Record<number, Recipient>>; // by row
const firstInputs: Inputs = { 0: nobody };

const useUnsentRecipients = createUnsent<Inputs>({
  name: 'invited by e-mail',
  isPersonal: true,
  lasting: inputs => inputs,
});

/** The kinds of members that invitations may name. Without an answer they go out without. */
function useProfileTypes(): readonly ModalOption[] {
  const store = useAppStore();
  // Turned into a plain boolean so that the effect below runs again when the answer changes, not
  // when the selector hands back another truthy value.
  const isOffered = useAppSelector(state =>
    Boolean(isPlatformSettingEnabled(state)(Settings.ENABLE_EMAIL_INVITE_MEMBER_TYPE)),
  );
  const [types, setTypes] = useState<readonly ModalOption[]>([]);
  useEffect(() => {
    if (!isOffered) return undefined;
    const request = getApi(store.getState().config).getEmailInvitesProfileTypes();
    // A failed request leaves `types` empty, and the rows then show no chooser at all.
    request.promise.then(
      records => setTypes(records.map(({ value, label: text }) => ({ value, text }))),
      () => undefined,
    );
    // Leaving the screen, or the setting being switched off, cancels a request that is still under
    // way.
    return () => request.cancel();
  }, [isOffered, store]);
  return types;
}

/** Rows of people to invite. Added ones count once somebody has typed in them. */
export function EmailInvitesSendScreen({ navigation, route }: Props) {
  const { global } = useTheme();
  const settings = useAppSelector(getPlatformSettings);
  const types = useProfileTypes();
  const unsent = useUnsentRecipients('');
  // The initialiser reads the kept values once, on the first render; without any, the form opens
  // with a single blank row 0.
  const [left] = useState(() => unsent.read() ?? firstInputs);
  // Rows come back from the keys of the kept values, so an added row that nobody had touched is
  // not restored.
  const [rows, setRows] = useState(() => Object.keys(left).map(Number));
  const [inputs, setInputs] = useState(left);
  const [errors, setErrors] = useState<Readonly<Record<number, Marks>>>({});
  // Continues after the highest restored number: kept rows 0 and 3 give 3, and the next added row
  // is 4.
  const lastRow = useRef(Math.max(...rows));
  // Touches just state setters, constants and a ref, so the message screen may call it long after
  // the render that made it.
  const clear = () => {
    setRows(firstRow);
    setInputs(firstInputs);
    lastRow.current = 0;
  };
  const { isSending, send } = useSendInvites(clear);
  const isBegun = Object.values(inputs).some(isTyped);
  // A ref rather than state, so that the callback for keeping sees the change without another
  // render in between.
  const isGivenUp = useRef(false);
  useLeaveGuard(!isSending && isBegun, 'emailInvites', () => {
    isGivenUp.current = true;
  });
  // Nothing is kept while a request is running, unless `isCutOff` is set, nor after the member has
  // given the entries up.
  useKeptOnLeaving(unsent, isCutOff =>
    isBegun && (!isSending || isCutOff) && !isGivenUp.current ? inputs : undefined,
  );

  const invite = (fields: EmailInviteBody['fields']) => {
    const subjectEditEnabled = Boolean(settings[Settings.ENABLE_EMAIL_INVITE_SUBJECT_EDIT]);
    const contentEditEnabled = Boolean(settings[Settings.ENABLE_EMAIL_INVITE_CONTENT_EDIT]);
    // With neither text editable there is nothing to ask on a further screen, so the request
    // starts from here.
    if (!subjectEditEnabled && !contentEditEnabled) return void send({ fields });
    const params = {
      fields,
      subjectEditEnabled,
      contentEditEnabled,
      subjectMessage: settings[Settings.EMAIL_INVITE_SUBJECT] as string | undefined,
      contentMessage: settings[Settings.EMAIL_INVITE_CONTENT] as string | undefined,
      redirectScreen: route.params?.redirectScreen,
      onSent: clear,
    };
    return navigation.dispatch(navigateAction({ name: 'EmailInviteMessageScreen', params }));
  };
  const submit = () => {
    // Covers both ways onward: without it, a second press during a request could also open the
    // message screen.
    if (isSending) return;
    const result = buildRequestFieldsFromState(inputs);
    // Replaces all marks, so those of rows put right since the last attempt disappear; typing
    // alone does not remove them.
    setErrors('errors' in result ? result.errors : {});
    if ('fields' in result) invite(result.fields);
  };
  const add = () => {
    motion.animateNextLayout();
    // Numbers of removed rows are not used again: after 0, 1, 2 and the removal of 2, the next is
    // 3. The number is both React key and key into `inputs`, so a reused one could pick up old
    // marks.
    lastRow.current += 1;
    setRows([...rows, lastRow.current]);
  };
  const remove = (row: number) => {
    motion.animateNextLayout();
    setRows(rows.filter(each => each !== row));
    // Object keys come back as strings, hence the conversion before comparing. The row must leave
    // `inputs` too, or it would still be checked and sent.
    setInputs(Object.fromEntries(Object.entries(inputs).filter(([each]) => Number(each) !== row)));
  };
  return (
    <ManageFrame
      navigation={navigation}
      title="emailInvites:sendInvites"
      action={{ label: 'common:next', onPress: submit, isBusy: isSending }}
    >
      <FormScrollView contentContainerStyle={styles.body}>
        <Text style={global.itemAltDesc}>{t('emailInvites:sendDesc')}</Text>
        {rows.map((row, at) => (
          <RecipientRow
            key={row}
            recipient={inputs[row] ?? nobody}
            marks={errors[row]}
            types={types}
            onChange={change =>
              setInputs(before => ({ ...before, [row]: { ...(before[row] ?? nobody), ...change } }))
            }
            onRemove={at > 0 ? () => remove(row) : undefined}
          />
        ))}
        <AddButton label={t('repeater:addAnother')} onPress={add} />
      </FormScrollView>
    </ManageFrame>
  );
}

const styles = StyleSheet.create({ body: { padding: GUTTER, gap: 20, paddingBottom: 40 } });
