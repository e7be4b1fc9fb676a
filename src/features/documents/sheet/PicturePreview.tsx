/*
 * Shows one picture in a modal under a header with a button to close it and one to share it. A
 * path opens the modal and its absence closes it. When the path changes, the size is asked for,
 * and the picture is drawn once either the answer or a failure has filled the state. Sharing reads
 * the file anew from the path and does not wait for that size.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { t } from '@/config/languages/i18n';
import { GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import { useWindowHeight, useWindowWidth, windowSize } from '@/config/theme/windowSize';
import { files } from '@/platform/files';
import { Picture, pictures } from '@/platform/pictures';
import { sharing } from '@/platform/sharing';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { AppModal } from '@/ui/modals/AppModal';

interface Props {
  path?: string; // none: closed
  title?: string;
  close(): void;
}

/** A picture too small for the phone's viewer, in its own size. */
export function PicturePreview({ path, title, close }: Props) {
  const { global, colors } = useTheme();
  const windowHeight = useWindowHeight();
  const windowWidth = useWindowWidth();
  const { top } = useSafeAreaInsets();
  const [shown, setShown] = useState<{ uri: string; width: number; height: number }>();
  // Only a new path asks for a size again; turning the phone does not. When the size can't be had,
  // the picture gets a square box as wide as the window is at that moment, so it still shows.
  useEffect(() => {
    if (!path) return;
    const uri = files.toUri(path);
    pictures.size(uri).then(
      size => setShown({ uri, ...size }),
      () => setShown({ uri, width: windowSize().width, height: windowSize().width }),
    );
  }, [path]);
  // The contents travel inside a data URI, so the whole file is read into memory at the press.
  // Without a path nothing happens.
  const share = () =>
    path &&
    void files
      .readBase64(path)
      .then(data => sharing.file({ title: 'Share file', uri: `data:image/png;base64,${data}` }));
  // The box is never wider than the window, nor higher than the window less NAV_HEIGHT. A 200 by
  // 100 picture in a window 400 wide keeps its size; one of 1000 by 500 gets a box 400 wide, in
  // which "contain" scales it to 400 by 200 if the height allows.
  return (
    <AppModal visible={Boolean(path)} onRequestClose={close}>
      <View style={[styles.window, { backgroundColor: colors.bodyFrontBg }]}>
        <View style={[styles.header, { marginTop: top }]}>
          <AppTouchableOpacity hitSlop={12} onPress={close}>
            <Text style={global.link}>{t('common:done')}</Text>
          </AppTouchableOpacity>
          <Text role="heading" numberOfLines={1} style={[global.text, styles.title]}>
            {title}
          </Text>
          <IconButton
            icon={{ fontIconName: 'share-square', weight: 400 }}
            size={22}
            tintColor={colors.linkColor}
            accessibilityLabel={t('common:share')}
            hitSlop={11}
            pressHandler={share}
          />
        </View>
        {shown ? (
          <View style={styles.middle}>
            <Picture
              source={{ uri: shown.uri }}
              resizeMode="contain"
              style={{
                width: Math.min(shown.width, windowWidth),
                height: Math.min(shown.height, windowHeight - NAV_HEIGHT),
              }}
            />
          </View>
        ) : null}
      </View>
    </AppModal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  header: { height: 52, flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: GUTTER },
  title: { flex: 1, textAlign: 'center' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
