/*
 * Turns a field's marked options or its plain value into pairs of name and value, the shape that a
 * form's setInitial takes. An empty list leaves the form without an entry for that field.
 */
import { type FormField, optionsOf, valueOfChoice } from './formField';

/** What the field holds before the member touches it, by its names in the form. */
export function getDefaultValues(field: FormField): (readonly [name: string, value: unknown])[] {
  const { id = '', type, value } = field;
  const options = optionsOf(field);
  const chosen = options.filter(option => option.isDefaultOption);
  switch (type) {
    case 'checkbox':
      if (options.length === 0) return [[id, 0]];
      // The index counts unmarked options too: with the second alone marked, the name is id[1].
      return options.flatMap((option, index) =>
        option.isDefaultOption ? [[`${id}[${index}]`, option.value] as const] : [],
      );
    case 'multiselectbox':
      if (chosen.length === 0) return [];
      // Unmarked options leave undefined in their places: [a, b] with b marked gives [undefined,
      // b].
      return [[id, options.map(option => (option.isDefaultOption ? option.value : undefined))]];
    case 'radio':
      // Of several marks the last wins here, while the select boxes below take the first.
      return chosen.slice(-1).map(option => [id, option.value] as const);
    case 'gender':
    case 'membertypes':
    case 'selectbox':
      return chosen.slice(0, 1).map(option => [id, valueOfChoice(field, option)] as const);
    case 'heading':
    case 'datebox':
    case 'socialnetworks':
      return [];
    default:
      return value ? [[id, value]] : [];
  }
}
