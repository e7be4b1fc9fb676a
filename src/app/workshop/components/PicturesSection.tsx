/*
 * Shows avatars and the image components with bundled, inline and remote sources. The avatars
 * differ in source, type and size, and the larger pictures use a bundled cover and an SVG written
 * into the code. Nothing here holds state; the theme is needed just for the text on the picture.
 */
import { StyleSheet, Text, View } from 'react-native';

import cover from '@/assets/img/cover.png';
import face from '@/assets/img/small-logo.png';
import { useTheme } from '@/store/useTheme';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppImageBackground } from '@/ui/images/AppImageBackground';
import { AutoSizeImage } from '@/ui/images/AutoSizeImage';
import { ProgressiveImage } from '@/ui/images/ProgressiveImage';

import { Section } from './Section';

/**
 * Encoding is required because a bare `#` in a data URI starts the fragment and would cut the SVG
 * off at its first colour; `#7fb2e5` becomes `%237fb2e5`. The SVG states 400 by 200, and
 * AutoSizeImage gets no size of its own, so the 2:1 shape has to come from the picture.
 */
const sky = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="400" height="200"><rect width="400" height="200" fill="#7fb2e5"/><circle cx="300" cy="70" r="30" fill="#fff3b0"/></svg>')}`;

/**
 * ProgressiveImage gets the same SVG as thumbnail and as full picture, so both stages show the
 * same drawing.
 */
export function PicturesSection() {
  const { global } = useTheme();
  return (
    <Section title="Pictures and avatars">
      <View style={styles.row}>
        <AppAvatar source={face} name="Maya Lindqvist" onlineStatusId={1} />
        <AppAvatar source={{ uri: '' }} />
        <AppAvatar source={{ uri: '' }} type="group" />
        <AppAvatar source={{ uri: 'https://site.test/mystery-man.png' }} />
        <AppAvatar source={{ uri: 'https://site.test/mystery-group.png' }} size={40} />
        <AppAvatar source={{ uri: 'https://site.test/missing.png' }} size={40} />
      </View>
      <AppImageBackground source={cover} style={styles.cover}>
        <Text style={[global.boldText, styles.onPicture]}>Words on a picture</Text>
      </AppImageBackground>
      <AutoSizeImage url={sky} />
      <ProgressiveImage thumbnailSource={{ uri: sky }} source={{ uri: sky }} containerStyle={styles.cover} />
    </Section>
  );
}

/**
 * `cover` serves both the background image and the progressive one. Its hidden overflow clips the
 * picture to the rounded corners, and `flex-end` puts the words at the bottom edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  cover: { height: 120, borderRadius: 12, overflow: 'hidden', justifyContent: 'flex-end' },
  onPicture: { color: '#fff', padding: 12 },
});
