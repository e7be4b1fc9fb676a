/*
 * Draws the add action with the icon from the site's menu settings, as a button that calls
 * onPress.
 */
import { t } from '@/config/languages/i18n';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { AppTouchableOpacity } from '../buttons/AppTouchableOpacity';
import { HeaderAction } from './HeaderAction';
import { ActionIcon } from './HeaderActions';

const key = HeaderAction.addNew;

/** For headers with a content of their own. Looks as the site's menu wants it. */
export function AddNewButton({ onPress }: { onPress(): void }) {
  const { colors } = useTheme();
  // The fallback stands outside the selector: made inside, it would be a new object on every run
  // and look like a changed state.
  const icon = useAppSelector(state => state.menuSettings.actionIcons[key]?.icon) ?? {};
  return (
    <AppTouchableOpacity accessibilityLabel={t('header:addNew')} hitSlop={10} onPress={onPress}>
      <ActionIcon item={{ key, handler: onPress, icon, order: 0 }} colors={colors} />
    </AppTouchableOpacity>
  );
}
