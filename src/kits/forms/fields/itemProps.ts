import type { FormTheme } from '../formThemes';
import type { FormField } from './formField';
import type { HostForm } from './hostForm';

export interface ItemProps {
  form: HostForm;
  field: FormField;
  theme: FormTheme;
  name?: string; // in the form; else the field's id
}

export const nameOf = ({ name, field }: Pick<ItemProps, 'name' | 'field'>) => name ?? field.id ?? '';
