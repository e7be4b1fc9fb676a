/*
 * Shows a poll as a card beside a text input, with its question, its options and the footer, but
 * without shares or voting. The record is read from the store by id and turned into a view model
 * on each draw; without a record nothing is drawn, and during a deletion a spinner takes the
 * card's place. A menu offers editing and deleting as the poll's permissions allow. The input
 * loses focus before the menu opens and gets it back when nothing is chosen.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useWindowHeight } from '@/config/theme/windowSize';
import type { Pieces } from '@/kits/pieces';
import { navigateAction } from '@/navigation/navigateAction';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { pollToViewModel } from '@/store/viewModels/polls';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';

import { LIMIT_ADD_OPTION, pollDeletionRequested } from './pollActions';
import { PollCheckBoxItem } from './PollOption';
import { PollFooter } from './Polls';

const focusDelay = 300; // ms

/** Shows the author that members may add answers; here nobody can. */
function AddOptionSample() {
  const { global, colors } = useTheme();
  return (
    <View style={[styles.sample, { borderColor: colors.borderColor }]}>
      <Text style={[global.text, { color: colors.descLightTextColor }]}>{t('polls:addOption')}</Text>
      <Icon fontIconName="plus" fontIconVariant="round-filled" size={30} tintColor={colors.borderColor} />
    </View>
  );
}

export function PollPreview({ pollId, textInputRef, navigation }: Pieces['PollPreview']) {
  const record = useAppSelector(state => state.polls.data.get(pollId));
  const { deleting: isDeleting, updating: isUpdating } = useAppSelector(state => state.polls);
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // Being a hook, this has to run before the early returns below. A window 840 points high gives a
  // spinner area of 300.
  const minHeight = useWindowHeight() / 2.8;
  if (!record) return null;
  if (isDeleting)
    return (
      <View style={[styles.waiting, { minHeight }]}>
        <ActivityIndicator />
      </View>
    );
  // Converted only after the check for a missing record, so everything below can count on a poll.
  const poll = pollToViewModel(record);
  const { edit: mayEdit, delete: mayDelete } = poll.user_permissions;

  // Deletes without asking. The menu uses it directly for a poll that isn't published, and behind
  // a confirmation for one that is.
  const remove = () => dispatch(pollDeletionRequested({ pollId }));
  // Leaving the editor doesn't bring back what members have voted on.
  const removeFromPost = () =>
    dialogs.alert(t('common:areYouSure'), t('polls:deletePollMessage'), [
      { text: t('common:no'), style: 'cancel' },
      { text: t('common:yes'), onPress: remove },
    ]);

  // Runs the whole menu, from taking the focus away to carrying out the choice. Editing opens the
  // form screen with this poll's id.
  const choose = async () => {
    textInputRef.current?.blur?.();
    // The position in this array is what the dialog's answer is matched against, so labels must be
    // handed over in the same order. Delete has to stay last, because destructiveIndex is taken
    // from the array's length.
    const actions = [
      ...(mayEdit
        ? [
            {
              label: t('common:edit'),
              run: () => navigation.dispatch(navigateAction({ name: 'PollsFormScreen', params: { pollId } })),
            },
          ]
        : []),
      ...(mayDelete
        ? [{ label: t('common:delete'), run: record.status === 'published' ? removeFromPost : remove }]
        : []),
    ];
    // Cancel follows the actions, so its index equals their count. With both permissions the list
    // is edit, delete, cancel, with cancelIndex 2 and destructiveIndex 1; with delete alone these
    // become 1 and 0.
    const chosen = await dialogs.choose({
      title: poll.question,
      options: [...actions.map(({ label }) => label), t('common:cancel')],
      cancelIndex: actions.length,
      destructiveIndex: mayDelete ? actions.length - 1 : undefined,
    });
    // The cancel index lies just past the end of the array, so the lookup gives undefined and no
    // action runs.
    const action = actions[chosen];
    // Focus returns only if nothing was chosen, since editing leads to another screen and deleting
    // may open a second dialog.
    if (action) action.run();
    else setTimeout(() => textInputRef.current?.focus?.(), focusDelay);
  };

  // The rows get no onPress and no share, so they only display. The sample row gives way to a
  // spinner during an update and is left out once the poll has LIMIT_ADD_OPTION options.
  return (
    <View style={[styles.card, { borderColor: colors.borderColor }]}>
      <View style={styles.head}>
        <Text role="heading" style={[global.text, styles.question]}>
          {poll.question}
        </Text>
        {mayEdit || mayDelete ? (
          <IconButton
            icon={{ fontIconName: 'ellipsis-h', weight: 400 }}
            size={20}
            accessibilityLabel={t('common:options')}
            tintColor={colors.textIconColor}
            hitSlop={12}
            pressHandler={() => void choose()}
          />
        ) : null}
      </View>
      {poll.options.map(option => (
        <PollCheckBoxItem key={option.id} title={option.option_title} multiSelect={poll.allowMultiple} />
      ))}
      {poll.allowNew && isUpdating ? <ActivityIndicator style={styles.updating} /> : null}
      {poll.allowNew && !isUpdating && poll.options.length < LIMIT_ADD_OPTION ? <AddOptionSample /> : null}
      <PollFooter poll={poll} />
    </View>
  );
}

const styles = StyleSheet.create({
  waiting: { alignItems: 'center', justifyContent: 'center' },
  card: {
    marginTop: 10,
    padding: 12,
    gap: 8,
    borderWidth: 0.5,
    borderRadius: 10,
  },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  question: { flex: 1, fontWeight: '500' },
  updating: { marginVertical: 12 },
  sample: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 48,
    paddingStart: 12,
    paddingEnd: 8,
    borderWidth: 1,
    borderRadius: 8,
  },
});
