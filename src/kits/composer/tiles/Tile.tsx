/*
 * Frames whatever an attachment shows and lets it be removed or sent again. Whether a retry
 * handler is given decides between two layouts: without one the whole tile is a single button that
 * removes, with one the tile is a plain view holding two separate buttons.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  onRemove?(): void; // by a tap anywhere
  name?: string; // spoken
  onRetry?(): void; // of an upload that has failed: then only the mark takes it away
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** One attachment of the strip, with a mark that takes it away. */
export function Tile({ onRemove, name, onRetry, style, children }: Props) {
  // The order of the children matters: the retry button fills the tile above the picture, and the
  // mark is drawn after it, so a tap in the corner reaches the mark and not the retry.
  if (onRetry)
    return (
      <View style={[styles.tile, style]}>
        {children}
        <IconButton
          icon={{ fontIconName: 'redo', weight: 400 }}
          size={22}
          tintColor="white"
          accessibilityLabel={t('common:retry')}
          pressHandler={onRetry}
          touchableStyle={styles.retry}
        />
        <AppTouchableOpacity
          aria-label={t('common:remove')}
          hitSlop={12}
          onPress={onRemove}
          style={styles.mark}
        >
          <Icon fontIconName="times" weight={400} tintColor="white" size={14} />
        </AppTouchableOpacity>
      </View>
    );
  // Without a remove handler the tile is disabled, shows no mark, and is announced by its name
  // alone.
  return (
    <AppTouchableOpacity
      aria-label={[onRemove && t('common:remove'), name].filter(Boolean).join(' ')}
      disabled={!onRemove}
      onPress={onRemove}
      style={[styles.tile, style]}
    >
      {children}
      {onRemove ? (
        <View style={styles.mark}>
          <Icon fontIconName="times" weight={400} tintColor="white" size={14} />
        </View>
      ) : null}
    </AppTouchableOpacity>
  );
}

/**
 * Exported because the styles handed to a customer's own video tiles reuse the frame and the mark.
 */
export const styles = StyleSheet.create({
  tile: { marginTop: 5, marginEnd: 5, borderRadius: 10, overflow: 'hidden', backgroundColor: '#00000022' },
  retry: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000000aa',
  },
  mark: {
    position: 'absolute',
    top: 4,
    end: 4,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: '#000000aa',
  },
});
