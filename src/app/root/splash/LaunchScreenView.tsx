import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { staticConfig } from '@/config/build/staticConfig';
import { sourceFromConfigImage } from '@/config/images';
import { Picture } from '@/platform/pictures';
import { screen } from '@/platform/screen';

const source = sourceFromConfigImage(staticConfig.splash_screen_img);

/** Takes over from the phone's own launch screen, which shows the same picture, without a visible change. */
export function LaunchScreenView() {
  useEffect(() => screen.hideLaunchScreen(), []);
  return (
    <View style={[StyleSheet.absoluteFill, styles.background]}>
      {source && <Picture source={source} style={StyleSheet.absoluteFill} resizeMode="cover" />}
    </View>
  );
}

const styles = StyleSheet.create({ background: { backgroundColor: '#fff' } });
