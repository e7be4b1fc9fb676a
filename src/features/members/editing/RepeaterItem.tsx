/*
 * Draws one entry of a repeated group as a row that opens on a tap or, while editing, can be
 * dragged and perhaps deleted. Three numbers between 0 and 1, all from useProgress, drive the
 * movement: one makes room for the delete mark, one enlarges a held row, one turns the mark into a
 * cross. Deleting takes a confirmation, and then the parent is told; the row removes nothing
 * itself.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { asWritten } from '@/common/storedText';
import { stripHTMLTags } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import type { RepeaterSet } from '@/kits/forms/fields/repeaterSets';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { dialogs } from '@/platform/dialogs';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

interface Props {
  data: RepeaterSet;
  active: boolean; // held by a finger
  editing: boolean;
  onDelete(): void;
  onSelect(): void;
}

/**
 * The mark is 25 points wide, so a distance of 37 leaves 12 between it and the box.
 */
const slide = { distance: 37, duration: 300 }; // points, ms

/** Moves softly between 0 and 1. */
function useProgress(isOn: boolean) {
  // Starts at its target, so a row mounted while editing is already shifted and doesn't slide in.
  const progress = useSharedValue(isOn ? 1 : 0);
  useEffect(() => {
    progress.set(withTiming(isOn ? 1 : 0, { duration: slide.duration }));
  }, [isOn, progress]);
  return progress;
}

/** A red circle with a bar, which becomes a cross while the member is asked. */
function DeleteIndicator({ active }: { active: boolean }) {
  const { colors } = useTheme();
  const progress = useProgress(active);
  // Turn and fades share one progress: at 0.5 the mark stands at 45 degrees with bar and cross
  // both half visible, at 1 it has turned 90 degrees and only the cross is left.
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${progress.value * 90}deg` }] }));
  const bar = useAnimatedStyle(() => ({ opacity: 1 - progress.value }));
  const cross = useAnimatedStyle(() => ({ opacity: progress.value }));
  return (
    <Animated.View style={[styles.mark, { backgroundColor: colors.warningColor }, turned]}>
      <Animated.View style={[styles.bar, bar]} />
      <Animated.View style={[StyleSheet.absoluteFill, styles.cross, cross]}>
        <Icon fontIconName="times" weight={400} size={15} tintColor={colors.bodyFrontBg} />
      </Animated.View>
    </Animated.View>
  );
}

/**
 * While editing, the box can't be tapped open and shows a grip in place of the arrow.
 */
export function RepeaterItem({ data, active, editing, onDelete, onSelect }: Props) {
  const { global, colors } = useTheme();
  const [isAsked, setAsked] = useState(false);
  // An entry that can't be deleted gets neither mark nor room for it, even while editing.
  const mayDelete = editing && data.canDelete;
  const shift = useProgress(mayDelete);
  const lift = useProgress(active);
  // An empty spacer before the box grows from 0 to 37 points. The delete button is positioned
  // absolutely and takes no room itself, so without the spacer it would lie over the box.
  const room = useAnimatedStyle(() => ({ width: shift.value * slide.distance }));
  // A held row grows by up to 5 percent.
  const lifted = useAnimatedStyle(() => ({ transform: [{ scale: 1 + lift.value * 0.05 }] }));
  // A title with nothing left after tags and spaces are removed falls back to the words for a new
  // entry, so the row and its delete label have a name.
  const title = asWritten(stripHTMLTags(data.title)).trim() || t('repeater:newEntry');

  // Both answers turn the mark back, so a row that stays doesn't keep its cross; onDelete follows
  // only after a yes.
  const answer = (isSure: boolean) => () => {
    setAsked(false);
    if (isSure) onDelete();
  };
  const ask = () => {
    // Set before the dialog opens, so the mark turns into a cross while the question stands.
    setAsked(true);
    dialogs.alert(t('profile:delete_repeater_title'), t('profile:delete_repeater_message'), [
      { text: t('common:yes'), onPress: answer(true) },
      { text: t('common:no'), onPress: answer(false) },
    ]);
  };
  return (
    <Animated.View style={[styles.row, active && styles.held, lifted]}>
      {mayDelete ? (
        <AppTouchableOpacity
          accessibilityLabel={`${withColon(t('common:delete'))}${title}`}
          hitSlop={10}
          onPress={ask}
          style={styles.delete}
        >
          <DeleteIndicator active={isAsked} />
        </AppTouchableOpacity>
      ) : null}
      <Animated.View style={room} />
      <AppTouchableOpacity
        role="button"
        disabled={editing}
        onPress={onSelect}
        style={[styles.box, { backgroundColor: colors.bodyBg }]}
      >
        <Text numberOfLines={2} style={[global.profileInputText, styles.title]}>
          {title}
        </Text>
        <View>
          <Icon
            fontIconName={editing ? 'grip-v' : 'angle-right'}
            weight={400}
            size={20}
            tintColor={active ? colors.highlightColor : colors.textIconColor}
          />
        </View>
      </AppTouchableOpacity>
    </Animated.View>
  );
}

const markSize = 25;
/**
 * A held row gets a higher zIndex and a shadow, so that it passes over its neighbours while
 * dragged. The delete button spans the row's full height to keep the mark centred beside titles of
 * two lines.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginBottom: 10 },
  held: {
    zIndex: 1,
    elevation: 5,
    shadowColor: '#000',
    shadowOpacity: 0.14,
    shadowRadius: 5,
    shadowOffset: { width: 0, height: 0 },
  },
  delete: { position: 'absolute', start: 0, top: 0, bottom: 0, justifyContent: 'center', zIndex: 1 },
  mark: {
    width: markSize,
    height: markSize,
    borderRadius: markSize / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  bar: { width: 11, height: 2, backgroundColor: 'white' },
  cross: { alignItems: 'center', justifyContent: 'center' },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 52,
    borderRadius: 10,
    paddingVertical: 10,
    paddingHorizontal: 14,
  },
  title: { flex: 1 },
});
