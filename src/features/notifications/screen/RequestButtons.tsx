/*
 * Draws the part of a notification that carries a request. What rest_actions holds decides the
 * result: nothing without a status, a line of text once the status is no longer Pending, and up to
 * two buttons while it is. What a press does is left to NotificationButton, which gets the item
 * and the request it stands for.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { useTheme } from '@/store/useTheme';

import { NotificationButton } from './NotificationButton';
import type { NotificationViewModel } from './notificationViewModel';

/**
 * The key is put together at run time, hence the cast: Accepted reads notificationStatusAccepted.
 * A status without such a style gives undefined, which a style array ignores.
 */
const styleOf = (global: GlobalStyles, status: string) =>
  (global as unknown as Record<string, StyleProp<TextStyle>>)[`notificationStatus${status}`];

/** The site's own words for how a request has ended are English, whatever the member reads. */
const endings: Readonly<Record<string, TextKey | undefined>> = {
  Accepted: 'notifications:accepted',
  Rejected: 'notifications:rejected',
};

/** For notifications that ask something: the answers to choose from, or the one that was given. */
export function RequestButtons({ item }: { item: NotificationViewModel }) {
  const { global, colors } = useTheme();
  const request = item.rest_actions;
  if (!request || !('status' in request)) return null;
  const { status, accept, reject } = request;
  if (status !== 'Pending') {
    // The match is exact, case included. A status missing from the table is shown as the site sent
    // it.
    const ending = endings[status];
    return (
      <Text style={[global.itemMeta, styleOf(global, status), styles.status]}>
        {ending ? t(ending) : status}
      </Text>
    );
  }
  // Either request may be absent, so a pending one can show two buttons, one, or an empty row.
  return (
    <View style={styles.row}>
      {accept ? (
        <NotificationButton
          item={item}
          request={accept}
          label={t('notifications:acceptLabel')}
          style={[styles.button, { backgroundColor: colors.primaryButtonBg }]}
          labelStyle={[global.textAltSemi, styles.label, { color: colors.primaryButtonColor }]}
          spinnerColor={colors.primaryButtonColor}
        />
      ) : null}
      {reject ? (
        <NotificationButton
          item={item}
          request={reject}
          label={t('notifications:rejectLabel')}
          style={[styles.button, { backgroundColor: colors.secondaryButtonBg }]}
          labelStyle={[global.textAltSemi, styles.label, { color: colors.secondaryButtonColor }]}
          spinnerColor={colors.secondaryButtonColor}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginTop: -4, paddingBottom: 16 },
  button: { minHeight: 32, minWidth: 90, paddingHorizontal: 14, borderRadius: 16 },
  label: { textTransform: 'uppercase' },
  status: { marginTop: -8, paddingBottom: 14 },
});
