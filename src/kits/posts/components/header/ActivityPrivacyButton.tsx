/*
 * Draws the icon of an audience as a button, either bare or in a circle that lights up while the
 * privacy sheet is open. It holds no state: the parent says whether the sheet is open and gets the
 * press.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { Audience } from '@/records/common';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { getPrivacyIcon } from './privacyIcons';

interface Props {
  privacy?: Audience;
  onPress(): void;
  /**
   * Goes to the inner view around the icon, after the circle's styles, so it can override them.
   */
  style?: StyleProp<ViewStyle>;
  /**
   * Goes to the pressable area, after its padding and margin, so it can override those too.
   */
  touchableStyle?: StyleProp<ViewStyle>;
  privacyModalVisible?: boolean;
  disabled?: boolean;
  /**
   * Without the border the active background goes as well; only the icon's colour then tells that
   * the sheet is open.
   */
  hideBorder?: boolean;
}

export function ActivityPrivacyButton(props: Props) {
  const { privacy, onPress, privacyModalVisible, disabled, hideBorder } = props;
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity
      accessibilityLabel={t('activities:changePrivacy')}
      disabled={disabled}
      onPress={onPress}
      style={[styles.place, props.touchableStyle]}
    >
      <View
        style={[
          !hideBorder && [styles.circle, { borderColor: colors.borderColor }],
          !hideBorder && privacyModalVisible && [global.activeBg, global.activeBorder],
          props.style,
        ]}
      >
        <Icon
          icon={getPrivacyIcon(privacy)}
          size={18}
          tintColor={privacyModalVisible ? colors.linkColor : colors.textIconColor}
        />
      </View>
    </AppTouchableOpacity>
  );
}

/**
 * The bare icon makes 18 + 2 × 13 = 44 points. In the circle the area is 26 + 2 × 13 = 52. The
 * margin takes the padding back, so the layout sees only what is inside.
 */
const styles = StyleSheet.create({
  place: { padding: 13, margin: -13 }, // the icon is small: 44 points to press
  circle: {
    width: 26,
    height: 26,
    borderRadius: 13,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
