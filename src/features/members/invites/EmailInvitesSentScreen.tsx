/*
 * Lists the invitations a member has sent and lets open ones be withdrawn. Opening the screen,
 * pulling it down and retrying all dispatch `emailInvitesRequest`; the outcome returns through the
 * `emailInvites` slice, which also knows which invitations are being revoked. Rows already held
 * stay on screen during a refresh and after a failed one. `useReports` watches the same slice and
 * turns its changes into alerts and toasts.
 */
import { useEffect, useRef } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { motion } from '@/platform/motion';
import type { EmailInviteRecord } from '@/records/members';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { Icon } from '@/ui/icons/Icon';
import { ListFailure } from '@/ui/lists/ListFailure';
import { RowLine } from '@/ui/lists/RowLine';
import { makeScrollViewRefreshFromProps } from '@/ui/refresh';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { tell } from '@/ui/toasts/tell';

import { emailInviteRevoke, emailInvitesRequest } from './inviteActions';

/**
 * Together with `gap` this makes the 78 passed as inset to the line under a row; changing either
 * moves that line along.
 */
const pictureSize = 64;
const gap = 14;

function EmailInviteItem({ invite }: { invite: EmailInviteRecord }) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const language = useAppSelector(state => state.config.language);
  // Asked for each invitation, so several rows can show their own spinner. The id is made a string
  // because the reducer stores its keys that way.
  const isRevoking = useAppSelector(state => state.emailInvites.revokingIds.has(String(invite.id)));
  // An invitation that has any status, or for which the site gives no `revoke-invite`, gets no
  // button.
  const mayRevoke = !invite['invitee-status'] && Boolean(invite['revoke-invite']);
  return (
    <View style={styles.row}>
      <Icon fontIconName="user-avatar" weight={400} size={pictureSize} tintColor={colors.textIconColor} />
      <View style={styles.texts}>
        <Text style={global.boxTitle}>{invite.name}</Text>
        <Text style={global.textMeta}>{invite.email}</Text>
        <Text style={global.textMeta}>
          {`${t('common:invited')} `}
          <Text style={styles.date}>{formatDate(language, false, 'll')(invite.date)}</Text>
        </Text>
        {mayRevoke ? (
          <AppTouchableOpacity
            role="button"
            aria-busy={isRevoking}
            accessibilityLabel={`${withColon(t('emailInvites:revokeInvite'))}${invite.name}`}
            onPress={() => {
              // The button can still be pressed while busy, so this check is what keeps a second
              // press from asking again.
              if (!isRevoking) dispatch(emailInviteRevoke(invite.id));
            }}
            hitSlop={6}
            style={[styles.revoke, { borderColor: colors.borderColor }]}
          >
            <Text style={global.emailInvitesRevokeButtonText}>{t('emailInvites:revokeInvite')}</Text>
            {isRevoking ? <ActivityIndicator size="small" color={colors.warningColor} /> : null}
          </AppTouchableOpacity>
        ) : null}
      </View>
      <RowLine inset={pictureSize + gap} />
    </View>
  );
}

/** Tells what newly went wrong or well, what an earlier visit has left too. */
function useReports() {
  const { data, error, revokingError, revokingSuccess } = useAppSelector(state => state.emailInvites);
  // Read through a ref inside the effect, so a change in the number of rows does not bring up an
  // old error again.
  const isListed = useLatest(data.length > 0); // else the page itself says so
  // The reducer clears `error` when a fetch begins, so the same message after a second failure is
  // a change and is told again.
  useEffect(() => {
    if (error && isListed.current)
      dialogs.alert(t('emailInvites:fetchFailTitle'), t('emailInvites:fetchFailMessage'));
  }, [error, isListed]);
  useEffect(() => {
    // Compared with null rather than tested for truth, so a failure with an empty message still
    // raises the alert.
    if (revokingError !== null)
      dialogs.alert(t('emailInvites:revokeInviteFailTitle'), messageToShow(revokingError, t));
  }, [revokingError]);
  useEffect(() => {
    // A new revoke puts the flag back to false, so withdrawing one invitation after another brings
    // a toast for each.
    if (revokingSuccess) tell(t('emailInvites:revokeSuccess'), 'success');
  }, [revokingSuccess]);
}

export function EmailInvitesSentScreen({ navigation }: { navigation: ScreenNavigation }) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // While `loading` is set and no rows are held, the list branch draws nothing, so neither the
  // failure nor the text for an empty list stands there before the answer.
  const { data, loading, error } = useAppSelector(state => state.emailInvites);
  const request = () => dispatch(emailInvitesRequest());
  useReports();
  useEffect(() => {
    // The first request waits for the next animation frame; leaving before then drops it.
    const frame = requestAnimationFrame(() => dispatch(emailInvitesRequest()));
    return () => cancelAnimationFrame(frame);
  }, [dispatch]);
  // Starts as the very array first drawn, so opening the screen asks for no animation. Later
  // arrays are compared by identity: a fetch or a successful revoke puts a new one in the slice,
  // while changes to `loading` or `error` keep the old one.
  const drawn = useRef(data);
  useEffect(() => {
    if (drawn.current !== data) motion.animateNextLayout();
    drawn.current = data;
  }, [data]);
  return (
    <ManageFrame navigation={navigation} title="emailInvites:sentInvites">
      {makeScrollViewRefreshFromProps({
        refreshing: loading,
        onRefresh: request,
        contentContainerStyle: styles.body,
        children:
          data.length > 0 || loading ? (
            data.map(invite => <EmailInviteItem key={invite.id} invite={invite} />)
          ) : error ? (
            <ListFailure t={t} onRetry={request} />
          ) : (
            <Text style={[global.text, styles.empty, { color: colors.descTextColor }]}>
              {t('emailInvites:emptyInvites')}
            </Text>
          ),
      })}
    </ManageFrame>
  );
}

const styles = StyleSheet.create({
  body: { paddingBottom: 40 },
  row: { flexDirection: 'row', gap, paddingVertical: 16, paddingHorizontal: GUTTER },
  texts: { flex: 1, gap: 4 },
  date: { fontWeight: FontWeights.medium },
  revoke: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 32,
    marginTop: 6,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 16,
  },
  empty: { textAlign: 'center', marginTop: 60 },
});
