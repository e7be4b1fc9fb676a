import { type ChangeEvent, useEffect } from 'react';

import { closeDialog, openDialog } from '../dialogs/requests';
import { Element } from '../Element.web';
import { useEffectEvent } from '../useEffectEvent';
import { fieldStyle } from './fieldStyle.web';
import type { DatePickerProps } from './types';

const two = (value: number) => String(value).padStart(2, '0');
const dayOf = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
const timeOf = (date: Date) => `${two(date.getHours())}:${two(date.getMinutes())}`;

/** The browser's own field. It reports whole dates within the bounds only, not what stands there while typing. */
function DateField(
  props: Pick<DatePickerProps, 'mode' | 'value' | 'minimum' | 'maximum' | 'dark' | 'onChange'>,
) {
  const { mode, value, minimum, maximum, dark, onChange } = props;
  const isDay = mode === 'date';
  const write = isDay ? dayOf : timeOf;
  const change = ({ currentTarget }: ChangeEvent<HTMLInputElement>) => {
    const text = currentTarget.value;
    if (!text || !currentTarget.validity.valid) return;
    onChange(new Date(isDay ? `${text}T${timeOf(value)}` : `${dayOf(value)}T${text}`));
  };
  return (
    <Element
      as="input"
      type={mode}
      aria-label={isDay ? 'Date' : 'Time'}
      defaultValue={write(value)}
      min={minimum && write(minimum)}
      max={maximum && write(maximum)}
      onChange={change}
      style={[fieldStyle, { colorScheme: dark === undefined ? 'light dark' : dark ? 'dark' : 'light' }]}
    />
  );
}

/** Over the app, until the member chooses or dismisses. */
function DateDialog(props: DatePickerProps) {
  const { ok = 'OK', cancel = 'Cancel' } = props;
  const answer = useEffectEvent(props.onChange);
  useEffect(() => {
    const dismiss = () => answer(null);
    let chosen = props.value;
    const id = openDialog({
      shape: 'card',
      content: <DateField {...props} dark={undefined} onChange={date => (chosen = date ?? chosen)} />,
      actions: [
        { text: cancel, style: 'cancel', color: props.cancelColor, run: dismiss },
        { text: ok, color: props.okColor, run: () => answer(chosen) },
      ],
      back: dismiss,
      beside: dismiss,
    });
    return () => closeDialog(id);
    // oxlint-disable-next-line react/exhaustive-deps -- opened once with what it began with, as on phones
  }, []);
  return null;
}

export const DatePicker = (props: DatePickerProps) =>
  props.inline ? <DateField {...props} dark={props.dark ?? false} /> : <DateDialog {...props} />;
