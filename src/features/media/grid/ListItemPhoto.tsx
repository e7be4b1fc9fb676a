/*
 * Draws one tile from a view model: the thumbnail, a mark for the selection and the length of a
 * video. It keeps no state and decides nothing about a press. The caller's `editing` flag turns it
 * from a button into a checkbox, for screen readers as well as for the eye.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { VideoDuration } from '@/kits/posts/components/media/VideoPlaceholder';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

import type { PhotoViewModel } from '../cache/viewModels';

interface Props {
  viewModel: PhotoViewModel;
  label: string; // spoken
  width: number;
  height: number;
  editing: boolean; // photos are being chosen
  isSelected: boolean;
  /**
   * Called for a tile that may not be edited too: `aria-disabled` only announces that state, so
   * the caller has to check the right itself.
   */
  onPress(): void;
}

/**
 * Half of it is the corner radius, so 26 with a radius of 13 gives a circle.
 */
const badge = 26; // points

/** One photo or video of a grid. */
export function ListItemPhoto({ viewModel, label, width, height, editing, isSelected, onPress }: Props) {
  const { colors } = useTheme();
  // `can_edit` decides whether an unselected tile shows the empty circle while choosing; without
  // the right it shows no mark.
  const { photo, type, duration, can_edit: mayEdit } = viewModel;
  const standIn = <Icon fontIconName="book-open" weight={500} size={32} tintColor={colors.borderColor} />;
  return (
    <Pressable
      role={editing ? 'checkbox' : 'button'}
      aria-checked={editing ? isSelected : undefined}
      aria-disabled={editing && !mayEdit}
      aria-label={label || t(type === 'video' ? 'videos:one' : 'photos:one')}
      onPress={onPress}
      style={[styles.tile, { width, height, backgroundColor: colors.bodyBg }]}
    >
      {photo.thumb ? (
        <AppImage
          source={{ uri: photo.thumb }}
          resizeMode={type === 'video' ? 'contain' : 'cover'}
          standIn={standIn}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        standIn
      )}
      {isSelected ? (
        <View style={[styles.badge, { backgroundColor: colors.primaryColor }]}>
          <Icon fontIconName="check" weight={100} size={16} tintColor={colors.bodyFrontBg} />
        </View>
      ) : editing && mayEdit ? (
        <View style={[styles.badge, styles.free]} />
      ) : null}
      {duration ? <VideoDuration duration={duration} /> : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  badge: {
    position: 'absolute',
    top: 5,
    end: 5,
    width: badge,
    height: badge,
    borderRadius: badge / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  free: { borderWidth: 1, borderColor: 'white', backgroundColor: 'rgba(255,255,255,0.3)' },
});
