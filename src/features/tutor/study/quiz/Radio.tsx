import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

interface Props {
  title?: string;
  label: string; // spoken
  imageUrl?: string;
  isChecked: boolean;
  isMultiple?: boolean;
  iconType?: 'circle' | 'check';
  onChange(isChecked: boolean): void;
  children?: ReactNode; // under the card
}

/** An answer to choose, with words, a picture or both. */
export function Radio(props: Props) {
  const { title, label, imageUrl, isChecked, isMultiple, iconType = 'circle', onChange, children } = props;
  const { global, colors } = useTheme();
  const { highlightColor, borderColor, textIconColor, bodyFrontBg } = colors;
  const isRing = iconType === 'circle';
  return (
    <View>
      <AppTouchableOpacity
        role={isMultiple ? 'checkbox' : 'radio'}
        aria-checked={isChecked}
        accessibilityLabel={label}
        onPress={() => onChange(!isChecked)}
        style={[styles.card, { borderColor, backgroundColor: bodyFrontBg }, isChecked && styles.raised]}
      >
        <View style={styles.content}>
          {title ? <Text style={global.text}>{decodeHtmlEntities(title)}</Text> : null}
          {imageUrl ? (
            <AppImage source={{ uri: imageUrl }} resizeMode="contain" style={styles.picture} />
          ) : null}
        </View>
        <View
          style={[
            styles.mark,
            { borderColor: textIconColor },
            isChecked && { borderColor: highlightColor },
            isChecked && (isRing ? styles.closedRing : { backgroundColor: highlightColor }),
          ]}
        >
          {isChecked && !isRing ? (
            <Icon fontIconName="check" weight={400} size={18} tintColor={bodyFrontBg} />
          ) : null}
        </View>
      </AppTouchableOpacity>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    padding: 14,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 10,
  },
  raised: { boxShadow: '0 4px 10px rgba(0, 0, 0, 0.15)' },
  content: { flexShrink: 1 },
  picture: { width: 150, height: 150, marginTop: 10 },
  mark: {
    width: 24,
    height: 24,
    borderWidth: 1,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  closedRing: { borderWidth: 8 },
});
