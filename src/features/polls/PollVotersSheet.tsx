/*
 * Shows a bottom sheet with the members who voted for one option, under its vote count and share.
 * The sheet opens itself once mounted and is closed through its handle; the parent learns of it
 * through onClosed and can then unmount it. The list asks for voters through load, which
 * dispatches a request, and the result comes back through the store selector.
 */
import { useCallback, useEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { percentText } from '@/config/languages/wording';
import { BOTTOM_SAFE_AREA, NAV_HEIGHT } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { MembersList } from '@/kits/posts/reactions/MembersList';
import type { ProfileOpener } from '@/navigation/profileAction';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { PollViewModel } from '@/store/viewModels/polls';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import { pollOptionVotedUsersRequested } from './pollActions';
import { getOptionVoters } from './pollSlices';

/**
 * Taken from the view model's own array, so the type follows when the options change shape.
 */
export type DrawnOption = PollViewModel['options'][number];

interface Props {
  option: DrawnOption;
  closeModal(): void; // closed
  toUserBasedOnSettings: ProfileOpener;
}

const voterHeight = 67; // points

/**
 * At least half the window, at most what the bar and the safe area leave. In an 800-point window 3
 * votes need 201 points but get 400, while 8 votes get 536 if that still fits.
 */
const sheetHeight = (votes: number, whole: number) =>
  Math.max(whole / 2, Math.min(votes * voterHeight, whole - NAV_HEIGHT - BOTTOM_SAFE_AREA));

/** Who voted for an option. */
export function PollVotersSheet({ option, closeModal, toUserBasedOnSettings }: Props) {
  const { id, poll_id: pollId, option_title: title, total_votes: votes, percentage } = option;
  const { global, colors } = useTheme();
  const windowHeight = useWindowHeight();
  const dispatch = useAppDispatch();
  const sheet = useRef<SheetHandle>(null);
  // The handle exists only after mounting, hence an effect; the empty list makes it open once.
  useEffect(() => sheet.current?.open(), []);
  // All fields besides voters are passed on to the list as they are.
  const { voters, ...pages } = useAppSelector(state =>
    getOptionVoters(state.pollsVotes.pollVoters, pollId, id),
  );
  // Keeps its identity until the poll or the option changes, so effects in the list that depend on
  // it don't run on every draw.
  const load = useCallback(
    (isRefresh: boolean) => {
      dispatch(pollOptionVotedUsersRequested(isRefresh, pollId, id));
    },
    [dispatch, pollId, id],
  );
  // Starts the closing only. Calling closeModal here instead would let the parent unmount the
  // sheet before it has closed.
  const close = () => sheet.current?.close();
  return (
    <PortalScrollableModal
      ref={sheet}
      onClosed={closeModal}
      scrollViewProps={{ scrollEnabled: false }}
      adjustToContentHeight
      HeaderComponent={<BottomSheetHeader global={global} colors={colors} title={title} onClose={close} />}
    >
      <View style={{ height: sheetHeight(votes, windowHeight), backgroundColor: colors.bodyFrontBg }}>
        <Text style={[global.text, styles.count]}>
          {`${t('polls:votes', { count: votes })} (${percentText(percentage)})`}
        </Text>
        <MembersList
          {...pages}
          entries={voters}
          load={load}
          openProfile={toUserBasedOnSettings}
          close={close}
        />
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({ count: { paddingHorizontal: 20, paddingVertical: 12 } });
