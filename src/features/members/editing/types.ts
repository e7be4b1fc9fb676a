import type { Translate } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { ProfileFieldRecord } from '@/records/profile';
import type { RootState } from '@/store/state';

import type { ById, EditValue, FieldErrors, FieldValue } from './editValues';

/** What the rows of a group of fields hear and tell; customers' components get the same. */
export interface GroupProps {
  values: ById<EditValue>;
  errors?: FieldErrors | null;
  handleInput(
    id: number,
    isRequired: boolean,
    isDate?: boolean,
    dateFormat?: string,
  ): (value: FieldValue) => void;
  handleVisibility(id: number): (choice: { value: string }) => void;
  config: RootState['config'];
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

export interface RowProps extends GroupProps {
  formItem: ProfileFieldRecord;
}
