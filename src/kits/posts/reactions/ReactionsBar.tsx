import { useEffect, useRef } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { Animated, useAnimatedStyle, useSharedValue, withSpring, withTiming } from '@/platform/animation';
import { backKey } from '@/platform/backKey';
import type { ReactionEmotionRecord } from '@/records/settings';
import { useTheme } from '@/store/useTheme';
import { ReactionIcon } from '@/ui/icons/ReactionIcon';
import { Portal } from '@/ui/Portal';
import { useFocusInside } from '@/ui/sheets/useFocusInside';

import { clearReactionState, pickerResponder, placeOf, usePicker } from './picker';

interface EmotionProps {
  data: ReactionEmotionRecord;
  isScaled: boolean;
  onPress(): void;
}

function ReactionItem({ data, isScaled, onPress }: EmotionProps) {
  const { global } = useTheme();
  const growth = useSharedValue(0);
  useEffect(() => {
    growth.set(withSpring(isScaled ? 1 : 0));
  }, [growth, isScaled]);
  const growing = useAnimatedStyle(() => ({
    transform: [{ translateY: -15 * growth.get() }, { scale: 1 + growth.get() / 2 }],
  }));
  const naming = useAnimatedStyle(() => ({ opacity: growth.get() }));
  return (
    <Pressable role="menuitem" aria-label={data.icon_text} onPress={onPress} style={styles.emotion}>
      <Animated.View aria-hidden style={[styles.name, naming]}>
        <Text numberOfLines={1} style={[global.smallText, styles.nameText]}>
          {data.icon_text}
        </Text>
      </Animated.View>
      <Animated.View style={growing}>
        <ReactionIcon icon={data} style={styles.icon} />
      </Animated.View>
    </Pressable>
  );
}

const slide = 40; // points

function Bar() {
  const { anchor, current, lightMode, pick, emotions } = usePicker();
  const place = placeOf(anchor, emotions.length);
  const menu = useRef<View>(null);
  useFocusInside(menu);
  const shown = useSharedValue(0);
  useEffect(() => {
    shown.set(withTiming(1));
  }, [shown]);
  useEffect(
    () =>
      backKey.subscribe(() => {
        clearReactionState();
        return true;
      }),
    [],
  );
  const rising = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{ translateY: (1 - shown.get()) * (place.isFlipped ? -slide : slide) }],
  }));
  return (
    <View style={[StyleSheet.absoluteFill, styles.layer]} {...pickerResponder}>
      <Pressable
        aria-label={t('common:close')}
        onPress={clearReactionState}
        style={StyleSheet.absoluteFill}
      />
      <Animated.View
        ref={menu}
        role="menu"
        aria-label={t('reaction:title')}
        tabIndex={-1}
        style={[
          styles.box,
          place.isFlipped ? styles.flipped : styles.above,
          { top: place.y, start: place.x },
          rising,
        ]}
      >
        <View style={[styles.bar, { backgroundColor: lightMode ? 'black' : 'white' }]}>
          {emotions.map((emotion, index) => (
            <ReactionItem
              key={emotion.id}
              data={emotion}
              isScaled={index === current}
              onPress={() => {
                clearReactionState();
                pick?.(emotion);
              }}
            />
          ))}
        </View>
      </Animated.View>
    </View>
  );
}

/** The floating bar of emotions, over the whole app. */
export const ReactionsBar = () => (
  <Portal>
    <Bar />
  </Portal>
);

const styles = StyleSheet.create({
  layer: { zIndex: 9999, userSelect: 'none' },
  box: {
    position: 'absolute',
    height: 180,
    pointerEvents: 'box-none',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  above: { justifyContent: 'flex-end', paddingBottom: 40 },
  flipped: { justifyContent: 'flex-start' },
  bar: {
    flexDirection: 'row',
    borderRadius: 34,
    paddingHorizontal: 5,
    paddingVertical: 3,
    boxShadow: '0 2px 12px rgba(0, 0, 0, 0.2)',
  },
  emotion: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 40, height: 40 },
  name: {
    position: 'absolute',
    top: -45,
    borderRadius: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    backgroundColor: 'black',
  },
  nameText: { color: 'white', textAlign: 'center', textTransform: 'capitalize' },
});
