import { StyleSheet, Text, View } from 'react-native';

import { staticConfig } from '@/config/build/staticConfig';
import { sourceFromConfigImage } from '@/config/images';
import { HEADERHEIGHT, NAV_HEIGHT } from '@/config/theme/dimensions';
import { FontWeights } from '@/config/theme/fontWeights';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { FadingImage } from '../../root/splash/FadingImage';
import type { SessionInfo } from './DevSessionManager';
import { BundlerStatus } from './protocol';

/** Covers the app while the developer's new code is made and fetched. */
export function SessionLoadingScreen({ session }: { session: SessionInfo }) {
  const { global, colors } = useTheme();
  const branding = useAppSelector(state => state.settings.settings.branding);
  const picture = sourceFromConfigImage(branding?.splash_screen_img || staticConfig.splash_screen_img);
  const [label, percent] =
    session.bundlerStatus === BundlerStatus.DOWNLOADING
      ? ['Downloading:', session.downloadProgress.toFixed(1)]
      : ['Generating:', session.bundleProgress];
  return (
    <View style={[StyleSheet.absoluteFill, styles.cover]}>
      {picture ? (
        <FadingImage
          imageSource={picture}
          animation="fadeIn"
          duration={300}
          spinnerColor={branding?.splash_spinner_color}
        />
      ) : null}
      <View style={[styles.bar, { backgroundColor: colors.headerBg }]}>
        <View role="status" style={styles.line}>
          <Text style={[global.text, { color: colors.headerColor }]}>
            {label} <Text style={styles.percent}>{percent}%</Text>
          </Text>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { zIndex: 1001, backgroundColor: '#fff', pointerEvents: 'none' },
  bar: { zIndex: 1001, height: NAV_HEIGHT, justifyContent: 'flex-end' },
  line: { height: HEADERHEIGHT, alignItems: 'center', justifyContent: 'center' },
  percent: { fontWeight: FontWeights.bold },
});
