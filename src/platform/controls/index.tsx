import DateTimePicker from '@react-native-community/datetimepicker';
import KitSlider from '@react-native-community/slider';
import { Picker as KitPicker } from '@react-native-picker/picker';
import { BlurView } from 'expo-blur';
import { LinearGradient } from 'expo-linear-gradient';
import { Children, useId, useImperativeHandle, useRef } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import PagerView from 'react-native-pager-view';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

import type {
  BlurProps,
  DatePickerProps,
  GradientProps,
  PagerProps,
  SliderProps,
  WheelPickerProps,
} from './types';

export function Blur({ kind, amount, fallbackColor, style, children }: BlurProps) {
  if (Platform.OS === 'android')
    return <View style={[style, { backgroundColor: fallbackColor }]}>{children}</View>;
  return (
    <BlurView tint={kind} intensity={amount} style={style}>
      {children}
    </BlurView>
  );
}

/** Colours of content blocks carry their stop behind them ("rgba(0,0,0,0) 0%"). */
const plainColor = (color: string): string => color.replace(/\s+\d+(\.\d+)?%$/, '');

const pointsOf = (angle: number) => {
  const turn = ((angle - 90) * Math.PI) / 180;
  const [x, y] = [Math.cos(turn) / 2, Math.sin(turn) / 2];
  return { start: { x: 0.5 - x, y: 0.5 - y }, end: { x: 0.5 + x, y: 0.5 + y } };
};

export function Gradient({ colors, stops, angle, start, end, radius, style, children }: GradientProps) {
  const id = useId();
  const plain = colors.map(plainColor);
  if (radius === undefined) {
    const points = angle === undefined ? { start, end } : pointsOf(angle);
    return (
      <LinearGradient
        colors={plain as [string, string]}
        locations={stops as [number, number] | undefined}
        {...points}
        style={style}
      >
        {children}
      </LinearGradient>
    );
  }
  return (
    <View style={style}>
      <Svg style={StyleSheet.absoluteFill}>
        <Defs>
          <RadialGradient id={id} r={radius}>
            {plain.map((color, at) => (
              <Stop key={at} offset={stops?.[at] ?? at / Math.max(plain.length - 1, 1)} stopColor={color} />
            ))}
          </RadialGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
      {children}
    </View>
  );
}

export function Pager({ ref, peek, onPageSelected, children, ...rest }: PagerProps) {
  const kit = useRef<PagerView>(null);
  const count = Children.count(children);
  const isPage = (index: number) => index >= 0 && index < count;
  useImperativeHandle(ref, () => ({
    setPage: index => isPage(index) && kit.current?.setPage(index),
    setPageWithoutAnimation: index => isPage(index) && kit.current?.setPageWithoutAnimation(index),
  }));
  return (
    <PagerView
      {...rest}
      ref={kit}
      pageMargin={peek}
      onPageSelected={({ nativeEvent }) => onPageSelected?.({ nativeEvent })}
    >
      {Children.map(children, (page, at) => (
        <View key={at}>{page}</View>
      ))}
    </PagerView>
  );
}

export function Slider(props: SliderProps) {
  const { minimum, maximum, trackColor, restColor, thumbColor, onChange, onRelease, ...rest } = props;
  return (
    <KitSlider
      {...rest}
      minimumValue={minimum}
      maximumValue={maximum}
      minimumTrackTintColor={trackColor}
      maximumTrackTintColor={restColor}
      thumbTintColor={thumbColor}
      onValueChange={onChange}
      onSlidingComplete={onRelease}
    />
  );
}

export function DatePicker(props: DatePickerProps) {
  const { mode, value, minimum, maximum, locale, inline, ok, cancel, color, onChange } = props;
  return (
    <DateTimePicker
      mode={mode}
      value={value}
      minimumDate={minimum}
      maximumDate={maximum}
      locale={locale}
      display={inline ? 'inline' : 'default'}
      accentColor={color}
      positiveButton={ok ? { label: ok } : undefined}
      negativeButton={cancel ? { label: cancel } : undefined}
      // A cancelled dialog reports a date as well: it isn't one that somebody chose.
      onChange={({ type }, date) => onChange(type === 'set' && date ? date : null)}
    />
  );
}

export function WheelPicker({ items, value, onChange, onDone }: WheelPickerProps) {
  return (
    <KitPicker selectedValue={value} onValueChange={next => onChange(String(next))} onBlur={onDone}>
      {items.map(item => (
        <KitPicker.Item key={item.value} label={item.label} value={item.value} />
      ))}
    </KitPicker>
  );
}
