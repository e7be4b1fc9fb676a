/*
 * Frames one attachment and makes the whole frame a button that removes it. Whether it can be
 * removed hangs on one prop: without a remove handler the touchable is disabled, the cross
 * disappears and the spoken label loses its verb.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { t } from '@/config/languages/i18n';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  onRemove?(): void; // by a tap anywhere
  name?: string; // spoken
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** One attachment of the strip, with a mark that takes it away. */
export function Tile({ onRemove, name, style, children }: Props) {
  // The label joins only the parts that exist, so a missing name leaves no stray space or
  // "undefined" to be read out.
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
 * The clipping rounds the corners of whatever is inside; the last two digits of each colour are
 * its opacity.
 */
const styles = StyleSheet.create({
  tile: { marginTop: 5, marginEnd: 5, borderRadius: 10, overflow: 'hidden', backgroundColor: '#00000022' },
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
