import { useState } from 'react';
import { View } from 'react-native';

import { device } from '../device';
import { Element } from '../Element.web';
import { colorStops, cornerRadius } from './colorStops';
import { fieldStyle } from './fieldStyle.web';
import type { BlurProps, GradientProps, SliderProps, WheelPickerProps } from './types';

export { DatePicker } from './DatePicker.web';
export { Pager } from './Pager.web';

export function Blur({ kind, amount, fallbackColor, style, children }: BlurProps) {
  const tint = kind === 'dark' ? 'rgba(20,20,20,0.5)' : 'rgba(250,250,250,0.6)';
  const look =
    device.os === 'ios'
      ? { backgroundColor: tint, backdropFilter: `blur(${amount / 5}px)` }
      : { backgroundColor: fallbackColor };
  return <View style={[style, look]}>{children}</View>;
}

export function Gradient({ colors, stops, angle, start, end, radius, style, children }: GradientProps) {
  const steps = colorStops({ colors, stops })
    .map(({ color, at }) => `${color} ${at * 100}%`)
    .join(', ');
  const turned =
    angle ?? (start && end ? (Math.atan2(end.y - start.y, end.x - start.x) * 180) / Math.PI + 90 : 180);
  const backgroundImage =
    radius === undefined
      ? `linear-gradient(${turned}deg, ${steps})`
      : `radial-gradient(${cornerRadius(radius)} ${cornerRadius(radius)}, ${steps})`;
  return <View style={[style, { backgroundImage } as object]}>{children}</View>;
}

export function Slider(props: SliderProps) {
  const { value, minimum = 0, maximum, disabled, onChange, onRelease, trackColor, style } = props;
  // While a finger holds it the thumb follows the finger, not the value.
  const [held, setHeld] = useState<number>();
  const release = () => {
    if (held === undefined) return;
    setHeld(undefined);
    onRelease?.(held);
  };
  return (
    <Element
      as="input"
      type="range"
      aria-label={props.accessibilityLabel}
      min={minimum}
      max={maximum}
      step="any"
      value={held ?? value}
      disabled={disabled}
      onChange={({ currentTarget }) => {
        const next = Number(currentTarget.value);
        setHeld(next);
        onChange?.(next);
      }}
      onPointerUp={release}
      onKeyUp={release}
      style={[{ accentColor: trackColor }, style]}
    />
  );
}

export function WheelPicker({ items, value, onChange, onDone, accessibilityLabel, style }: WheelPickerProps) {
  return (
    <Element
      as="select"
      aria-label={accessibilityLabel}
      value={value}
      onChange={({ currentTarget }) => onChange(currentTarget.value)}
      onBlur={onDone}
      style={[fieldStyle, style]}
    >
      {items.map(item => (
        <option key={item.value} value={item.value}>
          {item.label}
        </option>
      ))}
    </Element>
  );
}
