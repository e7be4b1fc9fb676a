import type { ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import type { GlobalStyle, GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { Linking } from '@/navigation/links/useLinking';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { ScreenNavigation } from '@/navigation/types';
import type { BlockRecord, BlockStyle } from '@/records/pages';
import type { AppDispatch } from '@/store/epic';
import type { RootState } from '@/store/state';

/** A block as it is drawn; those inside columns and quotes have no id. */
export type DrawnBlock = BlockRecord & { generatedId?: string };

type LinkHandler = (event: unknown, url: string) => void;

/** What every block is given. Customers' code gets the same record, and may change it. */
export type BlockComponentProps = {
  t: Translate;
  dispatch: AppDispatch;
  navigation: ScreenNavigation;
  auth: RootState['auth'];
  global: GlobalStyles;
  colors: ThemeColors;
  colorClasses: Readonly<Record<string, string>>; // the site's palette by slug
  calcFontSize: GlobalStyle['calcFontSize'];
  fontFamilyStyle: TextStyle;
  isNavActive?: unknown;
  toUserBasedOnSettings: ProfileOpener;
  htmlHandleClicks: LinkHandler;
  handleLinkClicks: LinkHandler;
  onShouldStartLoadWithRequest: Linking['onShouldStartLoadWithRequest'];

  block: DrawnBlock;
  id?: string;
  viewWidth: number; // points there are for the block
  wrapStyle: ViewStyle; // of its outermost view
  norvelWrapStyle?: StyleProp<ViewStyle>; // the same for widgets
  parentStyle?: Partial<BlockStyle>; // of the block around it
  lastItem?: boolean;
};

/** Draws a block inside another one. */
export type RenderBlock = (
  block: DrawnBlock,
  index: number,
  viewWidth?: number,
  wrapStyle?: ViewStyle,
  norvelWrapStyle?: StyleProp<ViewStyle>,
  lastItem?: boolean,
  parentStyle?: Partial<BlockStyle>,
  isGroupChild?: boolean,
  isParentQuote?: boolean, // true at the top level of the list
) => ReactNode;

/** What blocks that hold others get beside it. */
export interface BlockExtras {
  renderBlock: RenderBlock;
  isParentQuote: boolean;
}

export type BlockProps = BlockComponentProps & BlockExtras;
