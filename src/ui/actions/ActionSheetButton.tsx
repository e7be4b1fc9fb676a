/*
 * Gives an item's actions a ready button, three dots or the caller's own face, around the wrapper
 * that fills and opens the shared sheet. The header's props become a function that draws the
 * header with the theme's styles; the remaining props go on to the wrapper.
 */
import type { ReactNode } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';

import { Icon } from '../icons/Icon';
import { type ActionSheetProps, ActionSheetButtonWrapper } from './ActionSheetButtonWrapper';
import { ActionSheetHeader, type ActionSheetHeaderProps } from './ActionSheetHeader';

interface Props<T> extends Omit<ActionSheetProps<T>, 'children'> {
  renderButton?(): ReactNode;
  headerProps?: Omit<ActionSheetHeaderProps, 'closeBottomSheet' | 'global' | 'colors'>;
  iconSize?: number;
  color?: string;
  buttonStyle?: StyleProp<ImageStyle>;
}

const dots = { fontIconName: 'ellipsis-h', weight: 300 };

/** The usual "more" button of an item; nothing when there is nothing to do. */
export function ActionSheetButton<T>(props: Props<T>) {
  const { renderButton, headerProps, iconSize = 20, buttonStyle, ...rest } = props;
  const { global, colors } = useTheme();
  const color = props.color ?? colors.textColor;
  // Covers a missing list and an empty one. It stands after useTheme because hooks must run in
  // every render.
  if (!rest.actionButtons?.length) return null;
  // headerProps win over a renderSheetHeader from the caller. The header closes the sheet in the
  // next frame, so the press that asked for it is finished first.
  return (
    <ActionSheetButtonWrapper
      accessibilityLabel={t('common:options')}
      {...rest}
      renderSheetHeader={
        headerProps
          ? close => (
              <ActionSheetHeader
                {...headerProps}
                global={global}
                colors={colors}
                closeBottomSheet={() => requestAnimationFrame(close)}
              />
            )
          : rest.renderSheetHeader
      }
    >
      {renderButton ? (
        renderButton()
      ) : (
        <Icon icon={dots} tintColor={color} styles={[{ height: iconSize, margin: 5 }, buttonStyle]} />
      )}
    </ActionSheetButtonWrapper>
  );
}
