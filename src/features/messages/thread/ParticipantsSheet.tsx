/*
 * Shows a thread's participants in a sheet, and in the `can_report` mode puts a block button
 * beside those who may be blocked. The rows begin with the list that the thread's view model
 * carries and change to the store's list once a page is loaded. Both pass the same filter and
 * `toEntry`, so `MembersList` gets one shape. It also gets `load`, which this component doesn't
 * call itself.
 */
import { useCallback, useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { BOTTOM_SAFE_AREA, NAV_HEIGHT } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { threadRecipientsRequest } from '@/kits/messages/messageActions';
import { openBlockModal } from '@/kits/people/openModeration';
import { MembersList } from '@/kits/posts/reactions/MembersList';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { RecipientRecord } from '@/records/messages';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import { getCurrentThreadRecipientsListState } from '../data/messageSelectors';
import { mayBlock, type ThreadViewModel } from '../data/threadViewModel';

interface Props {
  item: ThreadViewModel;
  shown?: 'all' | 'can_report'; // the latter: those who can be blocked, each with a button for it
  toUserBasedOnSettings: ProfileOpener;
  closeModal(): void; // closed
}

const rowHeight = 60; // points
const spare = 40;

/**
 * Nests the user under `_embedded`, where `MembersList` gets the person from. With `||` an empty
 * `thumb` falls through to the full picture, as a missing one does. `canBlock` is settled here
 * because `renderBlock` sees only the entry, not the recipient.
 */
export function toEntry(recipient: RecipientRecord) {
  const { user_id: id, name, user_link: link, user_avatars: urls } = recipient;
  return {
    id,
    name,
    canBlock: mayBlock(recipient),
    _embedded: { user: [{ id, name, link, avatar_urls: { thumb: urls?.thumb || urls?.full } }] },
  };
}

/** Who takes part in a conversation, besides the member. Opens as soon as it is drawn. */
export function ParticipantsSheet({ item, shown = 'all', toUserBasedOnSettings, closeModal }: Props) {
  const { id: threadId, otherRecipientsList: known, currentUserId, recipientsCount } = item;
  const { global, colors } = useTheme();
  const windowHeight = useWindowHeight();
  const dispatch = useAppDispatch();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => sheet.current?.open(), []);
  // The people are filtered below; the rest is the paging state, which goes on to `MembersList`
  // unchanged.
  const { data, ...pages } = useAppSelector(getCurrentThreadRecipientsListState);
  const load = useCallback(
    (isRefresh: boolean) => void dispatch(threadRecipientsRequest(threadId, isRefresh, shown)),
    [dispatch, threadId, shown],
  );
  // Until the first page is there, those whom the conversation itself names.
  const isLoaded = pages.lastLoadedPage > 0 && pages.loadingState !== 'refreshing';
  // The current member is taken out whichever list is used. During a refresh the thread's own list
  // comes back until the refresh has ended.
  const entries = useMemo(() => {
    const people = isLoaded ? data.toArray() : known;
    return people.filter(({ user_id: id }) => id !== currentUserId).map(toEntry);
  }, [isLoaded, data, known, currentUserId]);

  const close = () => sheet.current?.close();
  const isBlocking = shown === 'can_report';
  const renderBlock = ({ id, name, canBlock }: ReturnType<typeof toEntry>) =>
    canBlock ? (
      <AppButton
        global={global}
        isSecondary
        label={t('members:block')}
        onPress={() => {
          // The sheet is asked to close first. The block modal needs just the id and the name, so
          // it doesn't depend on this sheet staying open.
          close();
          openBlockModal(id, name);
        }}
        style={styles.block}
      />
    ) : null;
  // The count of recipients sets the height, not the rows loaded so far, so it doesn't jump as
  // pages come in. Say the safe area is 34, the bar 56 and the window 800: 5 people give 300 + 34
  // + 40 = 374, while 20 would need 1274 and are held at 710.
  const height = Math.min(
    recipientsCount * rowHeight + BOTTOM_SAFE_AREA + spare,
    windowHeight - NAV_HEIGHT - BOTTOM_SAFE_AREA,
  );
  return (
    <PortalScrollableModal
      ref={sheet}
      onClosed={closeModal}
      scrollViewProps={{ scrollEnabled: false }}
      HeaderComponent={
        <BottomSheetHeader
          global={global}
          colors={colors}
          title={t(isBlocking ? 'profile:filterBlockMembers' : 'messages:chatPeople')}
          onClose={close}
        />
      }
    >
      <View style={{ height, backgroundColor: colors.bodyFrontBg }}>
        <MembersList
          {...pages}
          entries={entries}
          load={load}
          openProfile={toUserBasedOnSettings}
          close={close}
          renderAction={isBlocking ? renderBlock : undefined}
        />
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({ block: { minHeight: 44 } });
