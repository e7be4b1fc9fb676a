/*
 * Draws a poll that members can vote on, with its options and their shares, a field for new
 * answers, a footer and a sheet of voters. The record comes from the store and is turned into a
 * view model on each draw. Votes and deletions leave as actions, and changes to the stored record
 * return through the same selector. Local state holds just whether the long list is unfolded and
 * whose voters are being looked at.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { isPollClosed, transformDuration } from '@/common/dates';
import { t } from '@/config/languages/i18n';
import { useWindowHeight } from '@/config/theme/windowSize';
import { lazyPart } from '@/navigation/lazyScreen';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { motion } from '@/platform/motion';
import { ownSide } from '@/platform/texts';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { type PollViewModel, pollToViewModel } from '@/store/viewModels/polls';
import { AppButton } from '@/ui/buttons/AppButton';

import { AddOption } from './AddOption';
import { LIMIT_ADD_OPTION, pollOptionDeleteRequested, voteOn } from './pollActions';
import { PollCheckBoxItem } from './PollOption';
import type { DrawnOption } from './PollVotersSheet';

/**
 * The dynamic import keeps the sheet out of this module's static imports; the type import above is
 * erased when compiled and doesn't undo that.
 */
const PollVotersSheet = lazyPart(async () => (await import('./PollVotersSheet')).PollVotersSheet);

/**
 * A poll with more options than this starts folded: of seven, five are shown with a button for the
 * rest, while five need no button.
 */
const fewOptions = 5;

/** The site writes the time as UTC, without saying so. */
const utc = (date: string) =>
  date && !/[zZ]|[+-]\d\d:?\d\d$/.test(date) ? `${date.replace(' ', 'T')}Z` : date;

export function PollFooter({ poll }: { poll: PollViewModel }) {
  const { global } = useTheme();
  // Without an end date only the vote count is shown. The helper above adds a Z only to a time
  // that has neither a Z nor a closing offset such as +02:00.
  const left = poll.endDate ? ` · ${transformDuration(utc(poll.endDate), t)}` : '';
  return (
    <Text style={global.regularText}>
      {t('polls:votes', { count: poll.totalVotes })}
      {left}
    </Text>
  );
}

/**
 * Takes an undefined poll because hooks must run on every draw, even before the record is there;
 * vote then does nothing.
 */
function useOptionActions(poll: PollViewModel | undefined) {
  const dispatch = useAppDispatch();
  return {
    vote(option: DrawnOption) {
      if (poll) dispatch(voteOn(poll, option));
    },
    // Unlike a vote, a deletion is dispatched only after the member confirms it.
    remove(option: DrawnOption) {
      dialogs.alert(t('common:areYouSure'), t('polls:deleteConfirmationMessage'), [
        { text: t('common:no'), style: 'cancel' },
        { text: t('common:yes'), onPress: () => dispatch(pollOptionDeleteRequested(option)) },
      ]);
    },
  };
}

/** The poll of a post: members vote, and add answers where they may. */
export function Polls({ pollId, navigation }: { pollId: number; navigation: ScreenNavigation }) {
  const record = useAppSelector(state => state.polls.data.get(pollId));
  // The options of this poll whose votes are still on their way; undefined when there is no entry
  // for the poll.
  const voting = useAppSelector(state => state.pollsVotes.vote.loading.get(pollId));
  const isAdding = useAppSelector(state => state.polls.addingOptionLoading.get(pollId) ?? false);
  const memberId = useAppSelector(state => state.user.userObject?.id);
  const { global } = useTheme();
  const openProfile = useToUserBasedOnSettings(navigation);
  const [isWhole, setWhole] = useState(false);
  // Keeps the option as it was when pressed. The sheet looks up the current one by id, so its
  // count follows new votes, and falls back on this copy if the option has been deleted meanwhile.
  const [opened, setOpened] = useState<DrawnOption>();
  const minHeight = useWindowHeight() / 3;
  const poll = record && pollToViewModel(record);
  const { vote, remove } = useOptionActions(poll);

  // This return has to stay below all hooks, or their order would change once the record arrives.
  if (!poll)
    return (
      <View style={[styles.waiting, { minHeight }]}>
        <ActivityIndicator />
      </View>
    );
  const { options, allowMultiple, allowNew, duration, endDate } = poll;
  // A poll without an end date never counts as closed, and isPollClosed isn't called for it.
  const isClosed = Boolean(endDate) && isPollClosed(utc(endDate));
  // With a single choice a vote takes another one back: two at once could both be refused.
  const isVoting = (option: DrawnOption) => (allowMultiple ? voting?.has(option.id) : voting?.size);
  // Refuses votes on a closed poll, on one with a duration of 0, and while a vote is in the way.
  // With several choices only the option being sent is blocked; with a single choice one running
  // vote blocks them all.
  const mayVote = (option: DrawnOption) => !isClosed && duration !== 0 && !isVoting(option);
  const shown = isWhole ? options : options.slice(0, fewOptions);
  // AddOption is hidden through a prop during a request instead of being unmounted, which would
  // lose the typed text. It goes away altogether once the poll is closed or has LIMIT_ADD_OPTION
  // options.
  return (
    <View style={styles.poll}>
      <Text role="heading" style={[global.text, styles.question]}>
        {poll.question}
      </Text>
      <View role={allowMultiple ? 'group' : 'radiogroup'} aria-label={poll.question} style={styles.options}>
        {shown.map(option => (
          <PollCheckBoxItem
            key={option.id}
            title={option.option_title}
            enabledPrecentage
            precentage={option.percentage}
            isSelected={option.is_selected}
            multiSelect={allowMultiple}
            createdPollUserId={record.user_id}
            currentUserId={memberId}
            optionUserData={{
              id: option.user_id,
              name: option.user_data?.username,
              link: option.user_data?.user_domain,
            }}
            onPress={() => {
              // The row stays pressable when voting isn't possible; the press is simply ignored.
              if (mayVote(option)) vote(option);
            }}
            openModal={() => setOpened(option)}
            deleteOption={() => remove(option)}
            toUserBasedOnSettings={openProfile}
          />
        ))}
      </View>
      {options.length > fewOptions ? (
        <AppButton
          global={global}
          isSecondary
          label={t(isWhole ? 'polls:showLess' : 'polls:showAll', { count: options.length })}
          onPress={() => {
            // Has to come before the state change, because it is the next layout that gets
            // animated.
            motion.animateNextLayout();
            setWhole(!isWhole);
          }}
        />
      ) : null}
      {isAdding && allowNew ? <ActivityIndicator /> : null}
      {allowNew && !isClosed && options.length < LIMIT_ADD_OPTION ? (
        <AddOption poll={poll} isHidden={isAdding} />
      ) : null}
      <PollFooter poll={poll} />
      {opened ? (
        <PollVotersSheet
          option={options.find(({ id }) => id === opened.id) ?? opened}
          closeModal={() => setOpened(undefined)}
          toUserBasedOnSettings={openProfile}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  poll: { marginVertical: 8, gap: 10 },
  waiting: { alignItems: 'center', justifyContent: 'center' },
  question: { fontWeight: '600', ...ownSide },
  options: { gap: 8 },
});
