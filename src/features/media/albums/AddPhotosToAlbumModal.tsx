import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { SelectListItem } from '@/ui/inputs/SelectListItem';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { PortalScrollableModal } from '@/ui/sheets/PortalScrollableModal';

const icons = {
  uploadPhotosTitle: 'cloud-upload',
  uploadVideosTitle: 'cloud-upload',
  uploadPhotos: 'cloud-upload',
  uploadVideos: 'cloud-upload',
  uploadSelectPhotos: 'checkbox',
  uploadSelectVideos: 'checkbox',
  createAlbum: 'images',
};

/** Names of the texts, too. */
export type Way = keyof typeof icons;

interface Props {
  ref: Ref<SheetHandle>;
  title: TextKey;
  ways: readonly Way[];
  onChoose(way: Way): void;
}

/** Asks how an album gets its photos or videos. */
export function AddPhotosToAlbumModal({ ref, title, ways, onChoose }: Props) {
  const { global, colors, baseFontStyle } = useTheme();
  const sheet = useRef<SheetHandle>(null);
  const close = () => sheet.current?.close();
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open(), close }), []);
  return (
    <PortalScrollableModal
      ref={sheet}
      HeaderComponent={<BottomSheetHeader global={global} colors={colors} title={t(title)} onClose={close} />}
    >
      <View style={styles.ways}>
        {ways.map(way => (
          <SelectListItem
            key={way}
            title={t(`album:${way}`)}
            titleStyle={baseFontStyle(16)}
            containerStyle={{ marginStart: 12, marginEnd: 18 }}
            leftIcon={
              <Icon fontIconName={icons[way]} weight={400} size={22} tintColor={colors.textIconColor} />
            }
            onPress={() => {
              close();
              requestAnimationFrame(() => onChoose(way));
            }}
          />
        ))}
      </View>
    </PortalScrollableModal>
  );
}

const styles = StyleSheet.create({ ways: { paddingBottom: GUTTER } });
