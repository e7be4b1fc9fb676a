import { useEffect, useMemo, useRef } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import type { AlbumRecord, MediaRecord } from '@/api/records/media';
import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { ChoiceSheet } from '@/ui/inputs/ChoiceSheet';
import { SelectListItem } from '@/ui/inputs/SelectListItem';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';
import { useToast } from '@/ui/toasts/ToastProvider';

import { mediaUpdateRequest } from '../single/mediaActions';

interface Props {
  media: MediaRecord;
  visible: boolean;
  closeMoveModal(): void;
}

type Album = Pick<AlbumRecord, 'id' | 'title' | 'parent'>;

/** Albums within albums stand below them, further in. */
export function inTreeOrder(
  albums: readonly Album[],
  parent = '0',
  depth = 0,
): (Album & { depth: number })[] {
  return albums
    .filter(album => String(album.parent ?? 0) === parent)
    .flatMap(album => [{ ...album, depth }, ...inTreeOrder(albums, String(album.id), depth + 1)]);
}

const indent = 20; // points

/** Says how the member's own move has ended; other changes of the photo have nothing to say here. */
function useMoved(type: string | undefined) {
  const { showToast } = useToast();
  const { loading, success } = useAppSelector(state => state.photos.updatePhoto);
  const step = useRef<'none' | 'asked' | 'running'>('none');
  useEffect(() => {
    if (step.current === 'asked' && loading) step.current = 'running';
    if (step.current !== 'running' || loading) return;
    step.current = 'none';
    const moved = type === 'video' ? 'toasts:moveVideoSuccess' : 'toasts:movePhotoSuccess';
    showToast(t(success ? moved : 'common:failDefaultMessage'));
  }, [loading, success, type, showToast]);
  return () => {
    step.current = 'asked';
  };
}

/** Puts a photo or video into an album, or out of it. */
export function PhotoMove({ media, visible, closeMoveModal }: Props) {
  const { global, colors, baseFontStyle } = useTheme();
  const dispatch = useAppDispatch();
  const expectMove = useMoved(media.type);
  const { tree, loading } = useAppSelector(state => state.photos.albumTree);
  const albums = useMemo(() => inTreeOrder(tree ?? []), [tree]);
  const current = media.album_id ?? 0;
  const choices = [{ id: 0, title: t('photos:notInFolder'), depth: 0 }, ...albums];
  return (
    <ChoiceSheet
      visible={visible}
      onHide={closeMoveModal}
      bar={<BottomSheetHeader title={t('photos:albums')} global={global} onClose={closeMoveModal} />}
    >
      {loading ? (
        <ActivityIndicator size="small" style={styles.spinner} />
      ) : (
        choices.map(({ id, title, depth }) => {
          const isSelected = id === current;
          const color = isSelected ? colors.linkColor : colors.textColor;
          return (
            <SelectListItem
              key={id}
              title={title}
              titleStyle={[baseFontStyle(16), { color }]}
              containerStyle={{ marginStart: 12 + depth * indent, marginEnd: 18 }}
              isSelected={isSelected}
              leftIcon={<Icon icon={{ fontIconName: 'images', weight: 400 }} size={22} tintColor={color} />}
              rightIcon={
                isSelected ? (
                  <Icon fontIconName="check" weight={400} size={22} tintColor={color} />
                ) : undefined
              }
              onPress={() => {
                closeMoveModal();
                if (isSelected) return;
                expectMove();
                dispatch(mediaUpdateRequest(media, { album_id: id }));
              }}
            />
          );
        })
      )}
    </ChoiceSheet>
  );
}

const styles = StyleSheet.create({ spinner: { marginVertical: 40 } });
