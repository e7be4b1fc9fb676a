/** Places of the chosen options after a press; of several, the newest stands first. */
export function nextSelection(
  selected: readonly number[],
  index: number,
  isMultiple: boolean,
): readonly number[] {
  if (selected.includes(index)) return isMultiple ? selected.filter(each => each !== index) : selected;
  return isMultiple ? [index, ...selected] : [index];
}

export interface MultiselectOption {
  id: unknown;
  name: string;
  checked?: boolean;
}

/** The options after a press on one of them. */
export const tickOption = <T extends MultiselectOption>(
  options: readonly T[],
  pressed: MultiselectOption,
  allowMultiple: boolean,
): T[] =>
  options.map(option => {
    const isPressed = option.id === pressed.id;
    return { ...option, checked: allowMultiple ? isPressed !== Boolean(option.checked) : isPressed };
  });

export interface PickerItem {
  value: string;
  label: string;
}

/** Texts by their keys, in the order of the record. The entry without a text takes a choice back. */
export const pickerItems = (
  options: Readonly<Record<string, string | undefined>> | undefined,
  textOfNone: string,
): PickerItem[] =>
  Object.entries(options ?? {}).map(([value, label]) => ({ value, label: label || textOfNone }));
