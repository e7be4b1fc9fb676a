import DateTimePicker from '@react-native-community/datetimepicker';
import KitSlider from '@react-native-community/slider';
import { Picker as KitPicker } from '@react-native-picker/picker';
import { BlurView } from 'expo-blur';
import { LinearGradient } from 'expo-linear-gradient';
import { Children, useCallback, useId, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import PagerView from 'react-native-pager-view';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';

import { colorStops, cornerRadius } from './colorStops';
import { PeekingPager } from './PeekingPager';
import type {
  BlurProps,
  DatePickerProps,
  GradientProps,
  PagerProps,
  SliderProps,
  WheelPickerProps,
} from './types';

const isAndroid = Platform.OS === 'android';

export function Blur({ kind, amount, fallbackColor, style, children }: BlurProps) {
  if (isAndroid) return <View style={[style, { backgroundColor: fallbackColor }]}>{children}</View>;
  return (
    <BlurView tint={kind} intensity={amount} style={style}>
      {children}
    </BlurView>
  );
}

/** The points in which a line of this angle through the middle leaves the box. */
const pointsOf = (angle: number) => {
  const turn = ((angle - 90) * Math.PI) / 180;
  const [x, y] = [Math.cos(turn) / 2, Math.sin(turn) / 2];
  return { start: { x: 0.5 - x, y: 0.5 - y }, end: { x: 0.5 + x, y: 0.5 + y } };
};

function RadialGround({ radius, steps }: { radius: number; steps: ReturnType<typeof colorStops> }) {
  const id = useId();
  return (
    <Svg style={StyleSheet.absoluteFill}>
      <Defs>
        <RadialGradient id={id} r={cornerRadius(radius)}>
          {steps.map(({ color, at }, index) => (
            <Stop key={index} offset={at} stopColor={color} />
          ))}
        </RadialGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
}

export function Gradient({ colors, stops, angle, start, end, radius, style, children }: GradientProps) {
  const steps = colorStops({ colors, stops });
  const [first, second = first, ...others] = steps;
  if (!first || !second) return <View style={style}>{children}</View>;
  if (radius !== undefined)
    return (
      <View style={style}>
        <RadialGround radius={radius} steps={steps} />
        {children}
      </View>
    );
  const points = angle === undefined ? { start, end } : pointsOf(angle);
  return (
    <LinearGradient
      colors={[first.color, second.color, ...others.map(({ color }) => color)]}
      locations={[first.at, second.at, ...others.map(({ at }) => at)]}
      {...points}
      style={style}
    >
      {children}
    </LinearGradient>
  );
}

export function Pager({ peek, ...props }: PagerProps) {
  return peek ? <PeekingPager {...props} peek={peek} /> : <NativePager {...props} />;
}

function NativePager({ ref, onPageSelected, children, ...rest }: PagerProps) {
  const kit = useRef<PagerView>(null);
  const pages = Children.toArray(children);
  useImperativeHandle(ref, () => ({
    setPage: index => pages[index] && kit.current?.setPage(index),
    setPageWithoutAnimation: index => pages[index] && kit.current?.setPageWithoutAnimation(index),
  }));
  return (
    <PagerView
      {...rest}
      ref={kit}
      onPageSelected={({ nativeEvent: { position } }) => onPageSelected?.({ nativeEvent: { position } })}
    >
      {pages.map((page, at) => (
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
  const { mode, value, minimum, maximum, locale, dark, color, onChange } = props;
  const latest = useRef(onChange);
  useLayoutEffect(() => {
    latest.current = onChange;
  });
  // Always the same two: for new ones Android's open dialog goes back to the date that it began with.
  const onValueChange = useCallback((_event: unknown, date: Date) => latest.current(date), []);
  const onDismiss = useCallback(() => latest.current(null), []);
  const { ok, cancel, okColor, cancelColor } = props;
  const shared = {
    mode,
    value,
    minimumDate: minimum,
    maximumDate: maximum,
    onValueChange,
    onDismiss,
  };
  if (isAndroid)
    return (
      <DateTimePicker
        {...shared}
        positiveButton={{ label: ok, textColor: okColor }}
        negativeButton={{ label: cancel, textColor: cancelColor }}
      />
    );
  return (
    <DateTimePicker
      {...shared}
      display={props.wheels ? 'spinner' : 'compact'}
      locale={locale}
      themeVariant={dark ? 'dark' : 'light'}
      textColor={color}
      accentColor={okColor ?? color}
    />
  );
}

export function WheelPicker({ items, value, onChange, onDone, ...rest }: WheelPickerProps) {
  return (
    <KitPicker {...rest} selectedValue={value} onValueChange={next => onChange(String(next))} onBlur={onDone}>
      {items.map(item => (
        <KitPicker.Item key={item.value} label={item.label} value={item.value} />
      ))}
    </KitPicker>
  );
}
