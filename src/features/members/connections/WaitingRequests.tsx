/*
 * Draws the row that counts the waiting requests and opens them. The count comes from the store,
 * where loading the requests puts it; a press changes the active filter, so the surrounding
 * `Filter` swaps the list without leaving the screen.
 */
import { StyleSheet, Text } from 'react-native';

import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER, labelTextScale } from '@/config/theme/dimensions';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { BubbleIcon } from '@/ui/filters/BubbleIcon';
import { useFilterChoice } from '@/ui/filters/filterContext';
import { Icon } from '@/ui/icons/Icon';

/**
 * Used for the row's style and, in `FriendsList`, for the extra header height. Both have to stay
 * the same number, or the list would reserve too much or too little room.
 */
export const waitingRequestsHeight = 52; // points

/** Above one's own connections: how many would like to become one, and the way to them. */
export function WaitingRequests() {
  const { global, colors } = useTheme();
  const count = useAppSelector(state => state.friendRequests.requests.count);
  const { setActiveFilter } = useFilterChoice();
  return (
    <AppTouchableOpacity
      role="button"
      accessibilityLabel={`${withColon(t('members:requests'))}${count}`}
      onPress={() => setActiveFilter('requests')}
      style={[styles.row, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}
    >
      <Icon fontIconName="user-plus" weight={400} size={24} tintColor={colors.textIconColor} />
      <Text numberOfLines={1} maxFontSizeMultiplier={labelTextScale} style={[global.text, styles.text]}>
        {t('members:requests')}
      </Text>
      <BubbleIcon text={count} />
      <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.textIconColor} />
    </AppTouchableOpacity>
  );
}

/**
 * The height is fixed, which is why the label has a limit to its scaling: larger text would be cut
 * off.
 */
const styles = StyleSheet.create({
  row: {
    height: waitingRequestsHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: GUTTER,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  text: { flex: 1 },
});
