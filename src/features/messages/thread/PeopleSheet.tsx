/*
 * Shows a given list of people in a sheet, with rows made by the same `toEntry` as the
 * participants' but without any loading. `MembersList` takes a paging state and a loader, so it
 * gets a fixed state of one finished page and a loader that does nothing.
 */
import { useEffect, useRef } from 'react';
import { View } from 'react-native';

import { BOTTOM_SAFE_AREA } from '@/config/theme/dimensions';
import { useWindowHeight } from '@/config/theme/windowSize';
import { MembersList } from '@/kits/posts/reactions/MembersList';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { RecipientRecord } from '@/records/messages';
import { useTheme } from '@/store/useTheme';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

import { toEntry } from './ParticipantsSheet';

interface Props {
  title: string;
  people: readonly RecipientRecord[];
  openProfile: ProfileOpener;
  onClosed(): void;
}

const rowHeight = 60; // points
const allThere = { lastLoadedPage: 1, isLastPage: true, loadingState: 'idle', errorMessage: null } as const;
const load = () => undefined;

/** A few members who are known already. Opens as soon as it is drawn. */
export function PeopleSheet({ title, people, openProfile, onClosed }: Props) {
  const { global, colors } = useTheme();
  const windowHeight = useWindowHeight();
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => sheet.current?.open(), []);
  // This only starts the closing; the parent is told through `onClosed`, which is handed to the
  // sheet.
  const close = () => sheet.current?.close();
  // Three people need 180 points plus the safe area. In a window of 800 twenty would need 1200 and
  // more, and get 400, half of the window.
  const height = Math.min(people.length * rowHeight + BOTTOM_SAFE_AREA, windowHeight / 2);
  return (
    <PortalScrollableModal
      ref={sheet}
      onClosed={onClosed}
      scrollViewProps={{ scrollEnabled: false }}
      HeaderComponent={<BottomSheetHeader global={global} colors={colors} title={title} onClose={close} />}
    >
      <View style={{ height, backgroundColor: colors.bodyFrontBg }}>
        <MembersList
          {...allThere}
          entries={people.map(toEntry)}
          load={load}
          openProfile={openProfile}
          close={close}
        />
      </View>
    </PortalScrollableModal>
  );
}
