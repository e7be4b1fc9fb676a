import { device } from '@/platform/device';

interface HeightInputs {
  windowHeight: number;
  modalHeight?: number;
  topInset: number;
  isAuth?: boolean;
  viewAsButtonHeight?: number;
}

/** How tall a sheet may get: the screen below the status bar, and above the bar of a moderator's look. */
export function maximumSheetHeight({
  windowHeight,
  modalHeight,
  topInset,
  isAuth,
  viewAsButtonHeight: bar = 0,
}: HeightInputs): number {
  if (modalHeight) return modalHeight;
  const free = windowHeight - topInset;
  if (isAuth) return free;
  const isCloseToBar = bar > 0 && device.os === 'ios' && device.notch;
  return free - bar + (isCloseToBar ? 0 : 10);
}

/** On Android a sheet whose content needs more than nine tenths of the height takes all of it. */
export const isTallSheet = (wasTall: boolean, contentHeight: number, maximum: number): boolean =>
  contentHeight > maximum * 0.9 || (wasTall && contentHeight === maximum * 0.9);

export interface SheetSizing {
  fitsContent: boolean;
  height?: number; // none: as tall as the screen lets it
}

interface SizingInputs {
  isTall: boolean; // content of nearly the full height
  isKeyboardShown: boolean;
  windowHeight: number;
  maximum: number;
  adjustToContentHeight: boolean;
  adjustToContentHeightOnkeyboardHide?: boolean;
  useFullHeight?: boolean;
}

export function sheetSizing(inputs: SizingInputs): SheetSizing {
  const { isTall, isKeyboardShown, windowHeight, maximum } = inputs;
  if (isTall) return { fitsContent: false };
  if (inputs.adjustToContentHeight || (inputs.adjustToContentHeightOnkeyboardHide && !isKeyboardShown))
    return { fitsContent: true };
  if (!inputs.useFullHeight) return { fitsContent: false, height: maximum };
  if (device.os === 'android') return { fitsContent: false };
  return { fitsContent: false, height: windowHeight };
}
