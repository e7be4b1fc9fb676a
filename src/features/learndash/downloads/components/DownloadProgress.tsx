import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { ProgressRing } from '@/ui/ProgressRing';

interface Look {
  size: number;
  colors: ThemeColors;
  lightStyle?: boolean; // on a dark background
  color?: string; // what can be read where it stands, if that is known
}

interface Props extends Look {
  title?: string; // of the course, spoken
  progress: number; // 0 to 1
  onPress(): void;
  hitSlop?: number;
  containerStyle?: StyleProp<ViewStyle>;
}

/** How much of a course has been fetched; a press stops it. */
export function DownloadProgress(props: Props) {
  const { size, colors, lightStyle, progress, onPress, hitSlop, containerStyle, title } = props;
  const color = props.color ?? (lightStyle ? '#fff' : colors.highlightColor);
  return (
    <AppTouchableOpacity
      activeOpacity={1}
      accessibilityLabel={[t('course:stopDownload'), title].filter(Boolean).join(', ')}
      {...{ onPress, hitSlop }}
    >
      <View style={containerStyle}>
        <ProgressRing
          size={size}
          thickness={2}
          progress={progress}
          color={color}
          unfilledColor={lightStyle ? 'rgba(255, 255, 255, 0.24)' : colors.markedGround}
        >
          <Icon icon={{ fontIconName: 'stop', weight: 300 }} size={size - 10} tintColor={color} />
        </ProgressRing>
      </View>
    </AppTouchableOpacity>
  );
}

/** New content of a course is on its way, or what the member has done is on its way to the site. */
export function DownloadUpdateProgress({ size, colors, lightStyle, color }: Look) {
  return (
    <View>
      <Icon
        icon={{ fontIconName: 'cloud', weight: lightStyle ? 300 : 400 }}
        size={size}
        tintColor={color ?? (lightStyle ? '#fff' : colors.textColor)}
      />
      <View style={[styles.spinner, { width: size, height: (size * 5) / 6 }]}>
        <ProgressRing
          size={size / 3.5}
          thickness={2}
          color={color ?? (lightStyle ? colors.highlightColor : colors.textColor)}
          accessibilityLabel={t('course:updatingDownload')}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  spinner: { position: 'absolute', bottom: 0, alignItems: 'center', justifyContent: 'center' },
});
