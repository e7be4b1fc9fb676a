import {
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { t } from '@/config/languages/i18n';
import type { GlobalStyles } from '@/config/theme/globalStyle';

import { Icon, type IconRecord } from '../icons/Icon';

export interface EmptyText {
  icon?: IconRecord;
  title?: string;
  text?: string;
}

interface Props {
  global: GlobalStyles;
  emptyText: EmptyText;
  style?: StyleProp<ViewStyle>;
  iconStyle?: StyleProp<ImageStyle>;
  online?: boolean;
}

const offlineIcon = { fontIconName: 'wifi-slash', weight: 400 };

/** In place of a list that has nothing to show, or can't be asked for. */
export function EmptyList({ global, emptyText, style, iconStyle, online }: Props) {
  const { icon, title, text }: EmptyText =
    online === false ? { icon: offlineIcon, title: t('empty:noInternet') } : emptyText;
  const look = StyleSheet.flatten(global.emptyIcon) as ImageStyle & { tintColor?: string };
  const { color } = StyleSheet.flatten<TextStyle>(global.emptyTitle); // the fainter one can't be read
  return (
    <View style={[styles.box, style, { height: 'auto', minHeight: text === '' ? 225 : 260 }]}>
      <View style={styles.column}>
        {icon ? <Icon icon={icon} size={90} tintColor={look.tintColor} styles={[look, iconStyle]} /> : null}
        {title ? (
          <Text role="heading" style={[global.emptyTitle, styles.text]}>
            {title}
          </Text>
        ) : null}
        {text ? <Text style={[global.emptyDesc, { color }, styles.text]}>{text}</Text> : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', alignItems: 'center', justifyContent: 'flex-end', marginBottom: 80 },
  column: { maxWidth: 320, alignItems: 'center' },
  text: { textAlign: 'center', marginBottom: 5, marginHorizontal: 40 },
});
