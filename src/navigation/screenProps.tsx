/*
 * Shares one record of app-wide values with the components below a provider. The provider puts its
 * first record into state and publishes it together with the setter; the hooks read from the
 * nearest provider. A later `screenProps` property therefore changes nothing, and a new record has
 * to go through `setScreenProps`.
 */
import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';

import type { Translate } from '@/common/text';
import type { GlobalStyle } from '@/config/theme/globalStyle';
import type { PictureSource } from '@/platform/pictures/types';
import type { ConfigState } from '@/store/site/config';
import type { RootState } from '@/store/state';

/** Values that the root publishes for every screen. They are those of its mount; live ones are in the store. */
export interface ScreenProps {
  calcFontSize: (size: number) => number;
  _globalStyles: GlobalStyle['global'];
  global: GlobalStyle['global'];
  colors: GlobalStyle['colors'];
  config: ConfigState;
  platform: 'ios' | 'android';
  logo?: PictureSource;
  t: Translate;
  auth: RootState['auth'];
  online: boolean;
  /**
   * Takes the state with each call, so it can answer for the current state although the record is
   * an old one.
   */
  isFeatureEnabled: (state: RootState) => (feature: string) => boolean;
  authModal?: object; // inside the sign-in sheet
}

interface ContextValue {
  screenProps: ScreenProps;
  setScreenProps: (props: ScreenProps) => void;
}

/**
 * Without a provider the record is empty: fields read as undefined, whatever their types say.
 */
export const ScreenPropsContext = createContext<ContextValue>({
  screenProps: {} as ScreenProps,
  setScreenProps: () => null,
});

/** Keeps the record of its first render; only the setter replaces it. */
export function ScreenPropsProvider({
  screenProps,
  children,
}: {
  screenProps: ScreenProps;
  children?: ReactNode;
}) {
  const [kept, setScreenProps] = useState(screenProps);
  // The same object until the record is replaced, so a parent that renders again doesn't make all
  // readers do so.
  const value = useMemo(() => ({ screenProps: kept, setScreenProps }), [kept]);
  return <ScreenPropsContext.Provider value={value}>{children}</ScreenPropsContext.Provider>;
}

export function useScreenProps(): ScreenProps;
export function useScreenProps<K extends keyof ScreenProps>(fields: readonly K[]): Pick<ScreenProps, K>;
export function useScreenProps(fields: readonly (keyof ScreenProps)[] = []) {
  const { screenProps } = useContext(ScreenPropsContext);
  // Named fields come in a new object at each render, so depend on the single values in hooks, not
  // on that object.
  return fields.length === 0
    ? screenProps
    : Object.fromEntries(fields.map(field => [field, screenProps[field]]));
}

/** For customers' code. */
export const useGlobalStyles = () => useContext(ScreenPropsContext).screenProps.global;
export const useColors = () => useContext(ScreenPropsContext).screenProps.colors;
