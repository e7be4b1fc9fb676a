/*
 * Asks for a confirmation before a member is blocked, and sends the request. `useBlocking` holds
 * the request and what comes after it, `FullModal` the sheet and its text, which depends on the
 * platform settings. The sheet stays open with a loading button until the request is through, then
 * closes and gives way to the list of blocked members.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { blockUser } from '@/kits/people/blockActions';
import { userProfileTabClear } from '@/kits/people/profile/profileActions';
import { getNavigationService } from '@/navigation/service';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { blockConfirmationProps } from './blockConfirmation';
import { type SheetProps, TallSheet } from './TallSheet';

interface Props extends SheetProps {
  userId: Id;
  name?: string;
}

/** What follows a block that this sheet has asked for: the list of all blocks, loaded anew. */
function useBlocking({ userId, close }: Props) {
  const dispatch = useAppDispatch();
  const self = useAppSelector(state => state.user.userObject);
  const blocking = useAppSelector(state => state.blockUser.blocking);
  // The state of blocking is shared by the whole app, so the sheet follows only a request that it
  // has announced with `begin`.
  const { begin } = useOwnRequest(blocking, () => {
    close();
    // Without a known user there is no list to clear, but the navigation below happens all the
    // same.
    if (self?.id !== undefined) dispatch(userProfileTabClear({ id: self.id }, 'blocked_users'));
    getNavigationService().navigate({ name: 'BlockedUsers' });
  });
  return {
    loading: blocking.loading,
    block() {
      // Comes before the dispatch, which can change `blocking` at once; announced later, the
      // request might not be taken for the sheet's own.
      begin();
      dispatch(blockUser({ item_id: userId, type: 'user' }));
    },
  };
}

/** Says what blocking a member means, and asks for a confirmation. */
export function FullModal(props: Props) {
  // `userId` is taken out only to keep it from the props of the sheet; `useBlocking` reads it from
  // `props`.
  const { userId: _userId, name, ...sheet } = props;
  const { global, colors } = useTheme();
  const settings = useAppSelector(getPlatformSettings);
  const { loading, block } = useBlocking(props);
  // The points also serve as React keys, so no two may be alike. A `note` of null leaves out the
  // whole last part with its border.
  const { points, note } = blockConfirmationProps(settings);
  // Swiping the sheet away works only at the top of the text; further down the same gesture has to
  // scroll back. The comparison is `<= 0` because the offset turns negative when iOS lets the text
  // bounce.
  const [isAtTop, setAtTop] = useState(true);
  // Stands after all the hooks, as React needs them in the same order on each render, even if the
  // setting changes while the sheet is mounted.
  if (!settings[Settings.BPM_BLOCKING_MEMBER_BLOCKING]) return null;
  const strong = [global.text, styles.strong];
  return (
    <TallSheet
      {...sheet}
      title={t('members:blockMemberTitle')}
      disableSwipe={!isAtTop}
      button={{ label: t('common:confirm'), isLoading: loading, onPress: block }}
    >
      <ScrollView
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => setAtTop(nativeEvent.contentOffset.y <= 0)}
        contentContainerStyle={styles.page}
      >
        {name ? <Text style={global.itemTitle}>{name}</Text> : null}
        <Text style={strong}>{t('members:blockConfirmMessagePart1')}</Text>
        <Text style={strong}>{t('members:blockConfirmMessagePart2')}</Text>
        {points.map(point => (
          <View key={point} style={styles.point}>
            <View style={[styles.dot, { backgroundColor: colors.textColor }]} />
            <Text style={[global.text, styles.pointText]}>{point}</Text>
          </View>
        ))}
        {note === null ? null : (
          <View style={[global.topBorder, styles.note]}>
            <Text style={global.text}>
              <Text style={styles.strong}>{t('members:blockConfirmMessageNote')}</Text> {note}
            </Text>
          </View>
        )}
      </ScrollView>
    </TallSheet>
  );
}

/**
 * The dot is a circle because its radius is half of its width, 2.5 of 5; its top margin lowers it
 * from the edge of the row towards the first line of the point.
 */
const styles = StyleSheet.create({
  page: { gap: 12, padding: GUTTER },
  strong: { fontWeight: '600' },
  point: { flexDirection: 'row', gap: 12, paddingEnd: GUTTER },
  dot: { width: 5, height: 5, borderRadius: 2.5, marginTop: 9 },
  pointText: { flex: 1 },
  note: { marginTop: 8, paddingTop: 20 },
});
