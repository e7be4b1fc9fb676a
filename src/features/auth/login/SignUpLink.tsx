import { StyleSheet, Text } from 'react-native';

import type { Translate } from '@/common/text';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  isSignUpEnabled: boolean;
  onPress(): void;
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
}

const arrow = { fontIconName: 'arrow-right', weight: 300 };

export const SignUpLink = ({ isSignUpEnabled, onPress, t, global, colors }: Props) =>
  isSignUpEnabled ? (
    <AppTouchableOpacity hitSlop={15} onPress={onPress} style={styles.row}>
      <Text style={[global.regularText, { color: colors.authTextColor }]}>
        {t('login:haveAccount')} <Text style={styles.strong}>{t('login:signup')}</Text>
      </Text>
      <Icon icon={arrow} size={18} tintColor={colors.authTextColor} />
    </AppTouchableOpacity>
  ) : null;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    marginTop: 28,
    marginBottom: 16,
  },
  strong: { fontWeight: FontWeights.semiBold },
});
