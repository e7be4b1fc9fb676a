import type { ReactNode } from 'react';
import type { StyleProp, SwitchProps, TextInputProps, TextStyle, ViewStyle } from 'react-native';

export interface HeaderProps {
  headerText?: string;
  headerStyle?: StyleProp<TextStyle>;
}

export interface ItemProps {
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  icon?: ReactNode;
  containerStyle?: StyleProp<ViewStyle>; // of the touch area
  itemBoxStyle?: StyleProp<ViewStyle>;
  titleBoxStyle?: StyleProp<ViewStyle>;
  rightSideStyle?: StyleProp<TextStyle>;
  itemHeight?: number;
  backgroundColor?: string;
  onPress?(): void;
  onLongPress?(): void;
  hasNavArrow?: boolean;
  arrowIcon?: ReactNode; // also drawn without a navigation arrow
  arrowStyle?: StyleProp<ViewStyle>;
  arrowTint?: string;
  hasSwitch?: boolean;
  switchState?: boolean;
  switchProps?: SwitchProps;
  switchOnValueChange?(isOn: boolean): void;
  titleInfo?: string;
  titleInfoStyle?: StyleProp<TextStyle>;
  titleInfoPosition?: 'Bottom' | (string & {});
  titleInfoComponent?: ReactNode; // without a `titleInfo`
  rightSideContent?: ReactNode;
  borderHide?: 'Top' | 'Bottom' | 'Both';
  loading?: boolean;
  isEditable?: boolean;
  value?: string;
  placeholder?: string;
  onTextChange?(text: string): void;
  editableTextStyle?: StyleProp<TextStyle>;
  isAuth?: boolean; // fields for a name and a password
  authPropsUser?: TextInputProps;
  authPropsPW?: TextInputProps;
}

/** Both draw nothing: the list reads their properties. It knows them by their display names. */
export function SettingsListHeader(_props: HeaderProps): ReactNode {
  return null;
}
SettingsListHeader.displayName = 'Header';

export function SettingsListItem(_props: ItemProps): ReactNode {
  return null;
}
SettingsListItem.displayName = 'Item';
