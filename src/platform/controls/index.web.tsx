import { Children, type UIEvent, useEffect, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import createElement from 'react-native-web/dist/exports/createElement';

import type {
  BlurProps,
  DatePickerProps,
  GradientProps,
  PagerProps,
  SliderProps,
  WheelPickerProps,
} from './types';

export function Blur({ kind, amount, style, children }: BlurProps) {
  const tint = kind === 'dark' ? 'rgba(20,20,20,0.5)' : 'rgba(250,250,250,0.6)';
  const look = { backgroundColor: tint, backdropFilter: `blur(${amount / 5}px)` };
  return <View style={[style, look as object]}>{children}</View>;
}

/** Colours of content blocks carry their stop behind them ("rgba(0,0,0,0) 0%"). */
export const plainColor = (color: string): string => color.replace(/\s+\d+(\.\d+)?%$/, '');

export function Gradient({ colors, stops, angle, start, end, radius, style, children }: GradientProps) {
  const steps = colors
    .map((color, at) => `${plainColor(color)} ${(stops?.[at] ?? at / Math.max(colors.length - 1, 1)) * 100}%`)
    .join(', ');
  const turned =
    angle ?? (start && end ? (Math.atan2(end.y - start.y, end.x - start.x) * 180) / Math.PI + 90 : 180);
  const image =
    radius === undefined ? `linear-gradient(${turned}deg, ${steps})` : `radial-gradient(circle, ${steps})`;
  return <View style={[style, { backgroundImage: image } as object]}>{children}</View>;
}

/** Pages beside each other; a page turned by a program is reported too. */
export function Pager({
  ref,
  initialPage = 0,
  scrollEnabled = true,
  peek = 0,
  onPageSelected,
  style,
  children,
}: PagerProps) {
  const frame = useRef<HTMLElement>(null);
  const last = useRef(initialPage);
  const pages = Children.toArray(children);
  const turn = (index: number, behavior: ScrollBehavior) => {
    const page = frame.current?.children[index] as HTMLElement | undefined;
    if (page) frame.current?.scrollTo({ left: page.offsetLeft - peek, behavior });
  };
  useImperativeHandle(ref, () => ({
    setPage: index => turn(index, 'smooth'),
    setPageWithoutAnimation: index => turn(index, 'instant'),
  }));
  useEffect(() => {
    if (initialPage > 0) turn(initialPage, 'instant');
    // oxlint-disable-next-line react/exhaustive-deps -- only the first page counts
  }, []);
  const onScroll = ({ currentTarget }: UIEvent<HTMLElement>) => {
    const position = Math.round(Math.abs(currentTarget.scrollLeft) / (currentTarget.clientWidth - 2 * peek));
    if (position === last.current) return;
    last.current = position;
    onPageSelected?.({ nativeEvent: { position } });
  };
  return createElement('div', {
    ref: frame,
    onScroll,
    style: [styles.pager, { overflowX: scrollEnabled ? 'auto' : 'hidden', paddingHorizontal: peek }, style],
    children: pages.map((page, at) => (
      <View key={at} style={styles.page}>
        {page}
      </View>
    )),
  });
}

export function Slider(props: SliderProps) {
  const { value, minimum = 0, maximum, disabled, onChange, onRelease, trackColor, style } = props;
  const number = (event: { currentTarget: HTMLInputElement }) => Number(event.currentTarget.value);
  return createElement('input', {
    type: 'range',
    min: minimum,
    max: maximum,
    step: 'any',
    value,
    disabled,
    onChange: (event: { currentTarget: HTMLInputElement }) => onChange?.(number(event)),
    onPointerUp: (event: { currentTarget: HTMLInputElement }) => onRelease?.(number(event)),
    onKeyUp: (event: { currentTarget: HTMLInputElement }) => onRelease?.(number(event)),
    style: [{ accentColor: trackColor }, style],
  });
}

const pad = (value: number) => String(value).padStart(2, '0');
const toDay = (date: Date) => `${date.getFullYear()}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`;
const toTime = (date: Date) => `${pad(date.getHours())}:${pad(date.getMinutes())}`;

export function DatePicker({ mode, value, minimum, maximum, onChange }: DatePickerProps) {
  const isDay = mode === 'date';
  const change = (event: { currentTarget: HTMLInputElement }) => {
    const text = event.currentTarget.value;
    if (!text) return onChange(null);
    const next = new Date(isDay ? `${text}T${toTime(value)}` : `${toDay(value)}T${text}`);
    return onChange(Number.isNaN(next.getTime()) ? null : next);
  };
  return createElement('input', {
    type: mode,
    defaultValue: isDay ? toDay(value) : toTime(value),
    min: isDay && minimum ? toDay(minimum) : undefined,
    max: isDay && maximum ? toDay(maximum) : undefined,
    onChange: change,
    style: styles.field,
  });
}

export function WheelPicker({ items, value, onChange, onDone }: WheelPickerProps) {
  return createElement('select', {
    value,
    onChange: (event: { currentTarget: HTMLSelectElement }) => onChange(event.currentTarget.value),
    onBlur: onDone,
    style: styles.field,
    children: items.map(item => (
      <option key={item.value} value={item.value}>
        {item.label}
      </option>
    )),
  });
}

const styles = StyleSheet.create({
  pager: {
    display: 'flex',
    flexDirection: 'row',
    scrollSnapType: 'x mandatory',
    scrollbarWidth: 'none',
    position: 'relative',
  } as object,
  page: { width: '100%', flexShrink: 0, scrollSnapAlign: 'center' } as object,
  field: { fontSize: 16, minHeight: 44, paddingHorizontal: 12, borderRadius: 10, borderWidth: 1 } as object,
});
