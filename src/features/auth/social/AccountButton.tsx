/*
 * Draws the sign-in button of one provider, taking label, colour and style name from `accounts`
 * and the picture from getSocialIcon. The provider's entry in the global styles stands last in the
 * list, so it wins over the colours set here.
 */
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { WHITE_COLOR } from '@/config/theme/fixedColors';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { Icon } from '@/ui/icons/Icon';

import { type AccountProvider, accounts } from './accounts';
import { getSocialIcon } from './providers';

interface Props {
  provider: AccountProvider;
  isColored: boolean; // in the provider's colour, else white
  isBusy: boolean;
  onPress(): void;
}

export function AccountButton({ provider, isColored, isBusy, onPress }: Props) {
  const { global } = useTheme();
  const { label, color, style } = accounts[provider];
  // Label, spinner and icon share this colour, which must be the opposite of the background: white
  // on the provider's colour, or that colour on white.
  const content = isColored ? WHITE_COLOR : color;
  return (
    <AppButton
      global={global}
      label={t(label)}
      loading={isBusy}
      spinnerColor={content}
      onPress={onPress}
      labelStyle={{ color: content }}
      style={[styles.button, { backgroundColor: isColored ? color : WHITE_COLOR }, global[style]]}
    >
      <Icon icon={getSocialIcon(provider).icon} size={20} tintColor={content} rtlStyleFix="handled" />
    </AppButton>
  );
}

const styles = StyleSheet.create({ button: { width: '100%', minHeight: 50 } });
