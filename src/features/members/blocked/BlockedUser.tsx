/*
 * Draws one blocked member with the date of the block and, below it, either a button to unblock or
 * a note that the site has suspended the account. The member comes embedded in the block record.
 * Pressing the button claims the request for this row and then dispatches it; the progress comes
 * back through the store, where the rows share one state for unblocking.
 */
import { StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { unblockUser } from '@/kits/people/blockActions';
import type { BlockedMemberRecord } from '@/records/moderation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppButton } from '@/ui/buttons/AppButton';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';
import { ShortText } from '@/ui/ShortText';

/** A block, and the way to lift it; not of those whom the site itself has suspended. */
export function BlockedUser({ block }: { block: BlockedMemberRecord }) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const language = useAppSelector(state => state.config.language);
  // Shared by the rows: taken directly, `loading` would make each button spin at once. The button
  // therefore goes by `isSending`.
  const { loading, success } = useAppSelector(state => state.blockUser.unblocking);
  const { isSending, begin } = useOwnRequest({ loading, success }, () => undefined);
  // May be absent, as the chain of `?.` allows for. The row still appears then, and the block can
  // still be lifted by its own id.
  const member = block._embedded?.user?.[0];
  return (
    <View style={styles.row}>
      <AppAvatar size={45} source={{ uri: member?.avatar_urls?.thumb ?? '' }} />
      <View style={[styles.texts, { borderColor: colors.borderColor }]}>
        <ShortText lines={1} style={global.boxTitle}>
          {titleTrim(member?.name)}
        </ShortText>
        <Text style={global.textMeta}>
          {`${t('members:blockedOn')} `}
          <Text style={{ color: colors.textColor }}>
            {formatDate(language, false, 'LLL', false, false, true)(block.last_updated)}
          </Text>
        </Text>
        {block.hide_sitewide ? (
          <View style={[styles.chip, { backgroundColor: colors.lightGreyColor }]}>
            <Text style={[global.textMeta, { color: colors.warningColor }]}>{t('members:suspended')}</Text>
          </View>
        ) : (
          <AppButton
            global={global}
            isSecondary
            label={t('members:unblock')}
            accessibilityLabel={[t('members:unblock'), member?.name].filter(Boolean).join(', ')}
            loading={isSending}
            onPress={() => {
              // Comes before the dispatch, which may change `loading` at once; by then the hook
              // has to know that the request is this row's.
              begin();
              dispatch(unblockUser(block.id, member?.id));
            }}
            hitSlop={6}
            style={styles.button}
            labelStyle={[global.textAltSemi, { color: colors.secondaryButtonColor }]}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The line belongs to the texts and not to the row, so it starts beside the avatar. `flex-start`
 * keeps chip and button as narrow as their labels. The button's 32 points and a `hitSlop` of 6
 * above and below make 44 to touch.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 14, paddingStart: GUTTER, paddingTop: 14 },
  texts: {
    flex: 1,
    alignItems: 'flex-start',
    gap: 4,
    paddingEnd: GUTTER,
    paddingBottom: 14,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  chip: { borderRadius: 10, paddingVertical: 3, paddingHorizontal: 8, marginTop: 4 },
  button: { minHeight: 32, marginTop: 6, borderRadius: 16 },
});
